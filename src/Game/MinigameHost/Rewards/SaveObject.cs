namespace Lumenwise.Game.MinigameHost.Rewards;

/// <summary>What a mini-game can put into a file. Stored: names and order stay.</summary>
public sealed class SaveObject
{
    public int[] IntItems = [];
    public string[] StringItems = [];
    public float[] FloatItems = [];
}
