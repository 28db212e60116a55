namespace Corvane.Kindling.SpriteSystem;

/// <summary>Steers its object towards a player, in one of four ways.</summary>
public sealed class EnemyAI : Component
{
    public enum Mode { Cruiser, HomingMissile, Magnet, Tailer }

    public CruiserSettings cruiserSettings = new();
    public HomingMissileSettings homingMissileSettings = new();
    public MagnetSettings magnetSettings = new();
    public Mode mode = Mode.HomingMissile;
    public TailerSettings tailerSettings = new();

    /// <summary>None for any player.</summary>
    public GameObject? target;

    protected override void OnFrame()
    {
        var passed = (float)Run.Clock.FrameTime;
        if (passed == 0) // who drifts would lose his speed in a pause
            return;

        if (target is not { IsActive: true })
            target = PlayersGroup.GetAny();

        switch (mode)
        {
            case Mode.Cruiser: cruiserSettings.Move(Object, target, passed); break;
            case Mode.HomingMissile: homingMissileSettings.Move(Object, target, passed); break;
            case Mode.Magnet: magnetSettings.Move(Object, target, passed); break;
            case Mode.Tailer: tailerSettings.Move(Object, target, passed); break;
        }
    }

    /// <summary>Drifts, and thinks better of it now and then.</summary>
    public sealed class CruiserSettings
    {
        // Of its speed, from one usual frame to the next: on a slow machine it must not drift farther.
        private const float Kept = 0.99f;
        private const float UsualFrames = 60; // in a second

        public float maxReflex = 3;
        public int maxSpeed = 4;

        /// <summary>Seconds from one push to the next, at least and at most.</summary>
        public float minReflex = 1;

        /// <summary>Of one push. The highest speed itself never comes.</summary>
        public int minSpeed = 2;

        /// <summary>Seconds to the next push.</summary>
        public float timer;

        private Vector3 _speed;

        internal void Move(GameObject enemy, GameObject? target, float passed)
        {
            if (timer > 0)
                timer -= passed;
            else
            {
                timer = minReflex + enemy.Run.Random.NextSingle() * (maxReflex - minReflex);
                _speed += Math2DHelpers.Way(Math2DHelpers.GetAngle(target, enemy, otherwiseRandom: true)) * enemy.Run.Random.Next(minSpeed, Math.Max(minSpeed, maxSpeed));
            }

            enemy.WorldPosition += _speed * passed;
            _speed *= new Vector3(new Vector2(MathF.Pow(Kept, UsualFrames * passed)), 1);
        }
    }

    /// <summary>Always flies where its nose points, and turns it towards the player.</summary>
    public sealed class HomingMissileSettings
    {
        /// <summary>So many seconds it flies straight on.</summary>
        public float intro;

        /// <summary>In degrees a second.</summary>
        public float rotationSpeed = 250;

        public float speed = 8;

        private Vector3 _direction;

        internal void Move(GameObject enemy, GameObject? target, float passed)
        {
            if (intro > 0)
                intro = MathF.Max(0, intro - passed);
            else
            {
                if (target.Exists())
                    _direction = target.WorldPosition - enemy.WorldPosition;
                enemy.Turn = Math2DHelpers.TurnTowards(enemy.Turn, MathHelper.ToDegrees(Math2DHelpers.GetAngle(_direction)), rotationSpeed * passed);
            }

            enemy.WorldPosition += Math2DHelpers.Way(MathHelper.ToRadians(enemy.Turn)) * speed * passed;
        }
    }

    /// <summary>Is drawn to the player when he is near, or pushed away.</summary>
    public sealed class MagnetSettings
    {
        public float friction = 1;

        /// <summary>The two polarities together say whether it comes (1) or flees (-1).</summary>
        public int globalPolarity = 1;

        public float maxSpeed = 160;
        public int polarity = 1;

        /// <summary>From further away nothing pulls.</summary>
        public float range = 5;

        public float speed = 10;

        private Vector3 _speed;

        internal void Move(GameObject enemy, GameObject? target, float passed)
        {
            if (!target.Exists())
                return;

            var way = target.WorldPosition - enemy.WorldPosition;
            var distance = (int)(MathF.Abs(way.X) + MathF.Abs(way.Y));
            if (distance >= 1)
                _speed += Math2DHelpers.Way(Math2DHelpers.GetAngle(way)) * (passed * speed * (int)(range / distance));
            _speed = Vector3.Clamp(_speed, new Vector3(-maxSpeed), new Vector3(maxSpeed));
            enemy.WorldPosition += _speed * (globalPolarity * polarity * passed);
            if (friction != 0)
                _speed /= 1 + passed * friction;
        }
    }

    /// <summary>Comes straight to the player.</summary>
    public sealed class TailerSettings
    {
        public float speed = 1;

        internal void Move(GameObject enemy, GameObject? target, float passed)
        {
            if (target.Exists())
                enemy.WorldPosition = Math2DHelpers.MoveTowards(enemy.WorldPosition, target.WorldPosition, speed * passed);
        }
    }
}
