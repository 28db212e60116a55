/*
 * On the first frame this copies friction and bounce into five surfaces, and the line's thickness
 * and mass into the DrawingManager. The surfaces are changed in place, not replaced. It happens
 * once: a field that changes afterwards reaches neither them nor the pen.
 */
namespace om.driftwing.minigames.inkreachphysics.Strokes;

/// <summary>How heavy, smooth and springy everything on the sheet is. All levels are made for these values: a change breaks some of them.</summary>
public sealed class Adjustment : Component
{
    public float characterFriction;
    public float characterBounciness;
    public float characterScale = 1;
    public float characterMass = 1;
    public float targetFriction;
    public float targetBounciness;
    public float targetScale = 1;
    public float greenObstacleFriction;
    public float greenObstacleBounciness;
    public float yellowObstacleFriction;
    public float yellowObstacleBounciness;
    public float yellowObstacleMass = 1;
    public float yellowAngularDrag;
    public float lineFriction;
    public float lineBounciness;
    /// <summary>
    /// Half of it goes to each side of the drawn points when DrawingManager builds a line's
    /// outline.
    /// </summary>
    public float lineThickness;
    /// <summary>
    /// A factor, not a mass: a body of 1 with 20 points and 0.5 here gets (1 + 20) * 0.5 = 10.5.
    /// Dots are multiplied by it too.
    /// </summary>
    public float lineMass;

    public required Surface characterPhysicsMaterial2D;
    public required Surface targetPhysicsMaterial2D;
    public required Surface greenObstaclePhysicsMaterial2D;
    public required Surface yellowObstaclePhysicsMaterial2D;
    public required Surface linePhysicsMaterial2D;
    public required DrawingManager drawingManager;

    /// <summary>
    /// Looked up anew at each call, so it needs an Adjustment in the running game.
    /// </summary>
    public static Adjustment instance => Run.Current.Newest<Adjustment>()!;

    protected override void OnFirstFrame() => setConfigure();

    private void setConfigure()
    {
        Set(characterPhysicsMaterial2D, characterFriction, characterBounciness);
        Set(targetPhysicsMaterial2D, targetFriction, targetBounciness);
        Set(greenObstaclePhysicsMaterial2D, greenObstacleFriction, greenObstacleBounciness);
        Set(yellowObstaclePhysicsMaterial2D, yellowObstacleFriction, yellowObstacleBounciness);
        Set(linePhysicsMaterial2D, lineFriction, lineBounciness);
        drawingManager.width = lineThickness;
        drawingManager.massScale = lineMass;

        static void Set(Surface surface, float friction, float bounce) => (surface.friction, surface.bounce) = (friction, bounce);
    }
}
