namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>Timers that are a number of whoever waits, and other small helps.</summary>
public static class MzU
{
    /// <summary>The value of a timer that rests.</summary>
    public const float IniValue = float.NegativeInfinity;

    private const int Resting = -1;
    private const int Running = 0;
    private const int Done = 1;

    public static Random rnd => Run.Current.Random;

    /// <summary>Counts up by this frame's time. 1 when the time is reached, once; then -1 until the value is set again; else 0.</summary>
    public static int ManualInvoke(ref float value, float time)
    {
        if (time < 0)
            return Done;
        if (value == IniValue)
            return Resting;

        value += (float)Run.Current.Clock.FrameTime;
        return value >= time ? Rest(ref value) : Running;
    }

    /// <summary>Counts down by this frame's time, and tells the same.</summary>
    public static int ManualCoutdown(ref float value)
    {
        if (value == IniValue)
            return Resting;

        value -= (float)Run.Current.Clock.FrameTime;
        return value <= 0 ? Rest(ref value) : Running;
    }

    /// <summary>Each part rounded down.</summary>
    public static Vector3 VectorToInt(Vector3 v) => Vector3.Floor(v);

    /// <summary>What its collider covers; without one, its frame.</summary>
    public static BoundingBox GetBounds(GameObject rect)
    {
        var place = rect.WorldPlace;
        if (rect.Get<BoxCollider>() is { } collider)
            return new(new Vector3(collider.Bounds.Min, place.Position.Z), new Vector3(collider.Bounds.Max, place.Position.Z));

        var half = new Vector3(rect.Frame!.Size, 0) * place.Scale / 2;
        return new(place.Position - half, place.Position + half);
    }

    /// <summary>They overlap, or touch.</summary>
    public static bool isUIOverLaps(GameObject rect1, GameObject rect2) => GetBounds(rect1).Intersects(GetBounds(rect2));

    public static T RandomEnumValue<T>() where T : struct, Enum => Enum.GetValues<T>()[rnd.Next(Enum.GetValues<T>().Length)];

    public static void Shuffle<T>(IList<T> list)
    {
        for (var i = 0; i < list.Count; i++)
            Swap(list, i, rnd.Next(i, list.Count));
    }

    public static void Swap<T>(IList<T> list, int i, int j) => (list[i], list[j]) = (list[j], list[i]);

    private static int Rest(ref float value)
    {
        value = IniValue;
        return Done;
    }
}
