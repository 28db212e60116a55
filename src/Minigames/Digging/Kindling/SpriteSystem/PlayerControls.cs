using Microsoft.Xna.Framework.Input;

namespace Corvane.Kindling.SpriteSystem;

/// <summary>Lets a player steer its object, in one of five ways.</summary>
public sealed class PlayerControls : Component
{
    public enum Mode { Swipe, ZigZag, WASD, Mouse, Rocket }

    public AdditionalSettings additionalSettings = new();
    public Mode mode;
    public MouseSettings mouseSettings = new();
    public RocketSettings rocketSettings = new();

    /// <summary>Times that of the way in which it is steered.</summary>
    public float speed = 1;

    public SwipeSettings swipeSettings = new();
    public WASDSettings wasdSettings = new();
    public ZigZagSettings zigZagSettings = new();

    private float Passed => (float)Run.Clock.FrameTime;

    protected override void OnCreated()
    {
        additionalSettings.Get(Object);
        if (mode == Mode.Swipe && Object.IsActive && !PlayersGroup.selectedPlayer.Exists())
            PlayersGroup.selectedPlayer = Object;
    }

    protected override void OnFrame()
    {
        switch (mode)
        {
            case Mode.Swipe: swipeSettings.Move(this); break;
            case Mode.ZigZag: zigZagSettings.Move(this); break;
            case Mode.WASD: wasdSettings.Move(this); break;
            case Mode.Mouse: mouseSettings.Move(this); break;
            case Mode.Rocket: rocketSettings.Move(this); break;
        }
    }

    private static float Axis(string name) => name switch
    {
        "Horizontal" => Run.Current.Input.Direction.X,
        "Vertical" => Run.Current.Input.Direction.Y,
        _ => throw new ContentException($"There is no input axis \"{name}\"."),
    };

    // Less of it the longer it lasts.
    private static void Brake(ref Vector3 velocity, float friction, float passed) => velocity /= 1 + passed * friction;

    /// <summary>A finger that goes over the screen pushes it.</summary>
    public sealed class SwipeSettings
    {
        // Of this length a push counts in full: on a slow machine it must not carry farther.
        private const float UsualFrame = 1 / 60f;

        public bool boundaries = true;
        public float friction = 0.95f;
        public bool horizontal = true;

        /// <summary>Its nose goes first.</summary>
        public bool rotation = true;

        /// <summary>In degrees a second.</summary>
        public float rotationSpeed = 250;

        public float speed = 250;
        public Vector3 velocity;
        public bool vertical = true;

        private Touch? _finger;
        private Vector2? _previous;

        internal void Move(PlayerControls controls)
        {
            Push(controls);
            var (craft, passed) = (controls.Object, controls.Passed);
            if (rotation && velocity != Vector3.Zero)
                craft.Turn = Math2DHelpers.TurnTowards(craft.Turn, MathHelper.ToDegrees(Math2DHelpers.GetAngle(velocity)), rotationSpeed * passed);
            velocity *= new Vector3(horizontal ? 1 : 0, vertical ? 1 : 0, 1);
            craft.WorldPosition += velocity * passed;
            if (boundaries)
                velocity *= controls.additionalSettings.Hold(craft);
            Brake(ref velocity, friction, passed);
        }

        private void Push(PlayerControls controls)
        {
            var (input, craft) = (controls.Run.Input, controls.Object);
            var pointer = CameraHelpers.GetMousePosition();
            if (input.IsHeld && PlayersGroup.selectedPlayer == craft)
            {
                if (input.Leader != _finger)
                    (_finger, _previous) = (input.Leader, null);
                velocity += new Vector3(pointer - (_previous ?? pointer), 0) * (controls.Passed > 0 ? speed * controls.speed * UsualFrame : 0);
                _previous = pointer;
                return;
            }

            _previous = null;
            var (at, size) = (craft.WorldPosition, controls.additionalSettings.size);
            if (input.IsPressed && Math2DHelpers.PointInsideRect(pointer.X, pointer.Y, at.X, at.Y, size.X, size.Y, 0.5f, 0.5f))
                PlayersGroup.selectedPlayer = craft;
        }
    }

    /// <summary>Always flies on, and in circles. While something is held it flies straight, then turns the other way.</summary>
    public sealed class ZigZagSettings
    {
        public Keys controlKey;

