namespace om.driftwing.minigames.inkreachphysics.Obstacles;

public sealed class YellowObstacle : Obstacle
{
    /// <summary>It falls from now on, or swings on its pin.</summary>
    public void Activate()
    {
        var (body, adjustment) = (Object.Get<Body>()!, Adjustment.instance);
        body.Mass *= adjustment.yellowObstacleMass;
        body.turnDrag = adjustment.yellowAngularDrag;
        body.movedBy = MovedBy.Physics;
    }
}
