namespace Lumenwise.Engine;

/// <summary>What the player looks at. Every window shows it whole, with bars at its sides where it has another shape.</summary>
public sealed class Screen
{
    /// <summary>View points in a unit of the world, for a camera of the usual height, and for bodies on a screen canvas.</summary>
    public const float PointsPerUnit = 100;

    /// <summary>The adventure lies; some mini-games stand.</summary>
    public bool IsPortrait
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Turned?.Invoke();
        }
    }

    /// <summary>In view points, however large the window is.</summary>
    public Vector2 Size => IsPortrait ? new Vector2(720, 1280) : new Vector2(1280, 720);

    /// <summary>Told when it now stands or lies.</summary>
    internal event Action? Turned;

    /// <summary>The way back to how it is now.</summary>
    internal Action Remember()
    {
        var isPortrait = IsPortrait;
        return () => IsPortrait = isPortrait;
    }
}
