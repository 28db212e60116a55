namespace om.driftwing.minigames.inkreachphysics.Obstacles;

public enum ObstacleType
{
    /// <summary>Stays where it is.</summary>
    Green,

    /// <summary>Begins to move with the first line.</summary>
    Yellow,
}
