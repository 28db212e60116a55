/*
 * Puts the target at the marker's place, either directly or through a tween that IsFinished
 * watches while waits is on.
 */
namespace Lumenwise.Adventure.Actions;

/// <summary>Moves an object to a marker: at once, or within so many game seconds.</summary>
[Title("Move", "Object")]
public sealed class ActionMove : AdventureAction
{
    [Parameter(nameof(targetParameterID), nameof(targetConstantID))] public GameObject? target;
    public int targetParameterID = -1;
    [KnownNumber("object")] public int targetConstantID;

    [Parameter(nameof(toParameterID), nameof(toConstantID))] public GameObject? to;
    public int toParameterID = -1;
    [KnownNumber("object")] public int toConstantID;

    public double seconds;
    public bool waits = true;

    private Tween? moving;

    protected internal override bool IsFinished => !waits || moving is not { HasEnded: false };

    protected override void Act()
    {
        if (!target.Exists() || !to.Exists())
            return;

        // The target keeps its own Z: from (0, 0, 5) to a marker at (2, 3, 0) it ends at (2, 3,
        // 5). The callback captures these locals, so a later change of the fields does not
        // redirect it.
        var (thing, place) = (target, to.WorldPosition with { Z = target.WorldPosition.Z });
        // Without this, an instant move could still wait for the tween of an earlier run.
        moving = null;
        if (seconds > 0)
            moving = thing.TweenWorldPosition(place, seconds).Eased(Ease.InOutSine).Then(() => thing.RestingPosition = place);
        else
            thing.RestingPosition = place;
    }
}
