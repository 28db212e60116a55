using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts.Players;

/// <summary>The game was left open, and an hour later somebody opens the lid. Where several children play it may be another one: the title asks him, as after a start.</summary>
public sealed class Handover : Component
{
    private static readonly TimeSpan longestPause = TimeSpan.FromHours(1);

    /// <summary>Played when all is saved. If that fails he plays on.</summary>
    public required ActionList toTitle;

    private TimeSpan? lastDeed;
    private bool mayBeAnother;

    // In the middle of a lesson or a talk he goes on with it, or it would be lost: then he is asked behind it.
    private bool IsFree => Run.Scenes.Current.Get<SceneSettings>() is not null && !ActionRunner.Instance.IsBlocked && !Run.Clock.IsHeld;

    protected override void OnFrame()
    {
        if (Run.Input.Events.Count == 0)
            return;

        mayBeAnother = (mayBeAnother || Run.Clock.Uptime > lastDeed + longestPause) && Run.Scenes.Current.Name != FirebaseManager.Title;
        lastDeed = Run.Clock.Uptime;
        if (!mayBeAnother || ProfileSystemManager.ProfileElementsDataProperty.Count < 2 || !IsFree)
            return;

        mayBeAnother = false;
        SaveSystem.Instance.SaveForLeaver(isSafe => (isSafe ? toTitle : SaveSystem.Instance.notSaved)?.Play());
    }
}
