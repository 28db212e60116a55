namespace Lumenwise.Minigames.WordWheel.Letters;

/// <summary>Soft curves through points. It keeps its lists, so that a line can be drawn anew in each frame.</summary>
public sealed class BezierPath
{
    private const float MINIMUM_SQR_DISTANCE = 0.01f;
    private const float DIVISION_THRESHOLD = -0.99f;
    private const float Shortest = 0.00001f;

    /// <summary>Curve c has the points 3c to 3c + 3.</summary>
    private readonly List<Vector2> controlPoints = [];

    private readonly List<Vector2> curve = [];
    private readonly List<Vector2> drawing = [];

    public int curveCount { get; private set; }

    public void SetControlPoints(IEnumerable<Vector2> points)
    {
        controlPoints.Clear();
        controlPoints.AddRange(points);
        curveCount = (controlPoints.Count - 1) / 3;
    }

    public List<Vector2> GetControlPoints() => controlPoints;

    /// <summary>One curve between each two neighbours.</summary>
    /// <param name="scale">How far a curve follows the direction at its ends, as a share of its length.</param>
    public void Interpolate(List<Vector2> segmentPoints, float scale)
    {
        controlPoints.Clear();
        curveCount = 0;
        if (segmentPoints.Count < 2)
            return;

        for (var i = 0; i < segmentPoints.Count; i++)
        {
            var at = segmentPoints[i];
            if (i == 0)
            {
                controlPoints.Add(at);
                controlPoints.Add(at + scale * (segmentPoints[1] - at));
            }
            else if (i == segmentPoints.Count - 1)
            {
                controlPoints.Add(at - scale * (at - segmentPoints[i - 1]));
                controlPoints.Add(at);
            }
            else
            {
                var (before, after) = (segmentPoints[i - 1], segmentPoints[i + 1]);
                var tangent = Unit(after - before);
                controlPoints.Add(at - scale * tangent * (at - before).Length());
                controlPoints.Add(at);
                controlPoints.Add(at + scale * tangent * (after - at).Length());
            }
        }

        curveCount = (controlPoints.Count - 1) / 3;
    }

    /// <summary>Takes fewer points than there are, then goes through those.</summary>
    public void SamplePoints(List<Vector2> sourcePoints, float minSqrDistance, float maxSqrDistance, float scale)
    {
        if (sourcePoints.Count < 2)
            return;

        List<Vector2> taken = [sourcePoints[0]];
        for (var i = 2; i < sourcePoints.Count; i++)
            if ((sourcePoints[i - 1] - sourcePoints[i]).LengthSquared() > minSqrDistance && (taken[^1] - sourcePoints[i]).LengthSquared() < maxSqrDistance)
                taken.Add(sourcePoints[i - 1]);

        var (last, end) = (taken[^1], sourcePoints[^1]);
        if (taken.Count > 1)
            taken[^1] += Unit(taken[^2] - end) * ((taken[^2] - last).Length() - (last - end).Length()) / 2;
        taken.Add(end);
        taken.Reverse();
        Interpolate(taken, scale);
    }

    /// <summary>As many points as each curve needs to look round. The list is used again with the next call.</summary>
    public List<Vector2> GetDrawingPoints2()
    {
        drawing.Clear();
        for (var i = 0; i < curveCount; i++)
        {
            FindDrawingPoints(i);
            for (var k = i == 0 ? 0 : 1; k < curve.Count; k++) // where one ends, the next begins
                drawing.Add(curve[k]);
        }

        return drawing;
    }

    public List<Vector2> FindDrawingPoints(int curveIndex)
    {
        curve.Clear();
        curve.Add(CalculateBezierPoint(curveIndex, 0));
        curve.Add(CalculateBezierPoint(curveIndex, 1));
        FindDrawingPoints(curveIndex, 0, 1, curve, 1);
        return curve;
    }

    /// <summary>Adds points between two moments of a curve, and tells how many.</summary>
    public int FindDrawingPoints(int curveIndex, float t0, float t1, List<Vector2> pointList, int insertionIndex)
    {
        var (left, right) = (CalculateBezierPoint(curveIndex, t0), CalculateBezierPoint(curveIndex, t1));
        if ((left - right).LengthSquared() < MINIMUM_SQR_DISTANCE)
            return 0;

        var tMid = (t0 + t1) / 2;
        var mid = CalculateBezierPoint(curveIndex, tMid);
        if (Vector2.Dot(Unit(left - mid), Unit(right - mid)) <= DIVISION_THRESHOLD && MathF.Abs(tMid - 0.5f) >= 0.0001f)
            return 0;

        var added = FindDrawingPoints(curveIndex, t0, tMid, pointList, insertionIndex);
        pointList.Insert(insertionIndex + added, mid);
        added++;
        return added + FindDrawingPoints(curveIndex, tMid, t1, pointList, insertionIndex + added);
    }

    public Vector2 CalculateBezierPoint(int curveIndex, float t)
    {
        var first = curveIndex * 3;
        return CalculateBezierPoint(t, controlPoints[first], controlPoints[first + 1], controlPoints[first + 2], controlPoints[first + 3]);
    }

    private static Vector2 CalculateBezierPoint(float t, Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3)
    {
        var u = 1 - t;
        return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
    }

    private static Vector2 Unit(Vector2 way) => way.Length() > Shortest ? Vector2.Normalize(way) : Vector2.Zero;
}
