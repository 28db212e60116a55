namespace Lumenwise.Engine.Drawing;

/// <summary>A layer of a scene that goes only part of the main camera's way, as far things do, or more of it, as near ones do.</summary>
public sealed class Parallax : Component
{
    /// <summary>0 stays with the camera, 1 with the world.</summary>
    public float speed = 1;

    private float shift;

    /// <summary>Puts it where this camera sees it, when it has gone so far from the left edge of the scene.</summary>
    internal void Follow(float way)
    {
        var next = way * (1 - speed);
        if (next == shift)
            return;

        Object.Position += new Vector3(next - shift, 0, 0);
        shift = next;
    }
}
