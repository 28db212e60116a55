using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts.Players;

/// <summary>
/// Knows when it may be another child's turn: then the title asks who it is. That is so when somebody opens the lid an hour after the game was left open,
/// and at the next start. Where only one has played until now, his sister may come as soon as he stops.
/// </summary>
public sealed class Handover : Component
{
    private const string EndedKey = "HasEndedTurn";

    private static readonly TimeSpan longestPause = TimeSpan.FromHours(1);

    /// <summary>Played when all is saved. If that fails he plays on.</summary>
    public required ActionList toTitle;

    private TimeSpan? lastDeed;
    private bool mayBeAnother;

    /// <summary>Whoever taps "Play" now needn't be the one who has played last.</summary>
    public static bool MayBeAnother => ProfileSystemManager.ProfileElementsDataProperty.Count > 1 || Run.Current.Preferences.GetBool(EndedKey);

    // In the middle of a lesson or a talk he goes on with it, or it would be lost: then he is asked behind it.
    private bool IsFree => Run.Scenes.Current.Get<SceneSettings>() is not null && !ActionRunner.Instance.IsBlocked && !Run.Clock.IsHeld;

    /// <summary>The one who plays stops. After a power failure he goes on.</summary>
    public void EndTurn()
    {
        Metrics.Instance.SetTimeSpentInTheGame(isLog: false); // if it is he who goes on, his time begins anew
        Run.Preferences.Set(EndedKey, true);
    }

    protected override void OnCreated() => SaveSystem.Instance.Written += _ => Run.Preferences.Set(EndedKey, Run.IsOver);

    // Where the window is closed in a small game or on the title, nothing is saved.
    protected override void OnDestroyed()
    {
        if (Run.IsOver)
            Run.Preferences.Set(EndedKey, true);
    }

    protected override void OnFrame()
    {
        if (Run.Input.Events.TrueForAll(happened => happened is FocusEvent)) // a window that only comes and goes is nobody's deed
            return;

        mayBeAnother = (mayBeAnother || Run.Clock.Uptime > lastDeed + longestPause) && Run.Scenes.Current.Name != FirebaseManager.Title;
        lastDeed = Run.Clock.Uptime;
        if (!mayBeAnother || ProfileSystemManager.ProfileElementsDataProperty.Count == 0 || !IsFree)
            return;

        mayBeAnother = false;
        SaveSystem.Instance.SaveForLeaver(isSafe =>
        {
            if (isSafe)
                EndTurn();
            (isSafe ? toTitle : SaveSystem.Instance.notSaved)?.Play();
        });
    }
}
