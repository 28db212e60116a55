namespace Corvane.Kindling.SpriteSystem;

/// <summary>Brings wave after wave from just outside the view, and then all of them again.</summary>
public class SpriteSpawnerBase : SpawnerBase
{
    public enum StartPosition { Left, Right, Top, Bottom, LeftOrRight, TopOrBottom, Random, Fixed }

    public RandomSpawner.AdditionalSettings additionalSettings = new();

    /// <summary>How many have come.</summary>
    public int counter;

    public LoopSettings loopSettings = new();

    /// <summary>The waves, in their order.</summary>
    public List<SpawnerSettings> spawnerSettings = [new()];

    /// <summary>Seconds to what comes next.</summary>
    public float timer;

    // The wave whose delay has begun.
    private int _index = -1;

    private SpawnerSettings? Wave => loopSettings.index >= 0 && loopSettings.index < spawnerSettings.Count ? spawnerSettings[loopSettings.index] : null;

    protected override void OnCreated()
    {
        base.OnCreated();
        additionalSettings.Get();
        foreach (var wave in spawnerSettings)
        {
            wave.Init();
            if (wave is not { template: not null, trackProgress: true })
                continue;

            var all = wave.Size * loopSettings.count;
            PlayerData.enemyCount += all;
            PlayerData.progress += all;
        }
    }

    protected override void OnFrame() => UpdateSpawner();

    protected virtual void UpdateSpawner()
    {
        while (Wave is { template: not null, count: not 0 } wave && loopSettings.count != 0)
        {
            timer -= (float)Run.Clock.FrameTime;
            if (timer > 0)
                return;

            if (_index != loopSettings.index)
                (_index, timer) = (loopSettings.index, wave.delay);
            else if (OnSpawn() is null) // it tries again in the next frame
                return;
            else if (--wave.count > 0)
                timer = wave.interval;
            else if (++loopSettings.index < spawnerSettings.Count)
                return;
            else if (!TryRepeat())
                return;
        }
    }

    /// <summary>None if all copies are in use.</summary>
    protected virtual GameObject? OnSpawn()
    {
        var wave = Wave!;
        if (AdvancedObjectPooler.GetAvailableObject(wave.template) is not { } spawned)
            return null;

        if (wave.trackProgress)
            ProgressCounter.Track(spawned);
        SetPosition(spawned);
        spawned.Shown = true;
        wave.layerSettings.OrderInLayer(spawned, wave.template!);
        counter++;
        return spawned;
    }

    protected virtual void SetPosition(GameObject obj) =>
        additionalSettings.Place(obj, (RandomSpawner.StartPosition)Wave!.startPosition, Object.WorldPosition);

    private bool TryRepeat()
    {
        if (--loopSettings.count <= 0)
        {
            Enabled = false;
            return false;
        }

        (_index, loopSettings.index, timer) = (-1, 0, loopSettings.interval);
        foreach (var wave in spawnerSettings)
            wave.Reset();
        return true;
    }

    public sealed class LoopSettings
    {
        /// <summary>How often all waves still come.</summary>
        public int count = 3;

        /// <summary>The wave that comes now.</summary>
        public int index;

        /// <summary>Seconds before they begin again.</summary>
        public float interval = 1;
    }

    /// <summary>A wave.</summary>
    public sealed class SpawnerSettings
    {
        public int count = 1;

        /// <summary>Seconds before its first one comes.</summary>
        public float delay = 1;

        /// <summary>Seconds from one to the next.</summary>
        public float interval;

        public RandomSpawner.LayerSettings layerSettings = new();

        /// <summary>None for that of the template.</summary>
        public string name = "";

        public StartPosition startPosition = StartPosition.Random;
        public GameObject? template;

        /// <summary>The level is done only when all of them are gone.</summary>
        public bool trackProgress = true;

        private int _count;

        /// <summary>Below 0 it is a single one.</summary>
        internal int Size => count < 0 ? 1 : count;

        internal void Init()
        {
            template?.PutAway();
            _count = count;
            if (name.Length == 0 && template is not null)
                name = template.Name;
        }

        internal void Reset() => count = _count;
    }
}
