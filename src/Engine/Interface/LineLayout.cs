namespace Lumenwise.Engine.Interface;

/// <summary>One beside the other.</summary>
public sealed class RowLayout : LineLayout
{
    private protected override Vector2 Turn(Vector2 vector) => vector;
}

/// <summary>One below the other.</summary>
public sealed class ColumnLayout : LineLayout
{
    private protected override Vector2 Turn(Vector2 vector) => new(vector.Y, vector.X);
}

/// <summary>All in one line.</summary>
public abstract class LineLayout : Layout
{
    protected override Vector2 Arrange(Span<Item> items, Vector2 room)
    {
        var (along, across, gap) = (0f, 0f, Turn(spacing).X);
        foreach (ref var item in items)
        {
            var size = Turn(item.Size);
            if (stretches)
                size.Y = Turn(room).Y;
            item.Size = Turn(size);
            item.At = Turn(new Vector2(along, 0));
            along += size.X + gap;
            across = Math.Max(across, size.Y);
        }

        foreach (ref var item in items)
            item.At += Turn(new Vector2(0, (across - Turn(item.Size).Y) * Turn(align).Y));
        return Turn(new Vector2(Math.Max(along - gap, 0), across));
    }

    /// <summary>From the line's own axes, along and across, to those of the frame, or back.</summary>
    private protected abstract Vector2 Turn(Vector2 vector);
}
