namespace Lumenwise.Game.MinigameHost;

/// <summary>Fills its canvas, and shows what is on it as large as in a game that lies. Else it would be small where one that stands shows the sides of a wide window.</summary>
public sealed class UsualSize : Component
{
    private const float Short = 720; // view points from edge to edge, the shorter way

    protected override void OnEnabled()
    {
        var (screen, frame) = (Run.Screen.Size, Object.Frame!);
        var scale = MathF.Min(screen.X, screen.Y) / Short;
        (frame.Size, Object.Scale) = (screen / scale, new Vector3(scale));
    }
}
