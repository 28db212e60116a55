namespace Mirewold.CryptPaint.Level;

/// <summary>Sees the whole maze. In a window that lies all signs stand beside it: there it fills the height.</summary>
public sealed class MazeCamera : BaseBehaviour
{
    // Units from bottom to top in a window that stands. What lies around the maze is drawn for that.
    private const float Usual = 16;

    // A stage without its rim, but with the edge of its walls, in units.
    private static readonly Vector2 stage = new(7.3f, 11.3f);

    // View points that a maze between its signs leaves free, on both sides together.
    private static readonly Vector2 free = new(600, 16);

    public required Camera m_Camera;
    public required LevelLoader m_LevelLoader;

    private (Vector2, bool, GameObject?) fitted;

    protected override void OnLateFrame()
    {
        var (screen, isLaidDown, around) = (Run.Screen.Size, Run.Screen.IsLaidDown, m_LevelLoader.Around);
        if (fitted == (screen, isLaidDown, around))
            return;

        fitted = (screen, isLaidDown, around);
        var cell = (screen - free) / stage;
        var seen = isLaidDown ? screen.Y / MathF.Min(cell.X, cell.Y) : Usual;
        m_Camera.height *= seen / m_Camera.WorldBounds.Size.Y;
        around?.Scale = new Vector3(seen / Usual);
    }
}
