namespace Lumenwise.Game.MinigameHost.Downloads;

/// <summary>Goes on into a downloaded mini-game by itself, as soon as its scene is there.</summary>
public sealed class LoadingAssets : DownloadedGame
{
    public required string sceneName;

    protected override void OnFirstFrame() => Enter(sceneName);
}
