namespace Lumenwise.Adventure.Screens;

/// <summary>An edge of one colour around a thing, as stickers have it: it shows on every ground, by day and by night. It lies behind the thing.</summary>
public sealed class Rim : Drawn
{
    private const int Sides = 8;

    // Where there is no graphics card, each copy of a large picture costs as much time as the ground it covers. Half as many look nearly the same.
    private const float LargeArea = 1.5f; // square units
    private const float Diagonal = 1.2f; // they reach further, or straight edges would get a thin rim

    private static readonly Vector2[] ways = [.. from side in Enumerable.Range(0, Sides) let turn = side * MathF.Tau / Sides select new Vector2(MathF.Cos(turn), MathF.Sin(turn))];
    private static readonly Vector2[] diagonals = [.. from way in ways where way.X * way.Y is > 0.1f or < -0.1f select way * Diagonal];

    /// <summary>In units.</summary>
    public float width = 0.06f;

    /// <summary>What it goes around.</summary>
    public List<Picture> Pictures { get; } = [];

    public override Box Bounds
    {
        get
        {
            Box? whole = null;
            foreach (var picture in Pictures)
                if (CanBeSeen(picture))
                    whole = whole?.With(picture.WorldBounds) ?? picture.WorldBounds;
            return whole is { } box ? Box.Around(Object.WorldPlace.Inward(box.Middle), box.Size + new Vector2(2 * width)) : default;
        }
    }

    protected override void Paint(Pen pen)
    {
        foreach (var picture in Pictures)
            if (CanBeSeen(picture))
                foreach (var way in picture.WorldBounds.Size is var size && size.X * size.Y > LargeArea ? diagonals : ways)
                    Paint(pen, picture, way * width);
    }

    private void Paint(Pen pen, Picture picture, Vector2 shift)
    {
        var (box, place, ink) = (picture.Bounds, picture.Object.WorldPlace, pen.Mix(colour));
        var (left, right) = picture.isFlipped ? (1, 0) : (0, 1);
        var corners = pen.Begin(picture.art, 4, Ink.Silhouette);
        corners[0] = Corner(new Vector2(box.Min.X, box.Max.Y), new Vector2(left, 0));
        corners[1] = Corner(box.Max, new Vector2(right, 0));
        corners[2] = Corner(box.Min, new Vector2(left, 1));
        corners[3] = Corner(new Vector2(box.Max.X, box.Min.Y), new Vector2(right, 1));

        Corner Corner(Vector2 point, Vector2 part) => new(pen.ToView(Object.WorldPlace.Inward(place.Outward(point) + shift)), part, ink);
    }

    private static bool CanBeSeen(Picture picture) => picture.Exists() && picture.Object.IsActive && picture is { Enabled: true, art: { IsFreed: false } };
}
