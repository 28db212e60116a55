using Lumenwise.Game.WorldActivities.Forage;

namespace Lumenwise.Game.Playing;

/// <summary>A child at a heap: it taps whatever peeps out, and goes when there is no more.</summary>
public sealed class Searching(Run run) : Skill(run)
{
    public override GameObject? Screen => Run.Newest<ForageUIManager>()?.Object;

    public override Deed? Next()
    {
        var cells = Run.Newest<ForageUIManager>()!.rewardPanel.FindAll<Button>();
        return cells.Find(cell => cell.CanBeUsed) is { } hidden ? Touch(hidden.Object) : cells.Count > 0 ? TapOneOf("LeaveForage") : null;
    }
}
