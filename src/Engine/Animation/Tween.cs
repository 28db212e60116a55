namespace Lumenwise.Engine.Animation;

/// <summary>
/// Changes something little by little. Start one with the functions of <see cref="Tweening"/>, and say in the same line what is special about it:
/// <c>door.TweenPosition(open, 0.5).Eased(Ease.OutBack).Then(Shut)</c>. A deferred step can wait for it.
/// It ends with its target, and goes on while that one is hidden.
/// </summary>
public class Tween
{
    public const int Endless = -1;

    private readonly Func<Vector4> get;
    private readonly Action<Vector4> set;
    private readonly Vector4 given;
    private Vector4 from;
    private Vector4 to;
    private Curve? curve;
    private double delay;
    private Ease ease = Ease.OutQuad;
    private double elapsed;
    private Action? ended;
    private bool hasBegun;
    private bool isBusy;
    private bool isListed;
    private bool isRelative;
    private bool isYoyo;
    private bool knowsWay;
    private int leg;
    private int legs = 1;
    private double length;
    private Action? started;

    /// <summary>Whatever changes is up to four numbers.</summary>
    internal Tween(Run run, object target, double seconds, Vector4 to, Func<Vector4> get, Action<Vector4> set)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(seconds);
        (Run, Target, length, given, this.get, this.set) = (run, target, seconds, to, get, set);
        Enlist();
    }

    /// <summary>All its legs are done, or it was stopped.</summary>
    public bool HasEnded { get; private set; }

    public bool IsPaused { get; set; }
    internal string? Id { get; private set; }

    /// <summary>An object or a component.</summary>
    internal object Target { get; }

    internal bool IsReal { get; private set; }

    /// <summary>A sequence plays it.</summary>
    internal bool IsHeld { get; set; }

    /// <summary>In which it was started. Its time begins with the next.</summary>
    internal long StartFrame { get; private set; }

    internal bool IsTargetGone => Target switch
    {
        GameObject thing => thing.IsDestroyed,
        Component component => component.IsDestroyed,
        _ => false,
    };

    /// <summary>From its start to the end of its last leg, in seconds.</summary>
    internal double WholeLength => legs == Endless ? double.PositiveInfinity : delay + length * legs;

    /// <summary>Called if it is stopped on its way.</summary>
    internal Action? Stopped { get; init; }

    /// <summary>What turns goes round the shorter way.</summary>
    internal bool TurnsShortWay { get; init; }

    protected Run Run { get; }

    /// <summary>Out-quad if nothing else is said: quick at first, then slower.</summary>
    public Tween Eased(Ease ease)
    {
        this.ease = ease;
        return this;
    }

    /// <summary>The curve goes from 0, 0 to 1, 1.</summary>
    public Tween Eased(Curve curve)
    {
        this.curve = curve;
        return this;
    }

    /// <summary>Begins so many seconds later.</summary>
    public Tween After(double seconds)
    {
        delay = seconds;
        return this;
    }

    /// <summary>Goes the same way so many times.</summary>
    public Tween Repeat(int legs = Endless)
    {
        this.legs = legs;
        return this;
    }

    /// <summary>Goes there and back again. Each way is one leg: two of them end where it began.</summary>
    public Tween Yoyo(int legs = Endless)
    {
        isYoyo = true;
        return Repeat(legs);
    }

    /// <summary>What was given is added to what there is.</summary>
    public Tween Relative()
    {
        isRelative = true;
        return this;
    }

    /// <summary>Turns it round: it is put there at once, and comes back to where it now is.</summary>
    public Tween Inward()
    {
        FindWay();
        (from, to) = (to, from);
        set(from);
        return this;
    }

    /// <summary>Goes on while game time stands still.</summary>
    public Tween InRealTime()
    {
        IsReal = true;
        return this;
    }

    /// <summary>All tweens of this name can be stopped by it.</summary>
    public Tween Named(string id)
    {
        Id = id;
        return this;
    }

    /// <summary>Called when its delay is over.</summary>
    public Tween OnStart(Action call)
    {
        started += call;
        return this;
    }

    /// <summary>Called after its last leg, but not if it is stopped before.</summary>
    public Tween Then(Action call)
    {
        ended += call;
        return this;
    }

    /// <summary>Leaves everything as it now is.</summary>
    public void Stop()
    {
        if (HasEnded)
            return;

        HasEnded = true;
        Stopped?.Invoke();
    }

    /// <summary>Is at its end at once. An endless one has none, and goes on.</summary>
    public void Complete()
    {
        if (HasEnded || legs == Endless)
            return;
        if (isBusy) // its own step asks for it: then it ends with the next frame
            elapsed = WholeLength;
        else
            Seek(WholeLength);
    }

    /// <summary>Begins anew from where it first began, even if it had ended.</summary>
    public void Restart()
    {
        Seek(double.NegativeInfinity);
        (HasEnded, IsPaused, elapsed) = (false, false, 0);
        Enlist();
    }

    /// <summary>Goes back to where it first began, and waits there.</summary>
    public void Rewind()
    {
        Restart();
        IsPaused = true;
    }

    internal void Play(double seconds) => Seek(elapsed + seconds);

    /// <summary>Shows it as it is so long after its start. Before that it is as if it had never been.</summary>
    internal void Seek(double time)
    {
        elapsed = time;
        var along = time - delay;
        if (along < -Clock.Tolerance)
        {
            if (hasBegun)
                Put(0);
            hasBegun = HasEnded = false;
            leg = 0;
            return;
        }

        if (!hasBegun)
        {
            hasBegun = true;
            FindWay();
            started?.Invoke();
            if (HasEnded)
                return;
        }

        var isOver = length == 0 || legs != Endless && along >= length * legs - Clock.Tolerance;
        if (isOver && HasEnded)
            return;

        HasEnded = false;
        isBusy = true;
        try
        {
            Put(isOver ? IsWayBack(legs - 1) ? 0 : 1 : Along(along / length));
        }
        finally
        {
            isBusy = false;
        }

        if (!isOver || HasEnded)
            return;

        HasEnded = true;
        ended?.Invoke();
    }

    /// <summary>Tells whether the list can forget it.</summary>
    internal bool TryLeaveList()
    {
        isListed &= !HasEnded && !IsHeld;
        return !isListed;
    }

    /// <summary>Shows it at this share of a leg.</summary>
    protected virtual void Put(float share)
    {
        var way = curve?.At(share) ?? ease.At(share);
        set(way == 1 ? to : Vector4.Lerp(from, to, way));
    }

    protected void Lengthen(double seconds) => length = Math.Max(length, seconds);

    private float Along(double legsDone)
    {
        var now = (int)Math.Max(0, legsDone);
        if (now > leg)
            Turn();
        leg = now;
        var share = (float)Math.Max(0, legsDone - now);
        return IsWayBack(now) ? 1 - share : share;
    }

    // Between two frames it was at the end of a leg: whoever waits there must see it.
    private void Turn()
    {
        Put(IsWayBack(leg) ? 0 : 1);
        if (!isYoyo)
            Put(0);
    }

    private bool IsWayBack(int leg) => isYoyo && leg % 2 == 1;

    private void FindWay()
    {
        if (knowsWay)
            return;

        knowsWay = true;
        from = get();
        to = isRelative ? from + given : given;
        if (TurnsShortWay && !isRelative)
            to.X = from.X + MathF.IEEERemainder(given.X - from.X, 360);
    }

    private void Enlist()
    {
        StartFrame = Run.Clock.Frame;
        if (isListed || IsHeld)
            return;

        isListed = true;
        Run.Tweens.Add(this);
    }
}
