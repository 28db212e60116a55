namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>Before the child may answer, the wheel turns: it has to follow the lamps, not their places.</summary>
public sealed class SpinnerLock : SpinAndChaseLock
{
    /// <summary>In game seconds.</summary>
    public float spinTime;

    /// <summary>In degrees a second.</summary>
    public float speed;

    /// <summary>Turns with the lamps. The light on it lies still.</summary>
    public required GameObject wheel;

    private bool canSpin;
    private double spinStarTime;

    protected override void StartQuiz() => (canSpin, spinStarTime) = (true, Run.Clock.GameTime);

    protected override void Reset()
    {
        (canSpin, spinStarTime) = (false, 0);
        base.Reset();
    }

    protected override void OnFrame()
    {
        if (!canSpin)
            return;

        if (Run.Clock.GameTime - spinStarTime >= spinTime)
        {
            canSpin = false;
            base.StartQuiz();
            return;
        }

        Turn(wheel.Turn + speed * (float)Run.Clock.FrameTime);
    }

    protected override void OnEnabled()
    {
        canSpin = false;
        base.OnEnabled();
        Turn(0);
    }

    // The lamps travel, but stay upright.
    private void Turn(float degrees)
    {
        wheel.Turn = bar.Turn = degrees;
        foreach (var lamp in Lamps)
            lamp.Object.Turn = -degrees;
    }
}
