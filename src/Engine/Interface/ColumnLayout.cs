/*
 * Stacks items by a running y, then aligns them across the widest one's width.
 */
namespace Lumenwise.Engine.Interface;

/// <summary>One below the other.</summary>
public sealed class ColumnLayout : Layout
{
    protected override Vector2 Arrange(Span<Item> items, Vector2 room)
    {
        var (y, width) = (0f, 0f);
        foreach (ref var item in items)
        {
            if (stretches)
                item.Size = item.Size with { X = room.X };
            item.At = new Vector2(0, y);
            y += item.Size.Y + spacing.Y;
            width = Math.Max(width, item.Size.X);
        }

        // Only now is the width final: at align.X 0.5, 60 in 100 starts at 20.
        foreach (ref var item in items)
            item.At = item.At with { X = (width - item.Size.X) * align.X };
        // Drops the spacing after the last item; without items, 0 - 8 becomes 0.
        return new Vector2(width, Math.Max(y - spacing.Y, 0));
    }
}
