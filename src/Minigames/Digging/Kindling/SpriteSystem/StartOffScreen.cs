/*
 * Moves its object to one edge of the view whenever it is enabled, by replacing a single
 * coordinate, so its place along that edge stays as it was.
 */
namespace Corvane.Kindling.SpriteSystem;

/// <summary>Begins just outside the view, each time it is shown.</summary>
public sealed class StartOffScreen : Component
{
    public enum StartPosition { Left, Right, Top, Bottom }

    public ScreenSettings additionalSettings = new();
    public StartPosition startPosition;

    protected override void OnEnabled()
    {
        additionalSettings.Get(Object);
        // Half of both sizes together: a view 20 wide and a size of 2 give 11 or -11.
        var (at, outside) = (Object.WorldPosition, (additionalSettings.screenBounds.Size + additionalSettings.size) / 2);
        Object.WorldPosition = startPosition switch
        {
            StartPosition.Left => at with { X = -outside.X },
            StartPosition.Right => at with { X = outside.X },
            StartPosition.Top => at with { Y = outside.Y },
            _ => at with { Y = -outside.Y },
        };
    }
}
