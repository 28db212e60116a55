namespace Lumenwise.Engine.Scripts;

/// <summary>A player script can't go on: something isn't as it expects, or it can't be understood. Once it leaves the player, its message begins with file and line.</summary>
public sealed class ScriptException(string message, Exception? cause = null) : Exception(message, cause);
