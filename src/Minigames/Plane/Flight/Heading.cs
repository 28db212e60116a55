namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

/// <summary>Where something flies that points up in its picture.</summary>
internal static class Heading
{
    /// <summary>Of length 1.</summary>
    public static Vector2 Of(GameObject thing)
    {
        var (sin, cos) = MathF.SinCos(MathHelper.ToRadians(thing.WorldPlace.Turn));
        return new Vector2(-sin, cos);
    }

    /// <summary>Above 0 if it must turn to the left to fly that way. The farther to the side, and the longer the way, the more.</summary>
    public static float Turn(Vector2 up, Vector2 way) => up.Cross(way);
}
