namespace Lumenwise.Adventure.World;

/// <summary>Where a character looks. Down is towards whoever plays.</summary>
public enum Facing { Down, Up, Left, Right }
