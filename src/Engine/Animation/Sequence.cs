namespace Lumenwise.Engine.Animation;

/// <summary>Tweens one after the other, or side by side, that are stopped and repeated as one: <c>new Sequence(panel).Append(panel.TweenScale(1, 0.3)).Wait(2).Append(...)</c>.</summary>
public sealed class Sequence : Tween
{
    private readonly List<Part> parts = [];
    private double end;
    private double lastStart;
    private double now;

    /// <summary>It ends with this object.</summary>
    public Sequence(GameObject target) : base(target.Run, target, 0, default, static () => default, static _ => { }) => Eased(Ease.Linear);

    /// <summary>Begins when all before it have ended.</summary>
    public Sequence Append(Tween tween) => Insert(end, tween);

    /// <summary>Begins together with the one before it.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    /// <summary>Nothing more for so many seconds.</summary>
    public Sequence Wait(double seconds)
    {
        lastStart = end += seconds;
        Lengthen(end);
        return this;
    }

    public Sequence Call(Action call)
    {
        var moment = new Tween(Run, Target, 0, default, static () => default, static _ => { });
        moment.Then(call);
        return Append(moment);
    }

    protected override void Put(float share)
    {
        var before = now;
        now = share * end;
        if (now >= before)
            for (var i = 0; i < parts.Count && !HasEnded; i++)
                parts[i].Seek(now - parts[i].Start);
        else
            for (var i = parts.Count - 1; i >= 0; i--)
                parts[i].Seek(now > parts[i].Start ? now - parts[i].Start : double.NegativeInfinity);
    }

    private Sequence Insert(double start, Tween tween)
    {
        if (double.IsInfinity(tween.WholeLength))
            throw new ArgumentException("An endless tween can't be part of a sequence.");

        tween.IsHeld = true;
        parts.Add(new Part(lastStart = start, tween));
        end = Math.Max(end, start + tween.WholeLength);
        Lengthen(end);
        return this;
    }

    private sealed record Part(double Start, Tween Tween)
    {
        public void Seek(double time)
        {
            if (!Tween.IsTargetGone)
                Tween.Seek(time);
        }
    }
}
