namespace Lumenwise.Engine.Objects;

/// <summary>What a flat world asks of vectors all the time.</summary>
public static class Vectors
{
    extension(Vector3 place)
    {
        /// <summary>Without its depth.</summary>
        public Vector2 Flat => new(place.X, place.Y);
    }

    /// <summary>Above 0 if the other way turns to the left of this one. It is as large as the area between both.</summary>
    public static float Cross(this Vector2 way, Vector2 other) => way.X * other.Y - way.Y * other.X;
}
