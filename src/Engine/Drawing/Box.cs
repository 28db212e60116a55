namespace Lumenwise.Engine.Drawing;

/// <summary>An upright rectangle, y up.</summary>
public readonly record struct Box(Vector2 Min, Vector2 Max)
{
    public Vector2 Size => Max - Min;
    public Vector2 Middle => (Min + Max) / 2;

    public static Box Around(Vector2 middle, Vector2 size) => new(middle - size / 2, middle + size / 2);

    /// <summary>With these two as opposite corners, whichever.</summary>
    public static Box Between(Vector2 one, Vector2 other) => new(Vector2.Min(one, other), Vector2.Max(one, other));

    public bool Contains(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X <= Max.X && point.Y <= Max.Y;

    public bool Meets(Box other) => Min.X < other.Max.X && Min.Y < other.Max.Y && Max.X > other.Min.X && Max.Y > other.Min.Y;

    /// <summary>What is left without these margins: left, top, right and bottom.</summary>
    public Box Without(Vector4 margin) => new(Min + new Vector2(margin.X, margin.W), Max - new Vector2(margin.Z, margin.Y));

    /// <summary>The smallest that holds both.</summary>
    public Box With(Box other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    /// <summary>The smallest around this one as it lies in another place.</summary>
    public Box In(Place place)
    {
        var (a, b) = (place.Outward(Min), place.Outward(Max));
        if (place.Turn == 0)
            return Between(a, b);

        var (c, d) = (place.Outward(new Vector2(Min.X, Max.Y)), place.Outward(new Vector2(Max.X, Min.Y)));
        return Between(a, b).With(Between(c, d));
    }
}
