namespace Mirewold.CryptPaint.Level;

/// <summary>Holds the camera: it sees the whole maze, as near as the signs over the game allow.</summary>
public sealed class MazeCamera : BaseBehaviour
{
    // In cells: a stage without its rim, but with the edge of its walls.
    private static readonly Vector2 upright = new(7.3f, 11.3f);
    private static readonly Vector2 onItsSide = new(11.3f, 7.3f);

    // View points that the maze leaves free.
    private const float AtTheSides = 16;
    private const float ForSigns = 376;
    private const float ForSignsLaidDown = 112;

    // There all signs are above, and the middle of the maze is so far below that of the view.
    private const float LowerLaidDown = 54;

    public required Camera m_Camera;
    public required LevelLoader m_LevelLoader;

    private (Vector2, bool) fitted;

    protected override void OnLateFrame()
    {
        var (screen, isLaidDown, isOnItsSide) = (Run.Screen.Size, Run.Screen.IsLaidDown, m_LevelLoader.IsOnItsSide);
        m_LevelLoader.Around?.Shown = isLaidDown || !isOnItsSide;
        if (fitted == (screen, isOnItsSide))
            return;

        fitted = (screen, isOnItsSide);
        var cell = (screen - new Vector2(AtTheSides, isLaidDown ? ForSignsLaidDown : ForSigns)) / (isOnItsSide ? onItsSide : upright);
        m_Camera.height *= m_Camera.Points / MathF.Min(cell.X, cell.Y);
        Object.Position = new Vector3(0, isLaidDown ? LowerLaidDown / m_Camera.Points : 0, 0);
    }
}
