namespace Mirewold.CryptPaint.Level;

/// <summary>The shade that walls throw on the floor. Its map has nothing where the walls are.</summary>
public sealed class FillableRuleTile : TileRules
{
    /// <summary>An art file.</summary>
    public required string file;

    protected override void Choose(TileMap map, Point cell, List<Art> looks)
    {
        var (up, left, corner) = (IsNull(0, 1), IsNull(-1, 0), IsNull(-1, 1));
        var shade = (up, left, corner) switch
        {
            (true, true, _) => "shade-both",
            (true, _, true) => "shade-up",
            (true, _, _) => "shade-up-end",
            (_, true, true) => "shade-left",
            (_, true, _) => "shade-left-end",
            (_, _, true) => "shade-corner",
            _ => null,
        };
        if (shade is not null)
            looks.Add(map.Run.Content.Find<Art>($"{file}#{shade}") ?? throw new ContentException($"art/{file}.svg has no \"{shade}\"."));

        bool IsNull(int right, int above) => map[cell.X + right, cell.Y + above] is null;
    }
}
