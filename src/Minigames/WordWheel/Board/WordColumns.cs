namespace Lumenwise.Minigames.WordWheel.Board;

/// <summary>The columns of hidden words: one beside the other, or one below the other where that leaves larger cells.</summary>
public sealed class WordColumns : Layout
{
    /// <summary>What there is for both. Without it they always stand beside each other.</summary>
    internal Vector2? Free { get; set; }

    protected override Vector2 Arrange(Span<Item> items, Vector2 room)
    {
        var (beside, below) = (-spacing, -spacing);
        foreach (var item in items)
        {
            beside = new Vector2(beside.X + spacing.X + item.Size.X, Math.Max(beside.Y, item.Size.Y));
            below = new Vector2(Math.Max(below.X, item.Size.X), below.Y + spacing.Y + item.Size.Y);
        }

        var isStacked = Free is { } free && Share(below, free) > Share(beside, free);
        var at = Vector2.Zero;
        foreach (ref var item in items)
        {
            item.At = at;
            at += isStacked ? new Vector2(0, item.Size.Y + spacing.Y) : new Vector2(item.Size.X + spacing.X, 0);
        }

        return isStacked ? below : beside;
    }

    private static float Share(Vector2 size, Vector2 room) => Math.Min(room.X / size.X, room.Y / size.Y);
}
