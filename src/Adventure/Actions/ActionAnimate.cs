namespace Lumenwise.Adventure.Actions;

/// <summary>An object goes over to a state of its animations. The list can wait until that is over.</summary>
[Title("Animate", "Object")]
public sealed class ActionAnimate : AdventureAction
{
    [Parameter(nameof(targetParameterID), nameof(targetConstantID))] public Animator? target;
    public int targetParameterID = -1;
    [KnownNumber("object")] public int targetConstantID;

    [Parameter(nameof(stateParameterID))] public string state = "";
    public int stateParameterID = -1;

    public bool waits;

    // One that loops is over when it has been played once.
    protected internal override bool IsFinished =>
        !waits || target is not { IsDestroyed: false, Object.IsActive: true } || target.State != state || target.Progress >= 1;

    protected override void Act()
    {
        if (target.Exists())
            target.Play(state, anew: true);
    }
}
