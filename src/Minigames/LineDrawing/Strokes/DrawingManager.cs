namespace om.driftwing.minigames.inkreachphysics.Strokes;

/// <summary>
/// The felt pen. A line grows while the finger moves, and falls when it is lifted. It crosses lines, but nothing else; a tap makes a dot.
/// Points are taken in physics steps: so a line looks the same on a slow device.
/// </summary>
public sealed class DrawingManager : Component
{
    /// <summary>The line that grows.</summary>
    public const int OnDrawLayer = 21;

    /// <summary>Lines and dots.</summary>
    public const int DrawingLayer = 22;

    /// <summary>The pot: a line may cover it.</summary>
    public const int TargetLayer = 23;

    /// <summary>All that is no sheet.</summary>
    public const int EdgeLayer = 24;

    // In units: how far a finger goes before it draws, and from point to point.
    private const float StartDistance = 0.05f;
    private const float verticesDistance = 0.1f;

    // The pen is heard again after so many points.
    private const int PointsASound = 3;

    // The share of its way to the finger that the pen makes in each physics step: that calms a hand that shakes.
    private const float Pull = 0.3f;

    // A stretch counts once for each of these parts of a unit.
    private const int massCenterPrecision = 100;

    // With more points than that a line is a scribble. It becomes solid without its smallest bends, in units, or physics would be slow.
    private const int MostBends = 200;
    private const float SmallestBend = 0.015f;

    private static readonly LayerMask solid = new([.. Enumerable.Range(0, 32).Except([OnDrawLayer, DrawingLayer, TargetLayer])]);

    public required GameObject path;
    public required Surface material;
    public required GameObject dot;

    /// <summary>Shows what can't be drawn.</summary>
    public required Line blockLine;

    private readonly InputHelper input = new();

    // What is to be seen of the line that grows.
    private readonly List<Vector2> shown = [];

    private GameObject? clone;
    private int cloneNumber;
    private Vector2 mousePointer;
    private Vector2 touchDownPosition;

    public float width { get; set; }
    public float massScale { get; set; } = 1;

    /// <summary>The points of the line that grows, or of the last one. Whoever has only pressed has one, too.</summary>
    public List<Vector2> newVerticies { get; } = [];

    /// <summary>A line is being drawn.</summary>
    public bool isBeginDrawOnTouch => clone is not null;

    /// <summary>Whether nothing solid lies between two points.</summary>
    public bool canPassWhenDraw(Vector2 begin, Vector2 end) => Run.Physics.FirstHit(begin, end, solid) is null;

    protected override void OnCreated()
    {
        Run.Physics.Layers[OnDrawLayer, OnDrawLayer] = false;
        input.onTouchDown = TouchDown;
        input.onTouchMove = TouchMove;
        input.onTouchUp = TouchUp;
        input.onBrokenOff = BreakOff;
        setBlockLineVisiable(false);
    }

    protected override void OnDisabled() => setBlockLineVisiable(false);

    protected override void OnPhysicsStep()
    {
        mousePointer = Vector2.Lerp(mousePointer, input.getCurrentMousePosition(), Pull);
        if (isBeginDrawOnTouch)
            drawing();
    }

    protected override void OnFrame()
    {
        input.mouseInput();
        if (isBeginDrawOnTouch)
            ShowLine();
    }

    private void TouchDown(Vector2 position)
    {
        newVerticies.Clear();
        newVerticies.Add(position);
        touchDownPosition = mousePointer = position;
    }

    private void TouchMove(Vector2 position)
    {
        if (!isBeginDrawOnTouch && Vector2.Distance(touchDownPosition, position) > StartDistance)
            prepareDraw();
    }

    private void TouchUp(Vector2 position)
    {
        TouchMove(position); // a quick finger can come and go within a frame
        if (clone is null)
        {
            makeAPoint(position);
            return;
        }

        // The pen is a little behind: the line ends where the finger was lifted all the same.
        mousePointer = position;
        drawing();
        setBlockLineVisiable(false);
        if (newVerticies.Count > 1)
            makeLinePhysics(clone);
        else
        {
            cloneNumber--;
            clone.Destroy();
            makeAPoint(canPassWhenDraw(position, position) ? position : newVerticies[0]);
        }

        clone = null;
    }

    // Half a line would only let the drop fall.
    private void BreakOff()
    {
        setBlockLineVisiable(false);
        clone?.Destroy();
        clone = null;
    }

