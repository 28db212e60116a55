namespace Lumenwise.Minigames.Cubes.Levels;

/// <summary>Leads from board to board.</summary>
public sealed class BHSceneManager() : LevelOrder("CurrentBlockhopScene", "Level ", 30);
