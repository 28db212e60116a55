namespace Delvework;

/// <summary>Finds the row in which a digger can go on. All tell 1 for up, -1 for down, and 0 if no other row is better.</summary>
internal static class WayOut
{
    // The rows are counted from the middle.
    private const int Outermost = 4;

    // So many columns must be free behind a wall.
    private const int Behind = 8;

    // So far ahead he looks for danger. A child needs some of these columns to press a button.
    private const int Sight = 7;
    private const int Turn = 3;
    private const int Rows = 2;

    /// <summary>For somebody who stands before it.</summary>
    public static int RoundWall(Player player)
    {
        var (settings, at) = (player.settings!, player.Object.WorldPosition);
        Span<bool> goesOn = stackalloc bool[2 * Outermost + 1];
        goesOn.Fill(true);

        // From the right to the left: a row leads on if the next cell does, or if he can change to such a row.
        for (var x = Behind; x > 0; x--)
        {
            for (var y = -Outermost; y <= Outermost; y++)
                goesOn[y + Outermost] &= IsSafe(settings, at.X + x, y);
            for (var y = 1 - Outermost; y <= Outermost; y++)
                goesOn[y + Outermost] |= goesOn[y + Outermost - 1] && IsSafe(settings, at.X + x, y);
            for (var y = Outermost - 1; y >= -Outermost; y--)
                goesOn[y + Outermost] |= goesOn[y + Outermost + 1] && IsSafe(settings, at.X + x, y);
        }

        var row = (int)MathF.Round(at.Y);
        var (isUpFree, isDownFree) = (true, true);
        for (var way = 1; way <= 2 * Outermost; way++)
        {
            isUpFree = isUpFree && row + way <= Outermost && IsSafe(settings, at.X, row + way);
            isDownFree = isDownFree && row - way >= -Outermost && IsSafe(settings, at.X, row - way);
            if (isUpFree && goesOn[row + way + Outermost])
                return 1;
            if (isDownFree && goesOn[row - way + Outermost])
                return -1;
        }

        return 0;
    }

    /// <summary>For somebody who rolls towards a stone, a firenut or a wall.</summary>
    public static int FromDanger(Player player)
    {
        var (settings, at) = (player.settings!, player.Object.WorldPosition);
        return IsFree(0) ? 0 : IsFree(1) ? 1 : IsFree(-1) ? -1 : 0;

        bool IsFree(int rows)
        {
            for (var x = 0; x <= Sight; x++)
                if (!IsSafe(settings, at.X + x, at.Y + rows))
                    return false;

            return true;
        }
    }

    /// <summary>Nothing is in the way, nothing bursts, and nothing can come down.</summary>
    private static bool IsSafe(Settings settings, float x, float y)
    {
        var (here, above) = (settings.layer!.GetTile(x, y), settings.layer.GetTile(x, y + 1));
        return !IsHeavy(settings, here) && !IsHeavy(settings, above) && !(here is not null && Settings.IsType(here.Object.Name, settings.obstacles));
    }

    private static bool IsHeavy(Settings settings, TileBehaviour? tile) => tile is FallingTile && settings.GetPoints(tile.Object.Name) == 0;
}
