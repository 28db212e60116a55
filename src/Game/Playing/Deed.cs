namespace Lumenwise.Game.Playing;

/// <summary>Something that a child does. Its course gives back what must come true before it goes on, as a script's command does.</summary>
public sealed record Deed(string Name, IEnumerable<Func<bool>> Course);
