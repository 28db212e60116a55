namespace om.driftwing.minigames.inkreachphysics.Strokes;

/// <summary>Counts the ink. It never runs out: it only costs stars. Stands behind the DrawingManager, to count what that one has drawn in this frame.</summary>
public sealed class InkController : Component
{
    public required DrawingManager drawingManager;

    private readonly InputHelper inputHelper = new();
    private int lastonTouchMoveInkUsed;

    /// <summary>Of all finished lines.</summary>
    public int usedInk { get; private set; }

    /// <summary>With which the last star is still won by everybody.</summary>
    public int limitInk { get; set; } = 100;

    /// <summary>Told while a line grows, with that line's ink.</summary>
    public Action<int>? onInkUsing { get; set; }

    public float Fraction => InkHelper.Fraction(usedInk, limitInk);

    private bool CanDraw => drawingManager is { Object.IsActive: true, Enabled: true };

    protected override void OnCreated()
    {
        inputHelper.onTouchMove = _ => Count();
        inputHelper.onTouchUp = _ =>
        {
            if (!CanDraw)
                return;
            if (drawingManager.newVerticies.Count > 1)
                Count();
            usedInk = lastonTouchMoveInkUsed;
        };
        inputHelper.onBrokenOff = () => onInkUsing?.Invoke(lastonTouchMoveInkUsed = usedInk);
    }

    protected override void OnFrame() => inputHelper.mouseInput();

    private void Count()
    {
        if (!CanDraw)
            return;

        lastonTouchMoveInkUsed = usedInk + InkHelper.drawingManagerLineToInk(drawingManager.newVerticies.Count);
        onInkUsing?.Invoke(lastonTouchMoveInkUsed);
    }
}
