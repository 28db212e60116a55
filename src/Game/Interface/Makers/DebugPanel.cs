namespace Lumenwise.Game.Interface.Makers;

/// <summary>Values over the picture, by name and category, with the game's own errors and warnings. Any code may put one there.</summary>
public sealed class DebugPanel : Component
{
    internal const string Error = "Error";
    internal const string Warning = "Warning";
    internal const string System = "System";
    private const string DefaultLog = "Default Log";

    public bool visible = true;

    /// <summary>It is there, but out of the way.</summary>
    public bool hideOnAwake = true;

    public bool showFPS = true;

    /// <summary>Real seconds from one count of the frames to the next.</summary>
    public double fpsUpdateDelay = 0.2;

    /// <summary>How strong it is while it is out of the way.</summary>
    public float lockAlphaMultiplier = 0.5f;

    /// <summary>The game's own messages are left out.</summary>
    public bool ignoreDefLog;

    public bool ignoreDefLogByDefault;
    public Color bgColor = Colours.Of(0x0080ff80);

    /// <summary>Shows it. Hidden until there is something to show it in.</summary>
    public required DebugPanelViewport viewport;

    private double fpsTime;
    private int fps;

    /// <summary>By name.</summary>
    public Dictionary<string, Field> Parameters { get; } = [];

    /// <summary>By name: whether its values are shown.</summary>
    public Dictionary<string, bool> Categories { get; } = [];

    /// <summary>The one of this run. Whoever asks first has it made.</summary>
    public static DebugPanel main => Run.Current.Newest<DebugPanel>() ?? Run.Current.Root.Find("DebugPanel")!.Get<DebugPanel>()!;

    public static void Log(string name, object? o) => Log(name, "", o);
    public static void Log(string name, string category, object? o) => Log(name, category, "", o);

    public static void Log(string name, string category, string trace, object? o)
    {
        main.Parameters[name] = new Field(name, $"{o}", category, trace);
        main.Categories.TryAdd(category, true);
    }

    public static void Break(string name) => main.Parameters.Remove(name);

    public static void Clear()
    {
        main.Parameters.Clear();
        main.Categories.Clear();
    }

    public static void TurnAll(bool vis)
    {
        foreach (var category in main.Categories.Keys)
            main.Categories[category] = vis;
    }

    /// <summary>Leaves the game's own messages out, or takes them in again.</summary>
    public static void IngorDefLog(bool i)
    {
        main.ignoreDefLog = i;
        if (!i)
            return;

        foreach (var category in (string[])[Error, Warning, DefaultLog])
            main.Categories.Remove(category);
        foreach (var field in main.Parameters.Values.Where(field => IsDeflog(field.Category)).ToList())
            main.Parameters.Remove(field.Name);
    }

    public static bool IsDeflog(string c) => c is Error or Warning;

    protected override void OnCreated()
    {
        IngorDefLog(ignoreDefLogByDefault);
        viewport.Object.Shown = visible;
    }

    protected override void OnEnabled() => Run.Log.Written += Take;
    protected override void OnDisabled() => Run.Log.Written -= Take;

    protected override void OnFrame()
    {
        if (!showFPS || Run.Clock.RealTime < fpsTime + fpsUpdateDelay || Run.Clock.RealFrameTime <= 0)
            return;

        fpsTime = Run.Clock.RealTime;
        fps = (int)Math.Round(1 / Run.Clock.RealFrameTime, MidpointRounding.ToEven);
        Log("FPS", System, fps);
    }

    // The same message again is still one value.
    private void Take(LogType type, string line)
    {
        if (ignoreDefLog || type is LogType.Log or LogType.Assert)
            return;

        var (message, trace) = line.IndexOf('\n') is > 0 and var end ? (line[..end], line[(end + 1)..]) : (line, "");
        Log($"{(trace + message).GetHashCode()}", type == LogType.Warning ? Warning : Error, trace, message);
    }

    public sealed record Field(string Name, string Value, string Category, string Trace);
}
