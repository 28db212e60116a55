namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>Makes a copy again and again, where it stands itself.</summary>
public sealed class Spawner : Component
{
    public GameObject? template;

    /// <summary>Game seconds from one to the next.</summary>
    public float cycleTime = 1;

    private float nextSpawnTime;

    protected override void OnFirstFrame() => nextSpawnTime = cycleTime;

    protected override void OnFrame()
    {
        nextSpawnTime -= (float)Run.Clock.FrameTime;
        if (nextSpawnTime >= 0)
            return;

        nextSpawnTime = cycleTime;
        if (template?.Copy(Run.Scenes.Current) is not { } copy)
            return;

        var place = Object.WorldPlace;
        (copy.WorldPosition, copy.Turn) = (place.Position, place.Turn);
    }
}
