namespace Corvane.Kindling.Framework;

/// <summary>Counts an enemy that stands in the level from the start, until it is gone.</summary>
public sealed class ProgressCounter : Component
{
    private bool IsSpawned => Object.Get<SpawnerBase.ProgressCounter>() is not null;

    protected override void OnCreated() => SpawnerBase.ProgressCounter.Reset();

    protected override void OnEnabled()
    {
        if (IsSpawned)
            return;

        SpawnerBase.ProgressCounter.resetCounter++;
        PlayerData.enemyCount++;
        PlayerData.progress++;
    }

    protected override void OnDisabled()
    {
        if (IsSpawned)
            return;

        SpawnerBase.ProgressCounter.resetCounter--;
        PlayerData.progress--;
    }
}
