namespace Lumenwise.Game.MinigameKit;

/// <summary>A stick on the screen, for a thumb: it points from its middle to the finger. The arrow keys are as good.</summary>
public sealed class Stick : Component
{
    public required GameObject knob;

    /// <summary>So far the knob goes, in view points.</summary>
    public float reach = 70;

    private Vector2 pulled;

    /// <summary>Where it points, y up; at most 1 long.</summary>
    public Vector2 Direction => pulled != Vector2.Zero ? pulled : Run.Input.Direction;

    protected override void OnPress(Touch touch) => OnDrag(touch);

    protected override void OnDrag(Touch touch)
    {
        var way = (touch.At - Object.Frame!.InView.Middle) * new Vector2(1, -1) / reach;
        Pull(way.Length() > 1 ? Vector2.Normalize(way) : way);
    }

    protected override void OnRelease(Touch touch) => Pull(Vector2.Zero);
    protected override void OnDisabled() => Pull(Vector2.Zero);

    private void Pull(Vector2 to) => knob.Frame!.At = (pulled = to) * reach;
}
