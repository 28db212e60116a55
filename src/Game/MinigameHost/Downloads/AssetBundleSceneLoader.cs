namespace Lumenwise.Game.MinigameHost.Downloads;

/// <summary>The same behind a picture, and into the scene that the bundle itself names.</summary>
public sealed class AssetBundleSceneLoader : DownloadedGame
{
    public required GameObject loadingScreen;

    protected override void OnCreated() => loadingScreen.Shown = true;

    protected override void OnFirstFrame() => Enter(scene: null);

    protected override void OnFailed() => loadingScreen.Shown = false;
}
