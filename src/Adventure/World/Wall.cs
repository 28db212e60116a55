namespace Lumenwise.Adventure.World;

/// <summary>Nobody walks through it while it is enabled.</summary>
public sealed class Wall : Area;
