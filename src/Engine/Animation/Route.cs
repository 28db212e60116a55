/*
 * Turns a share from 0 to 1 into a point on the line through fixed points. The constructor sums up
 * the distance to each point, and At searches these sums, so that it advances evenly by length;
 * StepAt gives each stretch the same share.
 */
namespace Lumenwise.Engine.Animation;

/// <summary>A way from point to point.</summary>
internal sealed class Route
{
    private readonly float[] distances;
    private readonly Vector3[] points;

    public Route(IEnumerable<Vector3> points)
    {
        this.points = [.. points];
        if (this.points.Length == 0)
            throw new ArgumentException("A path needs a point.");

        distances = new float[this.points.Length];
        for (var i = 1; i < distances.Length; i++)
            distances[i] = distances[i - 1] + Vector3.Distance(this.points[i - 1], this.points[i]);
    }

    /// <summary>To and fro around nothing, each swing the other way and perhaps narrower.</summary>
    public static Route Shake(Random chance, Vector2 strength, int swings, float randomness, bool fades)
    {
        var points = new Vector3[swings + 1];
        var turn = randomness == 0 ? 0 : chance.NextSingle() * 360;
        // The first and last points stay zero, so it starts and ends at rest. With 5 fading
        // swings, points 1 to 4 get the factors 1, 0.8, 0.6 and 0.4.
        for (var i = 1; i < swings; i++)
        {
            turn += 180 + (chance.NextSingle() * 2 - 1) * randomness;
            var swing = new Place(default, turn + 180, Vector3.One).Outward(strength);
            points[i] = new Vector3(swing, 0) * (fades ? 1 - (i - 1f) / swings : 1);
        }

        return new Route(points);
    }

    /// <summary>After this share of its length.</summary>
    public Vector3 At(float share)
    {
        var distance = share * distances[^1];
        var next = 1;
        while (next < points.Length - 1 && distances[next] < distance)
            next++;
        // Coinciding points would divide by zero below. A lone point has no distances[1], so the
        // length is tested first, and 1 % 1 gives index 0.
        if (points.Length == 1 || distances[next] == distances[next - 1])
            return points[next % points.Length];

        return Vector3.Lerp(points[next - 1], points[next], (distance - distances[next - 1]) / (distances[next] - distances[next - 1]));
    }

    /// <summary>After this share of its points, however far apart they are.</summary>
    public Vector2 StepAt(float share)
    {
        var along = Math.Clamp(share, 0, 1) * (points.Length - 1);
        // With four points, share 1 makes along 3; the limit of 2 keeps last + 1 inside the array.
        var last = Math.Min((int)along, points.Length - 2);
        var at = Vector3.Lerp(points[last], points[last + 1], along - last);
        return at.Flat;
    }
}
