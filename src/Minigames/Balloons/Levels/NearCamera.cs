namespace Lumenwise.Minigames.Balloons.Levels;

/// <summary>Comes as near to a small level as its signs leave room: then its balloons are large, too. The sky comes along.</summary>
public sealed class NearCamera : Component
{
    // In units: what stays free above and below a level, and beside it.
    private const float Above = 2.2f;
    private const float Beside = 2.6f;

    private const float Nearest = 5.6f; // its height

    // The middle of what the signs leave is so much lower than that of the view, as a share of the height.
    private const float Signs = 0.07f;

    // A swing goes two cells to both sides, and hangs from a cloud above it.
    private const char Swing = 'M';
    private const int SwingWay = 2;

    public required GameObject sky;

    /// <summary>The place is where the upper left corner of its map stands.</summary>
    internal void Show(LevelMap level, GameObject place)
    {
        var (left, top, right, bottom) = (int.MaxValue, int.MaxValue, 0, 0);
        for (var y = 0; y < level.map.Count; y++)
            for (var x = 0; x < level.map[y].Length; x++)
                if (level.map[y][x] is not '.' and var letter)
                {
                    var (way, rope) = letter == Swing ? (SwingWay, 1) : (0, 0);
                    (left, top, right, bottom) = (Math.Min(left, x - way), Math.Min(top, y - rope), Math.Max(right, x + 1 + way), Math.Max(bottom, y + 1));
                }

        var (camera, far) = (Object.Get<Camera>()!, Object.Get<Camera>()!.height);
        camera.height = Math.Clamp(Math.Max(bottom - top + Above, (right - left + Beside) * camera.Size.Y / camera.Size.X), Nearest, far);
        var middle = place.WorldPosition + new Vector3(left + right, -(top + bottom), 0) / 2;
        Object.WorldPosition = middle with { Y = middle.Y + Signs * camera.height };
        sky.WorldPosition = Object.WorldPosition;
        sky.Scale *= camera.height / far;
    }
}
