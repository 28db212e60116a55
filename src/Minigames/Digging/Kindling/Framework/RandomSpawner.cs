namespace Corvane.Kindling.Framework;

/// <summary>Brings one thing after the other, from just outside the view.</summary>
public class RandomSpawner : SpawnerBase
{
    private const int Endless = -1;

    public enum StartPosition { Left, Right, Top, Bottom, LeftOrRight, TopOrBottom, Random, Fixed }

    public AdditionalSettings additionalSettings = new();

    /// <summary>Seconds from one to the next.</summary>
    public float interval = 1;

    public LayerSettings layerSettings = new();

    /// <summary>How many are still to come. -1: it never ends.</summary>
    public int quantity = 3;

    public StartPosition startPosition = StartPosition.Random;

    /// <summary>Each time one of these.</summary>
    public List<GameObject> template = [];

    /// <summary>Seconds until the first.</summary>
    public float timer;

    /// <summary>The level is done only when all of them are gone.</summary>
    public bool trackProgress;

    protected override void OnCreated()
    {
        if (template.Count == 0)
        {
            Enabled = false;
            return;
        }

        base.OnCreated();
        additionalSettings.Get();
        foreach (var original in template)
            original.PutAway();
        if (trackProgress && quantity > 0)
            Count(quantity);
    }

    protected override void OnFrame() => UpdateSpawner();

    protected virtual GameObject? OnSpawn()
    {
        var original = Run.Random.Pick(template);
        var spawned = AdvancedObjectPooler.GetAvailableObject(original);
        if (trackProgress && quantity == Endless && spawned is not null)
            Count(1);
        if (spawned is null)
        {
            if (trackProgress && quantity != Endless)
                PlayerData.progress--; // or the level would wait for it for ever
            return null;
        }

        if (trackProgress)
            ProgressCounter.Track(spawned);
        SetPosition(spawned);
        layerSettings.OrderInLayer(spawned, original);
        spawned.Shown = true;
        return spawned;
    }

    protected virtual void SetPosition(GameObject obj) => additionalSettings.Place(obj, startPosition, Object.WorldPosition);

    protected virtual void UpdateSpawner()
    {
        if (template.Count == 0)
        {
            Enabled = false;
            return;
        }

        while (timer <= 0 && quantity is > 0 or Endless)
        {
            OnSpawn();
            timer = interval;
            if (quantity == Endless)
                return;

            quantity--;
            if (quantity == 0)
            {
                Enabled = false;
                return;
            }
        }

        timer -= (float)Run.Clock.FrameTime;
    }

    private static void Count(int more)
    {
        PlayerData.enemyCount += more;
        PlayerData.progress += more;
    }

    public sealed class AdditionalSettings
    {
        /// <summary>None for the main one.</summary>
        public Camera? camera;

        /// <summary>What it saw when the spawner came.</summary>
        public Box screenBounds { get; private set; }

        internal void Get()
        {
            camera ??= CameraHelpers.MainCamera;
            if (camera is not null)
                screenBounds = CameraHelpers.OrthographicBounds(camera);
        }

        /// <summary>Puts a thing just outside the view, as the camera now stands; or where the spawner is.</summary>
        internal void Place(GameObject obj, StartPosition startPosition, Vector3 spawner)
        {
            if (startPosition == StartPosition.Fixed)
            {
                obj.WorldPosition = spawner;
                return;
            }

            var random = obj.Run.Random;
            var edge = startPosition switch
            {
                StartPosition.LeftOrRight => StartPosition.Left + random.Next(2),
                StartPosition.TopOrBottom => StartPosition.Top + random.Next(2),
                StartPosition.Random => StartPosition.Left + random.Next(4),
                _ => startPosition,
            };
            var size = SpriteRendererHelpers.GetSize(obj);
            var (outside, inside) = ((screenBounds.Size + size) / 2, (screenBounds.Size - size) / 2);
            var along = 2 * random.NextSingle() - 1;
            var place = edge switch
            {
                StartPosition.Left => new Vector2(-outside.X, along * inside.Y),
                StartPosition.Right => new Vector2(outside.X, along * inside.Y),
                StartPosition.Top => new Vector2(along * inside.X, outside.Y),
                _ => new Vector2(along * inside.X, -outside.Y),
            };
            obj.WorldPosition = new Vector3(place + CameraHelpers.OrthographicBounds(camera).Middle, 0);
        }
    }

    /// <summary>In front of what the spawned things stand.</summary>
    public sealed class LayerSettings
    {
        public enum Mode { Hard, Offset }

        public bool enabled;
        public Mode mode;
        public int value;

        /// <param name="template">What it is a copy of. An offset counts from there: else whoever comes from a pool would rise each time.</param>
        internal void OrderInLayer(GameObject obj, GameObject template)
        {
            if (!enabled)
                return;

            if (obj.Get<Figure>() is { } figure)
                figure.order = value + (mode == Mode.Offset ? template.Get<Figure>()!.order : 0);
            else if (obj.Get<Picture>() is { } picture)
                picture.order = value + (mode == Mode.Offset ? template.Get<Picture>()!.order : 0);
        }
    }
}
