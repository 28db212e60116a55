namespace Lumenwise.Engine;

/// <summary>What the player looks at. Every window shows it whole, with bars at its sides where it has another shape and nothing fills them.</summary>
public sealed class Screen
{
    /// <summary>View points in a unit of the world, for a camera of the usual height, and for bodies on a screen canvas.</summary>
    public const float PointsPerUnit = 100;

    private const float Long = 1280;
    private const float Short = 720;

    /// <summary>The adventure lies; some mini-games stand.</summary>
    public bool IsPortrait
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Reshaped?.Invoke();
        }
    }

    /// <summary>While it stands: whether it also takes in the sides of a wide window.</summary>
    public bool IsWide
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Reshaped?.Invoke();
        }
    }

    /// <summary>The window's size in pixels, told by the device. Zero where nobody looks.</summary>
    public Point Window
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            if (IsPortrait && IsWide)
                Reshaped?.Invoke();
        }
    }

    /// <summary>In view points, however large the window is.</summary>
    public Vector2 Size => IsPortrait ? new Vector2(IsWide ? WidthForWindow : Short, Long) : new Vector2(Long, Short);

    // Never wider than a usual screen: more than that nobody has drawn.
    private float WidthForWindow => Window.Y == 0 ? Short : Math.Clamp(Long * Window.X / Window.Y, Short, Long * Long / Short);

    /// <summary>Told when its size has changed.</summary>
    internal event Action? Reshaped;

    /// <summary>The way back to how it is now.</summary>
    internal Action Remember()
    {
        var (isPortrait, isWide) = (IsPortrait, IsWide);
        return () => (IsPortrait, IsWide) = (isPortrait, isWide);
    }
}
