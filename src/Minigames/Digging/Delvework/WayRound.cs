namespace Delvework;

/// <summary>Finds out for a digger who stands before a wall where it goes on.</summary>
internal static class WayRound
{
    // So many columns must be free behind the wall, and none of their rows is farther from the middle.
    private const int Columns = 8;
    private const int Outermost = 4;

    /// <summary>1 for up, -1 for down; 0 if he can only wait.</summary>
    public static int Find(Player player)
    {
        var (settings, at) = (player.settings!, player.Object.WorldPosition);
        Span<bool> goesOn = stackalloc bool[2 * Outermost + 1];
        goesOn.Fill(true);

        // From the right to the left: a row leads on if the next cell does, or if he can change to such a row.
        for (var x = Columns; x > 0; x--)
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

    /// <summary>Nothing is in the way, nothing bursts, and nothing can come down.</summary>
    private static bool IsSafe(Settings settings, float x, float y) =>
        settings.layer!.GetTile(x, y) is var tile && (tile is null || !Settings.IsType(tile.Object.Name, settings.obstacles) && !IsHeavy(settings, tile))
        && !IsHeavy(settings, settings.layer.GetTile(x, y + 1));

    private static bool IsHeavy(Settings settings, TileBehaviour? tile) => tile is FallingTile && settings.GetPoints(tile.Object.Name) == 0;
}
