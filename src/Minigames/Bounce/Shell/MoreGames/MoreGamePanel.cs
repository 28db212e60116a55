/*
 * Fills the slots once, on the first frame, with randomly drawn games that are neither claimed nor
 * installed. With two candidates and three slots, the third slot is hidden.
 */
namespace Lumenwise.Minigames.Bounce.Shell.MoreGames;

/// <summary>A few other games that aren't on this device, each time others.</summary>
public sealed class MoreGamePanel : Component
{
    public List<AppInfoItem> listGames = [];

    protected override void OnFirstFrame()
    {
        var candidates = MoreGameContext.Others()
            .Where(static app => DataManager.GetAppState(app.PackageName) != AppInstallSate.Removed && !PackageUtils.CheckInstalled(app.AppId))
            .OrderBy(static app => app.zOrder).ToList();
        foreach (var slot in listGames)
        {
            slot.Object.Shown = candidates.Count > 0;
            if (candidates.GetRandomElement() is not { } chosen)
                continue;

            // Taken out of the list so that no later slot can draw the same entry.
            candidates.Remove(chosen);
            slot.LoadInfo(chosen);
        }
    }
}
