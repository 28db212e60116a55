namespace om.driftwing.minigames.inkreachphysics.Screens;

/// <summary>Keeps a picture of each solved sheet: a file that is whole or not there.</summary>
public sealed class ScreenShotCapture : Component
{
    private static readonly PerVisit<Dictionary<int, Pixels?>> pictures = new(() => []);

    private const int LeastHeight = 1280; // of the sheet before it is made smaller

    /// <summary>The picture has so many times fewer points across than the sheet.</summary>
    public int zipRate = 4;

    public required Camera camera;

    /// <summary>The picture of a solved level; none if there is none, or no whole one.</summary>
    public static Pixels? PictureOf(int level)
    {
        if (!pictures.Value.TryGetValue(level, out var picture))
            pictures.Value[level] = picture = Png.TryRead(PathOf(level));
        return picture;
    }

    /// <summary>Takes the picture of the level that is on the sheet now.</summary>
    public void screenShotAni() => Start(Take(GameController.instance.currentLevelIndex));

    private static string PathOf(int level) => Path.Combine(Run.Current.DataFolder, "screenshot", $"Level_{level}.png");

    private IEnumerator<Wait> Take(int level)
    {
        var height = Math.Max(LeastHeight, Run.Screen.Window.Y); // a large window shows more of it in the list, too
        camera.Into = new Pixels(height * 9 / 16, height);
        camera.Object.Shown = true;
        yield return Wait.Frame;
        yield return Wait.Frame;
        camera.Object.Shown = false;

        var picture = Shrink(camera.Into);
        pictures.Value[level] = picture;
        if (Run.DataFolder.Length == 0)
            yield break;

        var writing = Run.Disk.Write(PathOf(level), file => Png.Write(picture, file));
        yield return Wait.Until(() => writing.IsCompleted);
        if (writing.IsFaulted)
            Run.Log.Write($"The picture of level {level} could not be kept: {writing.Exception.InnerException!.Message}", LogType.Warning);
    }

    /// <summary>Each point is the mean of those that it stands for: thin lines stay whole.</summary>
    private Pixels Shrink(Pixels from)
    {
        var small = new Pixels(from.Width / zipRate, from.Height / zipRate);
        Parallel.For(0, small.Height, y =>
        {
            for (var x = 0; x < small.Width; x++)
            {
                var sum = Vector4.Zero;
                for (var row = 0; row < zipRate; row++)
                    foreach (var colour in from.Colours.AsSpan((y * zipRate + row) * from.Width + x * zipRate, zipRate))
                        sum += colour.ToVector4();
                small.Colours[y * small.Width + x] = new Color(sum / (zipRate * zipRate));
            }
        });
        return small;
    }
}
