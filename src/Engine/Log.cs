namespace Lumenwise.Engine;

/// <summary>Numbered as bug reports have them.</summary>
public enum LogType { Error, Assert, Warning, Log, Exception }

/// <summary>What the game tells its makers. A player never sees it.</summary>
public sealed class Log
{
    private const int Kept = 1000;

    private readonly Queue<string> lines = [];

    /// <summary>Told of each line as it comes.</summary>
    public event Action<LogType, string>? Written;

    /// <summary>All that was told is to be forgotten, wherever it was written down.</summary>
    public event Action? Forgotten;

    /// <summary>The last thousand lines, oldest first.</summary>
    public IReadOnlyCollection<string> Lines => lines;

    public void Write(string line, LogType type = LogType.Log)
    {
        if (lines.Count == Kept)
            lines.Dequeue();
        lines.Enqueue(line);
        Written?.Invoke(type, line);
    }

    /// <summary>For a player who wants nothing of himself to stay here.</summary>
    public void Forget()
    {
        lines.Clear();
        Forgotten?.Invoke();
    }
}
