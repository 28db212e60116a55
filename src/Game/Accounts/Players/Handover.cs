using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts.Players;

/// <summary>The game was left open, and an hour later somebody opens the lid. Where several children play it may be another one: the title asks him, as after a start.</summary>
public sealed class Handover : Component
{
    private static readonly TimeSpan longestPause = TimeSpan.FromHours(1);

    /// <summary>Played when all is saved.</summary>
    public required ActionList toTitle;

    private DateTime? lastDeed;
    private bool isDue;

    protected override void OnFrame()
    {
        if (Run.Input.Events.Count > 0)
        {
            isDue |= Run.Clock.UtcNow > lastDeed + longestPause && ProfileSystemManager.ProfileElementsDataProperty.Count > 1;
            lastDeed = Run.Clock.UtcNow;
        }

        if (!isDue || ActionRunner.Instance.IsBlocked || Run.Clock.IsHeld || Run.Scenes.Current.Get<SceneSettings>() is null)
            return;

        isDue = false;
        SaveSystem.SaveAutoSave(toTitle.Play);
    }
}
