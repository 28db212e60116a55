/*
 * Places items left to right in one pass, then aligns them vertically in a second, since the row's
 * height is known only after the first.
 */
namespace Lumenwise.Engine.Interface;

/// <summary>One beside the other.</summary>
public sealed class RowLayout : Layout
{
    protected override Vector2 Arrange(Span<Item> items, Vector2 room)
    {
        var (x, height) = (0f, 0f);
        foreach (ref var item in items)
        {
            if (stretches)
                item.Size = item.Size with { Y = room.Y };
            item.At = new Vector2(x, 0);
            x += item.Size.X + spacing.X;
            height = Math.Max(height, item.Size.Y);
        }

        foreach (ref var item in items)
            item.At = item.At with { Y = (height - item.Size.Y) * align.Y };
        // Drops the gap after the last item: widths 10 and 20, spacing 5, give 35.
        return new Vector2(Math.Max(x - spacing.X, 0), height);
    }
}
