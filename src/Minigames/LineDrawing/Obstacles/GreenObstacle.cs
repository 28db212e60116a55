/*
 * Inherits form, look and collider from Obstacle, and adds no Activate to start movement.
 */
namespace om.driftwing.minigames.inkreachphysics.Obstacles;

public sealed class GreenObstacle : Obstacle;
