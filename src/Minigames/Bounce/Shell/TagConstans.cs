namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>The tags by which things of the ball games know each other.</summary>
public static class TagConstans
{
    public const string CHECKPOINT = "CheckPoint";
    public const string OBSTACLE = "Obstacle";
    public const string COIN = "Coin";
    public const string PLAYER = "Player";
    public const string POOL = "Pool";
}
