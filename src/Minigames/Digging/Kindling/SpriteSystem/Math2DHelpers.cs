namespace Corvane.Kindling.SpriteSystem;

public static class Math2DHelpers
{
    /// <summary>From the second to the first, in radians. If one of them is missing: any direction, or 0.</summary>
    public static float GetAngle(GameObject? gameObject1, GameObject? gameObject2, bool otherwiseRandom = false)
    {
        if (gameObject1.Exists() && gameObject2.Exists())
            return GetAngle(gameObject1.WorldPosition - gameObject2.WorldPosition);

        return otherwiseRandom ? MathHelper.ToRadians(Run.Current.Random.Next(359)) : 0;
    }

    /// <summary>With its edges. The pivot says where in it x and y are: 0, 0 is its lower left corner.</summary>
    public static bool PointInsideRect(float pointX, float pointY, float x, float y, float width, float height, float pivotX, float pivotY)
    {
        var (left, bottom) = (x - width * pivotX, y - height * pivotY);
        return new Box(new Vector2(left, bottom), new Vector2(left + width, bottom + height)).Contains(new Vector2(pointX, pointY));
    }

    /// <summary>The direction of this way, in radians.</summary>
    internal static float GetAngle(Vector3 way) => MathF.Atan2(way.Y, way.X);

    /// <summary>One unit in this direction, in radians.</summary>
    internal static Vector3 Way(float angle) => new(MathF.Cos(angle), MathF.Sin(angle), 0);

    /// <summary>The turn that is nearest to this one on the way to the other, both in degrees.</summary>
    internal static float TurnTowards(float turn, float goal, float most)
    {
        var left = MathHelpers.Mod(goal - turn + 180, 360) - 180;
        return MathF.Abs(left) <= most ? goal : turn + MathF.CopySign(most, left);
    }

    /// <summary>No further than this, and exactly there when it is nearer.</summary>
    internal static Vector3 MoveTowards(Vector3 from, Vector3 goal, float most)
    {
        var way = goal - from;
        return way.Length() <= most ? goal : from + way * (most / way.Length());
    }
}
