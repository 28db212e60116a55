namespace Lumenwise.Minigames.BallThrowing.Levels;

/// <summary>Pieces that end to the left and to the right. What has its like above it looks otherwise, if there is such a look.</summary>
public sealed class JoinedPieces : TileRules
{
    /// <summary>How their names begin: "minigames/x/y#ground" for "ground-left" and "ground-below-left".</summary>
    public required string art;

    public bool hasBelow;

    protected override void Choose(TileMap map, Point cell, List<Art> looks)
    {
        var side = (IsLike(-1, 0), IsLike(1, 0)) switch { (true, true) => "middle", (false, true) => "left", (true, false) => "right", _ => "single" };
        var name = $"{art}{(hasBelow && IsLike(0, 1) ? "-below" : "")}-{side}";
        looks.Add(map.Run.Content.Find<Art>(name) ?? throw new ContentException($"There is no picture {name}."));

        bool IsLike(int x, int y) => map[cell.X + x, cell.Y + y] == map[cell.X, cell.Y];
    }
}
