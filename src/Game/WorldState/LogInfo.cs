namespace Lumenwise.Game.WorldState;

/// <summary>A line of the log, for the mail that reports a fault.</summary>
public sealed record LogInfo(LogType logType, string log, string stackTrace);
