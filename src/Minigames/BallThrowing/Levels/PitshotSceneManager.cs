namespace Lumenwise.Minigames.BallThrowing.Levels;

/// <summary>Leads from level to level.</summary>
public sealed class PitshotSceneManager() : LevelOrder("CurrentPitshotScene", "Level", 37);
