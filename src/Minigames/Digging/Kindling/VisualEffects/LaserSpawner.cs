using Corvane.Kindling.SpriteSystem;

namespace Corvane.Kindling.VisualEffects;

/// <summary>A weapon that never misses. It likes tough ones.</summary>
public sealed class LaserSpawner : BulletSpawnerBase
{
    public AudioProperties audioProperties = new();

    /// <summary>Who shoots; none for its own object.</summary>
    public CollisionData? collisionData;

    public int damage = 5;
    public int orderInLayer = 5;

    /// <summary>0: however far.</summary>
    public float range;

    public float size = 1;
    public GameObject? template;
    public Timer timer = new();

    /// <summary>Seconds from the shot to the hit.</summary>
    public float ttl = 0.25f;

    public override void UpdateSpawner() => Laser.Fire(template, orderInLayer, timer, collisionData, range, ttl, size, damage, audioProperties);

    protected override void OnCreated()
    {
        template?.PutAway();
        collisionData ??= Object.Get<CollisionData>();
    }
}
