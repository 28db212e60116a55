namespace Lumenwise.Game.MinigameHost;

/// <summary>Fills its canvas, and shows what is on it as large as in a game that lies. Else it would be small where one that stands shows the sides of a wide window.</summary>
public sealed class UsualSize : Component
{
    private const float Short = 720; // view points from edge to edge, the shorter way

    /// <summary>What must be in view from top to bottom while the game stands, in view points. More than in a game that lies makes all of it a little smaller.</summary>
    public float height = Short;

    private Vector2 fitted;

    protected override void OnEnabled() => Fit();

    // A window can change its shape meanwhile. And some panels are there before the sides are.
    protected override void OnLateFrame() => Fit();

    private void Fit()
    {
        var screen = Run.Screen.Size;
        if (screen == fitted)
            return;

        fitted = screen;
        var scale = Run.Screen.IsLaidDown ? 1 : MathF.Min(MathF.Min(screen.X, screen.Y) / Short, screen.Y / height);
        (Object.Frame!.Size, Object.Scale) = (screen / scale, new Vector3(scale));
    }
}
