namespace Lumenwise.Minigames.BallThrowing.Levels;

/// <summary>Where a finger lets go in each level so that the ball falls into the basket: seen from the ball.</summary>
[Folder("pulls")]
public sealed class PullWays : Asset
{
    public required Dictionary<string, Vector2> pulls;
}
