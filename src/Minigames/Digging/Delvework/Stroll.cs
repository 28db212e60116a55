/*
 * Calls one of the player's four moves at most once per StepTime. OnFrame chooses a way: right
 * while he is left of the columns, else to a neighbouring tile worth points, else the last way or
 * a drawn one. IsFree then decides whether he moves at all.
 */
namespace Delvework;

/// <summary>Lets a digger who doesn't roll dig about by himself, towards what shines, until somebody plays.</summary>
public sealed class Stroll : Component
{
    // In game seconds.
    private const double StepTime = 0.32;
    /// <summary>
    /// One free step in five, on average, draws a way anew, perhaps the same one.
    /// </summary>
    private const int Turns = 5;

    public required Player player;

    /// <summary>The first and the last column.</summary>
    public Vector2 columns;

    private (int X, int Y) way = (1, 0);
    private double nextStep;

    protected override void OnFrame()
    {
        if (!player.Exists() || Run.Clock.GameTime < nextStep)
            return;

        // Set before the way is tested, so a blocked try also costs a whole step.
        nextStep = Run.Clock.GameTime + StepTime;
        if (player.Object.WorldPosition.X < columns.X) // he is still coming
            way = (1, 0);
        else if (FindGold() is { } gold)
            way = gold;
        else if (!IsFree(way) || Run.Stage.Chance.Next(Turns) == 0)
            way = Run.Stage.Chance.Next(4) switch { 0 => (1, 0), 1 => (0, 1), 2 => (-1, 0), _ => (0, -1) };
        if (!IsFree(way))
            return;

        switch (way)
        {
            case (1, 0): player.Right(); break;
            case (-1, 0): player.Left(); break;
            case (0, 1): player.Up(); break;
            default: player.Down(); break;
        }
    }

    private (int X, int Y)? FindGold()
    {
        // The order settles ties: with points both right and below, he goes right.
        foreach (var side in (ReadOnlySpan<(int X, int Y)>)[(1, 0), (0, 1), (-1, 0), (0, -1)])
            if (Look(side) is { } tile && player.settings!.GetPoints(tile.Object.Name) > 0)
                return side;

        return null;
    }

    /// <summary>
    /// The left bound holds only for steps to the left: if the first column is 3, he may still come
    /// in from 1 to 2.
    /// </summary>
    private bool IsFree((int X, int Y) side) =>
        player.Object.WorldPosition.X + side.X is var x && (side.X >= 0 || x >= columns.X) && x <= columns.Y
        && !(Look(side) is { } tile && Settings.IsType(tile.Object.Name, player.settings!.obstacles));

    private TileBehaviour? Look((int X, int Y) side) =>
        player.settings!.layer!.GetTile(player.Object.WorldPosition.X + side.X, player.Object.WorldPosition.Y + side.Y);
}
