using Lumenwise.Game.MinigameKit.Behaviours;

namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>Rolls along with the ball and looks ahead of it. From a giant it steps back. It stands behind the ball in the scene, or it would always be a frame late.</summary>
public sealed class RunnerView : Component
{
    private const float UsualHeight = 7.2f;
    private const float GiantHeight = 9.8f;

    /// <summary>How far ahead of the ball the middle of the view is, in units. Things come into their places 9 units ahead of it: nobody may see that.</summary>
    private const float UsualAhead = 2.4f;

    private const float GiantAhead = 0.1f;

    /// <summary>The share of the view below the road.</summary>
    private const float Below = 0.17f;

    /// <summary>So much is always free above the ball, in units.</summary>
    private const float FreeAbove = 0.4f;

    /// <summary>How much smaller the shadow is for each unit that the ball is above the road.</summary>
    private const float ShadowShrinks = 0.15f;

    // Game seconds that it is behind.
    private const float StepTime = 0.5f;
    private const float RiseTime = 0.2f;

    // How far a jolt moves the view, in units, and how many game seconds.
    private const float JoltHeight = 0.16f;
    private const double JoltTime = 0.35;

    /// <summary>What is seen of the ball.</summary>
    public required GameObject ball;

    /// <summary>Lies on the road below it.</summary>
    public required GameObject shadow;

    /// <summary>What lies far behind everything: always as large as the view.</summary>
    public required GameObject far;

    /// <summary>How high the road is in the world.</summary>
    public float road;

    private double jolted = double.NegativeInfinity;
    private float step;
    private float stepSpeed;
    private float rise;
    private float riseSpeed;

    private float Height => float.Lerp(UsualHeight, GiantHeight, step);

    /// <summary>There at once.</summary>
    public void Reset()
    {
        (step, stepSpeed, rise, riseSpeed) = (0, 0, 0, 0);
        Look();
    }

    /// <summary>Something heavy has come down.</summary>
    public void Jolt() => jolted = Run.Clock.GameTime;

    protected override void OnCreated()
    {
        Reset();
        Object.Get<Parallaxing>()?.DistanceTravelled = () => ball.WorldPosition.X; // as it is seen, also between two physics steps
    }

    protected override void OnLateFrame()
    {
        var (seconds, place) = (Run.Clock.FrameTime, ball.WorldPlace);
        step = Damping.Follow(step, BaseCharacterController.Instance.GiantState ? 1 : 0, ref stepSpeed, StepTime, seconds);
        var top = road + Height * (1 - Below);
        rise = Damping.Follow(rise, Math.Max(0, place.Position.Y + place.Scale.Y + FreeAbove - top), ref riseSpeed, RiseTime, seconds);
        Look();
    }

    private void Look()
    {
        var since = (float)Math.Min(1, (Run.Clock.GameTime - jolted) / JoltTime);
        var jolt = JoltHeight * (1 - since) * MathF.Sin(since * MathF.Tau * 2);
        Object.Get<Camera>()!.height = Height;
        Object.Position = new Vector3(
            ball.WorldPosition.X + float.Lerp(UsualAhead, GiantAhead, step), road + Height * (0.5f - Below) + rise - jolt, Object.Position.Z);
        far.Scale = new Vector3(Height / UsualHeight);
        shadow.Shown = ball.IsActive;
        shadow.Position = new Vector3(ball.WorldPosition.X, road, 0);
        shadow.Scale = ball.WorldPlace.Scale / (1 + Math.Max(0, ball.WorldPosition.Y - road) * ShadowShrinks);
    }
}
