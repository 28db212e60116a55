namespace Lumenwise.Minigames.Cubes.Board;

/// <summary>A stopper: it slides and gives hold, but has no number to share.</summary>
public sealed class Block_Cube : Sliding;
