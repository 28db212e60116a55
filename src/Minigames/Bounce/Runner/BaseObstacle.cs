namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Stands on the course until the ball is well past it. A giant ball breaks it.</summary>
public class BaseObstacle : Component
{
    /// <summary>In units behind the ball.</summary>
    public float recycleOffset = 10;

    /// <summary>Free for another place.</summary>
    public virtual void Pool() => Object.Shown = false;

    protected override void OnFrame()
    {
        if (BaseCharacterController.distanceTraveled > Object.Position.X + recycleOffset)
            Pool();
    }

    protected override void OnContactBegin(Contact contact)
    {
        if (!Object.Shown || contact.Other.Object.Tag != TagConstans.PLAYER || Object.Position.Y <= 1 || !BaseCharacterController.Instance.GiantState)
            return;

        Run.Log.Write($"+++++{Object.Name}");
        GiantDestroy();
    }

    private void GiantDestroy()
    {
        Pool();
        GameSceneController.Instance.DestroyObstacleParticle(Object.WorldPosition + Vector3.Up);
        GameSceneController.Instance.PlayDestroyBlock();
    }
}
