/*
 * Selects an obstacle's outline, look and collider; None gives an empty outline, which
 * FindMistakes reports.
 */
namespace om.driftwing.minigames.inkreachphysics.Obstacles;

public enum ObstacleShape { None, Square, Circle, Polygon, Custom }
