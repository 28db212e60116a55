namespace Lumenwise.Engine.Animation;

/// <summary>How a movement gathers speed (In), loses it (Out), or both.</summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,

    /// <summary>Swings back before it starts, or goes too far and comes back.</summary>
    InBack, OutBack, InOutBack,

    /// <summary>Like something on a spring.</summary>
    InElastic, OutElastic, InOutElastic,

    /// <summary>Like a ball on the ground.</summary>
    InBounce, OutBounce, InOutBounce,
}

public static class Eases
{
    private const float Overshoot = 1.70158f;
    private const float SpringSwing = 0.3f;

    /// <summary>How far the movement is when this share of its time has passed. It begins at 0 and ends at 1, in between it may leave them.</summary>
    public static float At(this Ease ease, float time)
    {
        if (ease == Ease.Linear || time is <= 0 or >= 1)
            return Math.Clamp(time, 0, 1);

        var (kind, way) = Math.DivRem((int)ease - 1, 3);
        return way switch
        {
            0 => In(kind, time),
            1 => 1 - In(kind, 1 - time),
            _ when time < 0.5f => In(kind, time * 2) / 2,
            _ => 1 - In(kind, 2 - time * 2) / 2,
        };
    }

    // The kinds in the order of the list above.
    private static float In(int kind, float time) => kind switch
    {
        0 => 1 - MathF.Cos(time * MathF.PI / 2),
        < 5 => MathF.Pow(time, kind + 1),
        5 => MathF.Pow(2, 10 * (time - 1)),
        6 => 1 - MathF.Sqrt(1 - time * time),
        7 => time * time * ((Overshoot + 1) * time - Overshoot),
        8 => -MathF.Pow(2, 10 * (time - 1)) * MathF.Sin((time - 1 - SpringSwing / 4) * MathF.Tau / SpringSwing),
        _ => 1 - Bounce(1 - time),
    };

    // Four arcs of a ball, each lower and shorter than the one before.
    private static float Bounce(float time)
    {
        const float Fall = 7.5625f;
        return time switch
        {
            < 1 / 2.75f => Fall * time * time,
            < 2 / 2.75f => Fall * Square(time - 1.5f / 2.75f) + 0.75f,
            < 2.5f / 2.75f => Fall * Square(time - 2.25f / 2.75f) + 0.9375f,
            _ => Fall * Square(time - 2.625f / 2.75f) + 0.984375f,
        };
    }

    private static float Square(float number) => number * number;
}
