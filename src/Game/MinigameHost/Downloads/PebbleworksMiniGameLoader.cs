using Lumenwise.Game.Saves;

namespace Lumenwise.Game.MinigameHost.Downloads;

/// <summary>The way from the village into the game of the pebbles, which doesn't come with the program.</summary>
public sealed class PebbleworksMiniGameLoader : DownloadedGame
{
    private const string FirstScene = "Splash";

    [Callable]
    public void LoadBundle()
    {
        PersistentEngineManager.RecordPlayerDataBeforeMinigame(false);
        Enter(FirstScene);
    }
}
