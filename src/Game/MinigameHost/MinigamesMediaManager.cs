namespace Lumenwise.Game.MinigameHost;

/// <summary>Holds an object's media for every version of its mini-game.</summary>
public sealed class MinigamesMediaManager : Component
{
    public MediaInfo mediaInfo = new();
}
