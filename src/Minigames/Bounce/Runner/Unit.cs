namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>What stands in a cell of the course: a template's name, or nothing.</summary>
public readonly record struct Unit(string id);