    private void prepareDraw()
    {
        clone = path.Copy(Object.Parent!, Vector3.Zero);
        clone.Name = $"Drawing{cloneNumber++}";
        clone.Layer = OnDrawLayer;
        Show(clone, shown);
    }

    private void drawing()
    {
        var (last, next) = (newVerticies[^1], mousePointer);
        if (Vector2.Distance(last, next) <= verticesDistance)
            return;

        if (canPassWhenDraw(last, next))
        {
            setBlockLineVisiable(false);
            newVerticies.Add(next);
            if (newVerticies.Count % PointsASound == 2)
                Sound.Pen.Play();
        }
        else if (newVerticies.Count == 1 && !canPassWhenDraw(last, last))
            newVerticies[0] = next; // whoever begins on something solid draws from where he leaves it
        else
            setBlockLine(last, input.getCurrentMousePosition());
    }

    // To be seen, it always reaches to the finger.
    private void ShowLine()
    {
        shown.Clear();
        shown.AddRange(newVerticies);
        foreach (var next in (ReadOnlySpan<Vector2>)[mousePointer, input.getCurrentMousePosition()])
            if (canPassWhenDraw(shown[^1], next))
                shown.Add(next);
    }

    private static void Show(GameObject line, List<Vector2> points)
    {
        foreach (var look in line.FindAll<Line>())
            look.points = points;
    }

    /// <summary>From now on it falls, and carries.</summary>
    private void makeLinePhysics(GameObject line)
    {
        line.Layer = DrawingLayer;
        Show(line, [.. newVerticies]);
        line.Add(new StrokeCollider { outline = Outline(newVerticies.Count > MostBends ? Bends(SmallestBend) : newVerticies), surface = material });
        var body = line.Get<Body>()!;
        body.Mass = (body.Mass + newVerticies.Count) * massScale;
        body.centreOfMass = CentreOfMass();
        body.movedBy = MovedBy.Physics;
    }

    /// <summary>The line without what is nearly straight.</summary>
    private List<Vector2> Bends(float smallest)
    {
        List<Vector2> bends = [newVerticies[0]];
        for (int from = 0, to = 2; to < newVerticies.Count; to++)
            if (!IsStraight(from, to, smallest))
                bends.Add(newVerticies[from = to - 1]);
        bends.Add(newVerticies[^1]);
        return bends.Count > MostBends ? Bends(smallest * 1.5f) : bends;
    }

    private bool IsStraight(int from, int to, float smallestBend)
    {
        var way = newVerticies[to] - newVerticies[from];
        var length = way.Length();
        for (var i = from + 1; i < to; i++)
        {
            var off = newVerticies[i] - newVerticies[from];
            var along = Vector2.Dot(off, way) / length;
            if (MathF.Abs(off.Cross(way)) > smallestBend * length || along < 0 || along > length)
                return false;
        }

        return true;
    }

    /// <summary>All around the line: one side back, the other one there.</summary>
    private List<Vector2> Outline(List<Vector2> line)
    {
        var outline = new Vector2[2 * line.Count];
        for (var i = 0; i < line.Count; i++)
        {
            var next = Math.Min(i + 1, line.Count - 1); // the last point has the direction of the one before it
            var way = line[next - 1] - line[next];
            var angle = MathF.Atan2(way.Y, way.X) + MathF.PI / 2;
            var side = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (width / 2);
            outline[line.Count + i] = line[i] + side;
            outline[line.Count - 1 - i] = line[i] - side;
        }

        return [.. outline];
    }

    private Vector2 CentreOfMass()
    {
        var (sum, count) = (Vector2.Zero, 0);
        for (var i = 0; i + 1 < newVerticies.Count; i++)
        {
            var weight = (int)(Vector2.Distance(newVerticies[i], newVerticies[i + 1]) * massCenterPrecision) + 1;
            sum += (newVerticies[i] + newVerticies[i + 1]) / 2 * weight;
            count += weight;
        }

        return sum / count;
    }

    private void setBlockLine(Vector2 begin, Vector2 end)
    {
        blockLine.points = [begin, end];
        setBlockLineVisiable(true);
    }

    private void setBlockLineVisiable(bool visiable) => blockLine.Object.Shown = visiable;

    // Within something solid there is no room for it.
    private void makeAPoint(Vector2 position)
    {
        if (!canPassWhenDraw(position, position))
            return;

        var body = dot.Copy(Object.Parent!, new Vector3(position, 0)).Get<Body>()!;
        body.Mass *= massScale;
    }
}
