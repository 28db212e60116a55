namespace Brightfold.Lumenwise.Minigames.ZaviFlies;

// Who comes into the sky: missiles from its corners, coins, shields and clouds ahead of the plane.
public sealed partial class ZaviFliesGameManager
{
    private const float Ahead = 15;
    private const double ItemPause = 1.5;
    private const double CloudPause = 1;

    public int maxActiveMissile = 5;
    public int maxActiveCoins = 5;
    public int maxActiveShields = 5;
    public int maxActiveClouds = 5;

    /// <summary>The chance of a coin in each round.</summary>
    public float coinFrequency = 0.6f;

    /// <summary>The chance of a shield where no coin comes.</summary>
    public float shieldFrequency = 0.2f;

    public float minSpamMissileDelay = 0.5f;
    public float maxSpamMissileDelay = 2;

    /// <summary>After so many seconds another kind of missile comes, too.</summary>
    public int timeToAddMissiles = 30;

    public required GameObject missileExplosionPrefab;

    /// <summary>For two missiles that have burst on each other.</summary>
    public required GameObject meetingPrefab;

    public required GameObject coinPrefab;
    public required GameObject shieldPrefab;
    public List<GameObject> missiles = [];

    /// <summary>They are there from the start.</summary>
    public List<GameObject> firstClouds = [];

    /// <summary>They come in turn.</summary>
    public List<GameObject> cloudPrefabs = [];

    /// <summary>Keeps all others that come and go.</summary>
    public required Pool pool;

    private readonly List<GameObject> listClouds = [];
    private int cloudIndex;

    /// <summary>What lies so far from the plane is left behind for good.</summary>
    public static bool IsLeftBehind(GameObject thing) =>
        Vector3.DistanceSquared(thing.WorldPosition, PlayerController.Instance.Object.WorldPosition) is var distance && distance >= OutOfReach * OutOfReach;

    private const float OutOfReach = 20;

    public void PlayMissileExplosion(float x, float y) => pool.Take(missileExplosionPrefab, new Vector3(x, y, 0)).Get<ParticleController>()!.StartExposion();

    /// <summary>Two missiles have met there: that was the pilot's doing.</summary>
    public void CelebrateMeeting(Vector3 at)
    {
        if (GameState != GameState.Playing)
            return;

        pool.Take(meetingPrefab, at).Get<ParticleController>()!.StartExposion();
        PlayerController.Instance.Rejoice();
    }

    /// <summary>A missile of this kind, there; none if there is no such kind.</summary>
    public GameObject? GetMisile(int difficultyIndex, Vector2 at) =>
        missiles.Find(missile => missile.Get<MissileController>()!.difficultyIndex == difficultyIndex) is { } kind ? pool.Take(kind, new Vector3(at, 0)) : null;

    /// <summary>A hidden cloud.</summary>
    public GameObject GetCloud() => listClouds.FindFree() ?? listClouds.Keep(cloudPrefabs[cloudIndex++ % cloudPrefabs.Count].Copy(pool.Object));

    public int GetActiveCloudsNumber() => listClouds.Count(static cloud => cloud.Shown);

    /// <summary>Just outside the four corners of the view: there missiles come in.</summary>
    public List<Vector2> ListPosition()
    {
        const float beyond = 0.1f;
        var view = Run.Stage.MainCamera!.WorldBounds;
        var (low, high) = (view.Min - view.Size * beyond, view.Max + view.Size * beyond);
        return [low, new Vector2(low.X, high.Y), new Vector2(high.X, low.Y), high];
    }

    private void StartLoops()
    {
        // Those of a flight that goes on may still wait.
        foreach (var loop in (string[])[nameof(SendMissiles), nameof(SendItems), nameof(SendClouds), nameof(CountSeconds)])
            Stop(loop);
        Start(SendMissiles());
        Start(SendItems());
        Start(SendClouds());
        Start(CountSeconds());
    }

    private IEnumerator<Wait> SendMissiles()
    {
        while (GameState == GameState.Playing)
        {
            yield return Wait.Seconds(minSpamMissileDelay + Run.Random.NextSingle() * (maxSpamMissileDelay - minSpamMissileDelay));
            if (pool.Object.FindAll<MissileController>().Count >= maxActiveMissile)
                continue;

            var kinds = Math.Min(missiles.Count, ServicesManager.Instance.ScoreManager.Score / timeToAddMissiles + 1);
            GetMisile(Run.Random.Next(kinds), ListPosition()[Run.Random.Next(4)]);
            Run.Log.Write("Enemy Created!");
            Sounds.painSoundChange();
        }
    }

    private IEnumerator<Wait> SendItems()
    {
        while (GameState == GameState.Playing)
        {
            var items = pool.Object.FindAll<ItemController>();
            if (Run.Random.NextSingle() <= coinFrequency)
                Send(coinPrefab, ItemType.Coin, maxActiveCoins);
            else if (Run.Random.NextSingle() <= shieldFrequency)
                Send(shieldPrefab, ItemType.Shield, maxActiveShields);
            yield return Wait.Seconds(ItemPause);

            void Send(GameObject item, ItemType type, int most)
            {
                if (items.Count(other => other.itemType == type) < most)
                    pool.Take(item, AheadOfPlane());
            }
        }
    }

    private IEnumerator<Wait> SendClouds()
    {
        while (GameState == GameState.Playing)
        {
            if (GetActiveCloudsNumber() < maxActiveClouds)
            {
                var cloud = GetCloud();
                cloud.Position = AheadOfPlane();
                cloud.Shown = !listClouds.Exists(other => other.Shown && Looks(other).Meets(Looks(cloud))); // whoever turns round comes by where others are
            }

            yield return Wait.Seconds(CloudPause);
        }
    }

    private IEnumerator<Wait> CountSeconds()
    {
        while (GameState == GameState.Playing)
        {
            yield return Wait.Seconds(1);
            ServicesManager.Instance.ScoreManager.AddScore(1);
        }
    }

    private static Box Looks(GameObject cloud) => cloud.Get<CloudController>()!.look.WorldBounds;

    private static Vector3 AheadOfPlane()
    {
        const float none = 0.00001f;
        var plane = PlayerController.Instance;
        var way = plane.FlyingDirection;
        return plane.Object.WorldPosition with { Z = 0 } + (way.Length() <= none ? Vector3.Zero : new Vector3(Vector2.Normalize(way) * Ahead, 0));
    }
}
