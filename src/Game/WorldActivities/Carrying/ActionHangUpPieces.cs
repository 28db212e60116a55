namespace Lumenwise.Game.WorldActivities.Carrying;

/// <summary>Hangs up the pieces of the picture that the player carries, one after the other. The last one he puts up by himself, when all others hang.</summary>
[Title("Hang Up Pieces")]
public sealed class ActionHangUpPieces : AdventureAction
{
    private const double TimeBetween = 0.24; // game seconds

    [KnownNumber("item")] public int last = RuntimeInventory.None;

    /// <summary>Those that he has never found are brought by somebody.</summary>
    public bool bringsAll;

    private Tween? hanging;

    protected override bool IsFinished => hanging is not { HasEnded: false };

    protected override void Act()
    {
        List<SnapPlace> open = [.. Run.Scenes.Current.Branch().Select(member => member.Get<SnapPlace>()).OfType<SnapPlace>().Where(gap => !gap.Object.Shown)];
        var due = open.FindAll(gap => gap.item != last && (bringsAll || RuntimeInventory.Instance.Count(gap.item) > 0));
        if (open is [var heart] && RuntimeInventory.Instance.Count(heart.item) > 0)
            due = open;

        var hung = 0;
        hanging = due.Count == 0 ? null : List.TweenNumber(0, due.Count, due.Count * TimeBetween, now =>
        {
            for (; hung < due.Count && hung < now; hung++)
due[hung].run.Play(due[hung].with);
        }).Eased(Ease.Linear);
    }
}
