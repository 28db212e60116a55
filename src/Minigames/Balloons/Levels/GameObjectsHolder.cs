namespace Lumenwise.Minigames.Balloons.Levels;

/// <summary>All levels, and what comes into them while they are played.</summary>
public sealed class GameObjectsHolder : Component
{
    public required LevelMaps gameLevel;
    public required GameObject baloonPopEffect;
    public required GameObject explosionEffect;

    /// <summary>Pushes whatever is near.</summary>
    public required GameObject explosionEffector;

    public required GameObject pin;

    /// <summary>Where somebody has flown away.</summary>
    public required GameObject farewell;

    /// <summary>A level's upper left corner is here.</summary>
    public required GameObject place;

    public static GameObjectsHolder Instance => Run.Current.Newest<GameObjectsHolder>()!;

    public LevelMaps GetCurrentLevel => gameLevel;
    public GameObject BalloonPopEffect => baloonPopEffect;
    public GameObject ExplosionEffect => explosionEffect;
    public GameObject ExplosionEffector => explosionEffector;
    public GameObject Pin => pin;

    /// <summary>Something of the moment, for so many game seconds.</summary>
    public GameObject Put(GameObject template, Vector3 at, double seconds)
    {
        var copy = template.Copy(Object, at);
        Start(End(copy, seconds));
        return copy;
    }

    private static IEnumerator<Wait> End(GameObject copy, double seconds)
    {
        yield return Wait.Seconds(seconds);
        copy.Destroy();
    }
}
