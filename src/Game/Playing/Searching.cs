using Lumenwise.Game.WorldActivities.Forage;

namespace Lumenwise.Game.Playing;

/// <summary>A child at a heap: it taps whatever peeps out.</summary>
public sealed class Searching(Run run) : Skill(run)
{
    public override GameObject? Screen => Run.Newest<ForageUIManager>()?.Object;

    public override Deed? Next() => Run.Newest<ForageUIManager>()!.rewardPanel.FindAll<Button>().Find(cell => cell.CanBeUsed && Hand.CanTap(cell.Object)) is { } hidden ? Hand.Tap(hidden.Object) : null;
}