        /// <summary>In degrees a second.</summary>
        public float rotationSpeed = 100;

        public float speed = 1;

        // 1 is left, -1 is right.
        private int _direction = 1;
        private int _previousDirection;

        internal void Move(PlayerControls controls)
        {
            var (input, craft) = (controls.Run.Input, controls.Object);
            if (_previousDirection == 0)
                _previousDirection = _direction;
            if (input.IsPressed || input.IsKeyPressed(controlKey))
                _direction = 0;
            else if (input.IsReleased || input.IsKeyReleased(controlKey))
                _direction = _previousDirection = -(_direction == 0 ? _previousDirection : _direction);

            craft.Turn += rotationSpeed * _direction * controls.Passed;
            craft.WorldPosition += Math2DHelpers.Way(MathHelper.ToRadians(craft.Turn)) * (speed * controls.speed * controls.Passed);
        }
    }

    /// <summary>Goes where the keys point.</summary>
    public sealed class WASDSettings
    {
        public bool boundaries = true;
        public string horizontal = "Horizontal";
        public float speed = 8;
        public string vertical = "Vertical";

        internal void Move(PlayerControls controls)
        {
            controls.Object.WorldPosition += new Vector3(Axis(horizontal), Axis(vertical), 0) * (speed * controls.speed * controls.Passed);
            if (boundaries)
                controls.additionalSettings.Hold(controls.Object);
        }
    }

    /// <summary>Goes to the pointer.</summary>
    public sealed class MouseSettings
    {
        public bool horizontal = true;

        /// <summary>Only while its button is held.</summary>
        public bool requireMouseButton;

        public float speed = 1;
        public bool vertical = true;

        internal void Move(PlayerControls controls)
        {
            if (requireMouseButton && !controls.Run.Input.IsHeld)
                return;

            var (at, pointer) = (controls.Object.WorldPosition, CameraHelpers.GetMousePosition());
            Vector3 goal = new(horizontal ? pointer.X : at.X, vertical ? pointer.Y : at.Y, at.Z);
            controls.Object.WorldPosition = Math2DHelpers.MoveTowards(at, goal, speed * controls.speed * controls.Passed);
        }
    }

    /// <summary>The keys turn it, and give it a push where its nose points.</summary>
    public sealed class RocketSettings
    {
        public float friction = 0.95f;
        public string horizontal = "Horizontal";

        /// <summary>In degrees a second.</summary>
        public float rotationSpeed = 250;

        public float speed = 1;
        public Vector3 velocity;
        public string vertical = "Vertical";

        internal void Move(PlayerControls controls)
        {
            var (craft, passed) = (controls.Object, controls.Passed);
            craft.Turn -= rotationSpeed * Axis(horizontal) * passed;
            velocity += Math2DHelpers.Way(MathHelper.ToRadians(craft.Turn)) * (Axis(vertical) * speed * controls.speed * passed);
            craft.WorldPosition += velocity * passed;
            Brake(ref velocity, friction, passed);
        }
    }

    /// <summary>Where it may go, and how large it is. What isn't given is found out.</summary>
    public sealed class AdditionalSettings
    {
        /// <summary>Half of the width and height around the middle of the world. 0 for what the camera sees.</summary>
        public Vector2 bounds;

        public Vector2 size;
        public Picture? spriteRenderer;

        internal void Get(GameObject obj)
        {
            if (bounds == Vector2.Zero && CameraHelpers.MainCamera is { } camera)
                bounds = camera.WorldBounds.Size / 2;
            spriteRenderer ??= obj.Get<Picture>();
            if (spriteRenderer is not null && size == Vector2.Zero)
                size = spriteRenderer.WorldBounds.Size;
        }

        /// <summary>Keeps it inside. Gives 0 for each direction in which it had to, otherwise 1.</summary>
        internal Vector3 Hold(GameObject craft)
        {
            if (bounds == Vector2.Zero)
                return Vector3.One;

            var (at, most) = (craft.WorldPosition, Vector2.Max(Vector2.Zero, bounds - size / 2));
            Vector3 inside = new(Math.Clamp(at.X, -most.X, most.X), Math.Clamp(at.Y, -most.Y, most.Y), at.Z);
            craft.WorldPosition = inside;
            return new Vector3(inside.X == at.X ? 1 : 0, inside.Y == at.Y ? 1 : 0, 1);
        }
    }
}
