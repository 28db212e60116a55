namespace Lumenwise.Engine.Interface;

public enum FillFrom { Left, Right, Bottom, Top, Round }

/// <summary>A picture that fills its frame. If it has edges, only what lies between them is stretched.</summary>
public class Image : Drawn
{
    public Art? art;

    /// <summary>How much of it is shown, 0 to 1.</summary>
    public float fill = 1;

    public FillFrom fillFrom;

    /// <summary>As large as the frame allows without being distorted.</summary>
    public bool keepsShape;

    /// <summary>In its own size, again and again.</summary>
    public bool isRepeated;

    /// <summary>Kept free in the frame: left, top, right and bottom.</summary>
    public Vector4 margin;

    /// <summary>Shown in place of the picture: a download, a photograph.</summary>
    public Pixels? Pixels { get; set; }

    public override Box Bounds => Object.Frame?.Box ?? default;

    /// <summary>What it shows now.</summary>
    protected virtual Art? Shown => art;

    /// <summary>In which colour.</summary>
    protected virtual Color Tint => colour;

    /// <summary>Makes the frame as large as the picture is by itself.</summary>
    public void TakeOwnSize()
    {
        if (Object.Frame is { } frame && OwnSize is { } size)
            frame.Size = size;
    }

    protected internal override void Paint(Pen pen)
    {
        Look? look = (Look?)Pixels ?? Shown;
        if (look is null || OwnSize is not { } size || fill <= 0)
            return;

        var box = Place(Bounds.Without(margin), size);
        if (fillFrom == FillFrom.Round && fill < 1)
            Patches.Slice(pen, look, box, fill, Tint);
        else if (isRepeated)
            Patches.Repeat(pen, look, size, box, fillFrom.Share(box, fill), Tint);
        else
            Patches.Stretch(pen, look, box, fillFrom.Share(box, fill), Tint);
    }

    /// <summary>Where a picture of this size stands in the room that there is.</summary>
    protected virtual Box Place(Box room, Vector2 size) =>
        keepsShape ? Box.Around(room.Middle, size * Math.Min(room.Size.X / size.X, room.Size.Y / size.Y)) : room;

    private Vector2? OwnSize => Pixels is null ? Shown?.Size : new Vector2(Pixels.Width, Pixels.Height);
}

internal static class Filling
{
    /// <summary>The part of a box that is full.</summary>
    public static Box Share(this FillFrom from, Box box, float fill)
    {
        var size = box.Size * Math.Clamp(fill, 0, 1);
        return from switch
        {
            FillFrom.Left => box with { Max = new Vector2(box.Min.X + size.X, box.Max.Y) },
            FillFrom.Right => box with { Min = new Vector2(box.Max.X - size.X, box.Min.Y) },
            FillFrom.Bottom => box with { Max = new Vector2(box.Max.X, box.Min.Y + size.Y) },
            FillFrom.Top => box with { Min = new Vector2(box.Min.X, box.Max.Y - size.Y) },
            _ => box,
        };
    }
}
