/*
 * Fills one slot for another game from an AppInfo and keeps its address for a later tap. The slot
 * itself is shown or hidden by how the loading of its picture ends.
 */
namespace Lumenwise.Minigames.Bounce.Shell.MoreGames;

/// <summary>Another game, with its picture. A tap shows its page.</summary>
public sealed class AppInfoItem : Component
{
    public required Image Icon;
    public required Label Name;

    public string openURL { get; private set; } = "";
    public string packageName { get; private set; } = "";

    public void LoadInfo(AppInfo info)
    {
        (openURL, packageName, Name.text) = (info.URL, info.PackageName, info.Name);
        // Picture and name stay hidden while the picture loads. The callback then shows both along
        // with the whole slot, or hides all three if there is no picture.
        Icon.Object.Shown = Name.Object.Shown = false;
        Start(AppIcon.Load(Icon, info.IconURL, isThere => Object.Shown = Icon.Object.Shown = Name.Object.Shown = isThere));
    }

    [Callable]
    public void OnOpenButtonClick() => MoreGameContext.Open(openURL);

    protected override void OnDestroyed() => Run.Log.Write("stop all appinfoItem");
}
