namespace Lumenwise.Engine.Interface;

/// <summary>A little picture on a button or a row, beside its label.</summary>
public sealed class Sign : Image
{
    /// <summary>At which end of its room it stands.</summary>
    public Align side = Align.Middle;

    public Sign() => keepsShape = true;

    protected override Box Place(Box room, Vector2 size)
    {
        var box = base.Place(room, size);
        var shift = side switch { Align.Left => room.Min.X - box.Min.X, Align.Right => room.Max.X - box.Max.X, _ => 0 };
        return new Box(box.Min + new Vector2(shift, 0), box.Max + new Vector2(shift, 0));
    }
}
