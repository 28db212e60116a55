namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>Fires in every eightieth frame.</summary>
public sealed class LaserGun : Component
{
    private const int Pause = 80; // frames

    /// <summary>A template.</summary>
    public required GameObject shot;

    /// <summary>Where the shots come out.</summary>
    public required GameObject laserPos;

    public required Animator ani;

    private int ticker;

    protected override void OnFrame()
    {
        if (++ticker < Pause)
            return;

        ticker = 0;
        shot.Copy(Run.Scenes.Current).WorldPosition = laserPos.WorldPosition;
        ani.Fire("shot");
    }
}
