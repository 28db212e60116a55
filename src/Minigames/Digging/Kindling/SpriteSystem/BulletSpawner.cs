namespace Corvane.Kindling.SpriteSystem;

/// <summary>Shoots copies of a bullet.</summary>
public class BulletSpawner : BulletSpawnerBase
{
    public enum Mode { TargetPlayer, TargetEnemy, Random, Direction }

    /// <summary>Shots that are left; -1 for no end.</summary>
    public int count = -1;

    public DirectionSettings directionSettings = new();

    /// <summary>Seconds from one shot to the next.</summary>
    public float interval = 1;

    public RandomSpawner.LayerSettings layerSettings = new();
    public Mode mode;

    /// <summary>Where a bullet starts, as it is turned itself.</summary>
    public Vector3 position;

    /// <summary>A number, or two: "6,8" is anything between them.</summary>
    [NumberText] public string speed = "8";

    public TargetEnemySettings targetEnemySettings = new();
    public GameObject? template;

    /// <summary>Seconds to the next shot.</summary>
    public float timer;

    public override void UpdateSpawner()
    {
        if (template is null || count == 0)
            return;

        var left = (float)Run.Clock.FrameTime;
        timer -= left;
        while (timer <= 0)
        {
            var hasShot = OnSpawn() is not null;
            timer = interval;
            if (!hasShot || count < 0 && interval <= 0)
                return;
            if (count > 0 && --count == 0)
                return;

            timer -= left;
            left = MathF.Max(0, left - interval); // a slow frame brings what it has missed, and no more
        }
    }

    protected override void OnCreated() => template?.PutAway();

    /// <summary>None if there is nobody to shoot at, or no bullet left.</summary>
    protected virtual GameObject? OnSpawn()
    {
        var aim = mode switch
        {
            Mode.TargetPlayer => PlayersGroup.GetAny(),
            Mode.TargetEnemy => Targetable.GetClosest(Object, targetEnemySettings.targetRange),
            _ => null,
        };
        var isReady = mode switch
        {
            Mode.Random => true,
            Mode.Direction => !directionSettings.smartSpawn || ObjectCounter.counter > 0,
            _ => aim is not null,
        };
        if (!isReady || AdvancedObjectPooler.GetAvailableObject(template) is not { } bullet)
            return null;

        bullet.Turn = Object.WorldPlace.Turn + (mode == Mode.Direction ? directionSettings.rotation.Z : 0);
        bullet.WorldPosition = new Place(Object.WorldPosition, bullet.Turn, Vector3.One).ToOuter(new Place(position, 0, Vector3.One)).Position;
        layerSettings.OrderInLayer(bullet, template!);
        bullet.Shown = true;
        bullet.Get<BulletBase>()?.FlyOff(AngleOf(bullet, aim), NumberRange.Draw(speed, 0f, Run.Random));
        return bullet;
    }

    private float AngleOf(GameObject bullet, GameObject? aim) => mode switch
    {
        Mode.Random => MathHelper.ToRadians(Run.Random.Next(359)),
        Mode.Direction => MathHelper.ToRadians(bullet.Turn),
        _ => Math2DHelpers.GetAngle(aim, bullet),
    };

    public sealed class DirectionSettings
    {
        /// <summary>In degrees. Only the last number counts in a flat world.</summary>
        public Vector3 rotation;

        /// <summary>Only as long as there is something to hit.</summary>
        public bool smartSpawn;
    }

    public sealed class TargetEnemySettings
    {
        /// <summary>0: however far.</summary>
        public float targetRange;
    }
}
