namespace Lumenwise.Engine.Interface;

/// <summary>In rows of equal cells, as large as the largest thing.</summary>
public sealed class GridLayout : Layout
{
    /// <summary>0 for as many as there is room for.</summary>
    public int columns;

    /// <summary>The first thing stands above the others, in a row of its own.</summary>
    public bool hasTitle;

    protected override Vector2 Arrange(Span<Item> items, Vector2 room)
    {
        if (!hasTitle || items.IsEmpty)
            return ArrangeCells(items, room);

        ref var title = ref items[0];
        var below = title.Size.Y + spacing.Y;
        var size = ArrangeCells(items[1..], room);
        var width = Math.Max(size.X, title.Size.X);
        title.At = new Vector2((width - title.Size.X) * align.X, 0);
        foreach (ref var item in items[1..])
            item.At += new Vector2((width - size.X) * align.X, below);
        return new Vector2(width, size.Y > 0 ? below + size.Y : title.Size.Y);
    }

    private Vector2 ArrangeCells(Span<Item> items, Vector2 room)
    {
        var cell = Vector2.Zero;
        foreach (var item in items)
            cell = Vector2.Max(cell, item.Size);
        var step = cell + spacing;
        var across = columns > 0 ? columns : Math.Max(1, (int)((room.X + spacing.X + 0.01f) / Math.Max(step.X, 1)));
        var rows = (items.Length + across - 1) / across;
        var missing = rows > 1 ? rows * across - items.Length : 0; // the last row stands as the grid does
        for (var i = 0; i < items.Length; i++)
            items[i].At = new Vector2(i % across + (i / across == rows - 1 ? missing * align.X : 0), i / across) * step + (cell - items[i].Size) / 2;

        return rows == 0 ? Vector2.Zero : new Vector2(Math.Min(across, items.Length), rows) * step - spacing;
    }
}
