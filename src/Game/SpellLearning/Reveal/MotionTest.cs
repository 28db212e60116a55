namespace Lumenwise.Game.SpellLearning.Reveal;

/// <summary>What a movement has led to.</summary>
internal enum MotionStep { Nothing, Ready, Counted, Done }

/// <summary>Counts how often the device was moved in one way.</summary>
internal abstract class MotionTest(int needed, double seconds)
{
    // At rest the earth alone pulls; a hand is never quite still.
    protected const float Rest = 1.05f;

    public int Needed => needed;
    public int Count { get; private set; }

    /// <summary>Game seconds that are left.</summary>
    public double Left { get; private set; } = seconds;

    /// <summary>0 to 1: how far this movement is.</summary>
    public virtual float Fill => (float)Count / needed;

    public MotionStep Feel(Vector3 pull, double seconds)
    {
        Left -= seconds;
        var step = Left > 0 ? Move(pull, seconds) : MotionStep.Nothing;
        if (step != MotionStep.Counted)
            return step;

        return ++Count == needed ? MotionStep.Done : step;
    }

    protected abstract MotionStep Move(Vector3 pull, double seconds);
}

/// <summary>Shaken hard, and at rest again.</summary>
internal sealed class ShakeTest(TactileParameters settings) : MotionTest(settings.ShakeTimes, settings.MinShakeInterval)
{
    private bool isShaken;

    protected override MotionStep Move(Vector3 pull, double seconds)
    {
        isShaken |= pull.Length() >= settings.ShakeDetectionThreshold;
        if (!isShaken || pull.Length() > Rest)
            return MotionStep.Nothing;

        isShaken = false;
        return MotionStep.Counted;
    }
}

/// <summary>Tilted like a key in its lock, and back.</summary>
internal sealed class TurnTest(TactileParameters settings) : MotionTest(settings.RotationTime, settings.minGyroTime)
{
    private const float DegreesAtEdge = 50;

    private float fill;
    private bool isTurned;

    public override float Fill => fill;

    protected override MotionStep Move(Vector3 pull, double seconds)
    {
        // The other way it stays empty.
        var angle = Math.Clamp(pull.X, 0, 1) * DegreesAtEdge;
        var way = settings.MaxWheelValue - settings.MinWheelValue;
        fill = way == 0 ? 0 : Math.Clamp((angle - settings.MinWheelValue) / way, 0, 1);
        if (isTurned && fill == 0)
        {
            isTurned = false;
            return MotionStep.Ready;
        }

        if (isTurned || fill < 1)
            return MotionStep.Nothing;

        isTurned = true;
        return MotionStep.Counted;
    }
}

/// <summary>Lifted up and let down: two movements, each in a short time of its own.</summary>
internal sealed class LiftTest(TactileParameters settings) : MotionTest(settings.ThrownTimes, settings.MaxThrowTimer)
{
    private bool hasMoved;
    private bool isUp;
    private double window = settings.ThrowTimer;

    protected override MotionStep Move(Vector3 pull, double seconds)
    {
        hasMoved |= pull.Length() > Math.Max(settings.MoveUpthreshold, Rest);
        window -= seconds;
        if (window > 0)
            return MotionStep.Nothing;

        window = settings.ThrowTimer;
        if (!hasMoved)
            return MotionStep.Nothing;

        hasMoved = false;
        isUp = !isUp;
        return isUp ? MotionStep.Ready : MotionStep.Counted;
    }
}
