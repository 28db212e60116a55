namespace Lumenwise.Engine.Scripts;

/// <summary>Plays the game as a player would, by a text with one command a line. It goes on between the frames of its run.</summary>
public sealed class ScriptPlayer : IDisposable
{
    private const int Patience = 4; // real milliseconds for each frame

    // In seconds. Where a machine is too busy to paint, the game slows down: whatever takes some frames is there when the script looks for it.
    private const double LongestFrame = 0.05;

    private readonly Func<string?, Run> start;
    private readonly IEnumerator<Func<bool>> course;
    private readonly ScriptLine[] lines;
    private readonly string path;
    private string? device;
    private Func<bool>? isOnward;
    private ScriptLine line;
    private double owed;
    private bool wantsNewRun;

    /// <summary>The function starts a run, on the data folder of a device: none for the usual one.</summary>
    public ScriptPlayer(string path, string text, Vocabulary vocabulary, Func<string?, Run> start)
    {
        (this.path, Vocabulary, this.start) = (path, vocabulary, start);
        lines = [.. text.ReplaceLineEndings("\n").Split('\n').Select((line, i) => new ScriptLine(i + 1, line.Trim()))];
        Run = start(null);
        course = Play(0, lines.Length).GetEnumerator();
    }

    /// <summary>For commands that only wait for a frame.</summary>
    public static Func<bool> NextFrame { get; } = () => true;

    public Run Run { get; private set; }

    public bool IsOver { get; private set; }

    /// <summary>Seconds in each frame; none for as many as the game wants.</summary>
    public double? FrameLength { get; set; }

    /// <summary>Told each line that the script prints.</summary>
    public event Action<string>? Printed;

    /// <summary>Told the run that has taken the last one's place.</summary>
    public event Action<Run>? Restarted;

    /// <summary>Told where to save a picture of the next frame. Without a window nobody can.</summary>
    public event Action<string>? Shot;

    internal Dictionary<string, object?> Kept { get; } = [];
    internal Vocabulary Vocabulary { get; }

    /// <summary>The finger that presses, moves and releases.</summary>
    internal int Finger { get; set; }

    /// <summary>Where each finger is or was last, in view points.</summary>
    internal Dictionary<int, Vector2> Fingers { get; } = [];

    /// <summary>Plays all of it without a window, as fast as it can.</summary>
    public void PlayAll()
    {
        while (!IsOver)
        {
            Run.Disk.Finish(); // no player is as fast as a script: it would outrun the disk, and the cloud
            Run.AwaitAnswers(Patience);
            Frame(FrameLength ?? 1 / Run.Clock.FrameRate);
        }
    }

    /// <summary>Plays a frame of the run, with whatever the script does before it.</summary>
    public void Frame(double seconds)
    {
        try
        {
            Act();
            owed += seconds;
            var length = seconds == 0 ? 0 : FrameLength ?? Math.Min(owed, LongestFrame); // a window lets no time pass before its first picture
            if (IsOver || owed < length - Clock.Tolerance)
                return;

            Run.Frame(length);
            owed = 0;
        }
        catch (Exception e)
        {
            IsOver = true;
            throw new ScriptException($"{path}:{line.Number}: {line.Text}: {(e is ScriptException or ContentException ? e.Message : e)}", e);
        }
    }

    /// <summary>Ends the run and starts another one, on this device's data. A command gives this back.</summary>
    public IEnumerable<Func<bool>> StartAnew(string? onDevice)
    {
        device = onDevice;
        wantsNewRun = true;
        yield return NextFrame;
    }

    public IEnumerable<Func<bool>> StartAnew() => StartAnew(device);

    public void Dispose() => Run.Dispose();

    internal void Print(string text) => Printed?.Invoke(text);

    internal void Shoot(string name) => (Shot ?? throw new ScriptException("there is no picture without a window: play this script with --window"))(name);

    /// <summary>Does what the rest of a line says.</summary>
    internal IEnumerable<Func<bool>> Do(Words words)
    {
        var word = words.Take();
        return (Vocabulary.Command(word) ?? throw new ScriptException($"there is no command {word}"))(this, words);
    }

    private void Act()
    {
        Run.Do(() =>
        {
            if (isOnward?.Invoke() == false)
                return;

            IsOver = !course.MoveNext();
            isOnward = course.Current;
        });
        if (!wantsNewRun)
            return;

        wantsNewRun = false;
        Run.Disk.Finish();
        Run.Frame(0); // what was to be saved next is saved: no child is as fast as a script
        Run.Dispose();
        Run = start(device);
        Restarted?.Invoke(Run);
    }

    private IEnumerable<Func<bool>> Play(int first, int end)
    {
        for (var i = first; i < end; i++)
        {
            line = lines[i];
            var words = new Words(line.Text);
            if (words.AreOver)
                continue;

            if (words.TryTake("repeat"))
            {
                var times = words.TakeNumber();
                var last = EndOf(i);
                for (var time = 0; time < times; time++)
                    foreach (var wait in Play(i + 1, last))
                        yield return wait;
                i = last;
                continue;
            }

            foreach (var wait in Do(words))
                yield return wait;
            words.End();
        }
    }

    /// <summary>The line that ends the block which begins here.</summary>
    private int EndOf(int start)
    {
        var depth = 0;
        for (var i = start; i < lines.Length; i++)
        {
            depth += lines[i].Text.Split(' ')[0] switch { "repeat" => 1, "end" => -1, _ => 0 };
            if (depth == 0)
                return i;
        }

        throw new ScriptException("its end is missing");
    }

    private readonly record struct ScriptLine(int Number, string Text);
}
