namespace Lumenwise.Minigames.BallThrowing.Course;

/// <summary>Lets a picture that repeats run on: it moves by one repeat, and begins anew.</summary>
public sealed class UVscrolling : Component
{
    // Repeats a second.
    public float scrollX = 0.5f;
    public float scrollY = 0.5f;

    /// <summary>How large a repeat is.</summary>
    public Vector2 repeat = Vector2.One;

    private Vector3 start;

    protected override void OnCreated() => start = Object.Position;

    protected override void OnFrame()
    {
        var time = Run.Clock.GameTime;
        Object.Position = start + new Vector3((float)(time * scrollX % 1) * repeat.X, (float)(time * scrollY % 1) * repeat.Y, 0);
    }
}
