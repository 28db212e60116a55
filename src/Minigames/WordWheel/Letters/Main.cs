namespace Lumenwise.Minigames.WordWheel.Letters;

/// <summary>The line through the chosen letters, to the finger.</summary>
public sealed class Main : Component
{
    private const float Softness = 0.25f;

    public required FingerControls finger;
    public required Line lineRenderer;

    /// <summary>Below it, a little wider.</summary>
    public required Line shadow;

    private readonly List<Vector2> points = [];

    public BezierPath bezierPath { get; } = new();

    public void AddPoint(Vector2 worldPosition) => points.Add(worldPosition);

    public void ClearPoints()
    {
        points.Clear();
        Draw([]);
    }

    /// <summary>The points as they are.</summary>
    public void RenderLineSegments() => Draw(points);

    /// <summary>The points as those that bend the curves.</summary>
    public void RenderBezier()
    {
        bezierPath.SetControlPoints(points);
        Draw(bezierPath.GetDrawingPoints2());
    }

    public void BezierInterpolate()
    {
        bezierPath.Interpolate(points, Softness);
        Draw(bezierPath.GetDrawingPoints2());
    }

    public void BezierReduce()
    {
        bezierPath.SamplePoints(points, 10, 100, 0.33f);
        Draw(bezierPath.GetDrawingPoints2());
    }

    // After the finger: the line is where it is now.
    protected override void OnLateFrame()
    {
        if (finger.listOfSelectedLetters.Count > 0)
        {
            ProcessInput();
            BezierInterpolate();
        }
        else if (points.Count > 0)
            ClearPoints();
    }

    private void ProcessInput()
    {
        points.Clear();
        foreach (var letter in finger.listOfSelectedLetters)
            AddPoint(letter.Middle);
        AddPoint(finger.At);
    }

    private void Draw(List<Vector2> line)
    {
        lineRenderer.points.Clear();
        lineRenderer.points.AddRange(line);
        shadow.points.Clear();
        shadow.points.AddRange(line);
    }
}
