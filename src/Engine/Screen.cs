namespace Lumenwise.Engine;

/// <summary>What the player looks at. Every window shows it whole, with bars at its sides where it has another shape and nothing fills them.</summary>
public sealed class Screen
{
    /// <summary>View points in a unit of the world, for a camera of the usual height, and for bodies on a screen canvas.</summary>
    public const float PointsPerUnit = 100;

    private const float Long = 1280;
    private const float Short = 720;
    private const float ShortestLong = 1180; // of a game that stands, and lies in a wide window

    /// <summary>The adventure lies; some mini-games stand.</summary>
    public bool IsPortrait { get; set => Change(ref field, value); }

    /// <summary>While it stands: whether it also takes in the sides of a wide window.</summary>
    public bool IsWide { get; set => Change(ref field, value); }

    /// <summary>While it stands: whether the game has a second layout, for a window that lies.</summary>
    public bool CanLie { get; set => Change(ref field, value); }

    /// <summary>A game that stands shows that second layout now.</summary>
    public bool IsLaidDown => IsPortrait && CanLie && Window.X > Window.Y;

    /// <summary>The window's size in pixels, told by the device. Zero where nobody looks.</summary>
    public Point Window
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            if (IsPortrait && (IsWide || CanLie))
                Reshaped?.Invoke();
        }
    }

    /// <summary>In view points, however large the window is.</summary>
    public Vector2 Size => IsLaidDown ? SizeForWindow : IsPortrait ? new Vector2(IsWide ? WidthForWindow : Short, Long) : new Vector2(Long, Short);

    /// <summary>View points that a camera shows from bottom to top when it sees its whole height. One of a game that stands sees less of the world where that is laid down: all things stay as large.</summary>
    internal float UsualHeight => IsPortrait ? Long : Short;

    // Never wider than a usual screen: more than that nobody has drawn.
    private float WidthForWindow => Window.Y == 0 ? Short : Math.Clamp(Long * Window.X / Window.Y, Short, Long * Long / Short);

    // At least 1180 x 720, and more the way that the window has room.
    private Vector2 SizeForWindow
    {
        get
        {
            var shape = (float)Window.Y / Window.X;
            var width = Math.Clamp(Short / shape, ShortestLong, Long);
            return new Vector2(width, Math.Max(Short, width * shape));
        }
    }

    /// <summary>Told when its size has changed.</summary>
    internal event Action? Reshaped;

    /// <summary>The way back to how it is now.</summary>
    internal Action Remember()
    {
        var (isPortrait, isWide, canLie) = (IsPortrait, IsWide, CanLie);
        return () => (IsPortrait, IsWide, CanLie) = (isPortrait, isWide, canLie);
    }

    private void Change(ref bool trait, bool value)
    {
        if (trait == value)
            return;

        trait = value;
        Reshaped?.Invoke();
    }
}
