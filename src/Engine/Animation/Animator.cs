namespace Lumenwise.Engine.Animation;

/// <summary>Plays the states of an animation set on its object and on those below it. It pauses while its object is hidden.</summary>
public sealed class Animator : Component, IChecked
{
    /// <summary>What it can play. To change it while it plays, call <see cref="Use"/>.</summary>
    public required AnimationSet animations;

    /// <summary>Goes on while game time stands still.</summary>
    public bool isRealTime;

    /// <summary>Begins anew whenever its object is shown. Otherwise it goes on where it was.</summary>
    public bool restarts;

    public float speed = 1;

    /// <summary>It starts with this state in place of the set's first.</summary>
    public string? startsWith;

    // Events at 0 are still to come then.
    private const double BeforeStart = -1;

    private readonly HashSet<string> fired = [];
    private readonly Dictionary<string, float> parameters = [];
    private bool hasEnded;
    private Limbs? limbs;
    private int rounds;
    private AnimationState? state;
    private double time;
    private int visits; // counts the states, to tell whether a call has led to another one

    /// <summary>Told when a state begins.</summary>
    public event Action<string>? Entered;

    /// <summary>Told once for each state that began: when it is over, or when it gives way to another before that.</summary>
    public event Action<string>? Ended;

    /// <summary>The name of the state that it is in, also when that one is over.</summary>
    public string State => Now.name;

    /// <summary>How long the current state takes from its start to its end, in seconds, at its present speed.</summary>
    public float Length => Now.Length / (speed * Now.speed);

    /// <summary>0 at the start of the current state, 1 at its end. One that loops counts on.</summary>
    public float Progress => Now.Length == 0 ? 1 : rounds + (float)(Math.Max(0, time) / Now.Length);

    private AnimationState Now => state ?? First;

    private AnimationState First => startsWith is null
        ? animations.states[0]
        : animations.Find(startsWith) ?? throw new ContentException($"{Object.Name} has no animation \"{startsWith}\" to start with.");

    /// <summary>Goes over to this state. If it is in it already, nothing changes unless it shall begin anew. An unknown state changes nothing and is logged.</summary>
    /// <param name="blend">Seconds from one to the other. If it isn't given, the state tells it.</param>
    public void Play(string name, bool anew = false, float? blend = null)
    {
        if (animations.Find(name) is not { } next)
            Run.Log.Write($"{Object.Name} has no animation \"{name}\".", LogType.Warning);
        else if (next != state || anew)
            Enter(next, blend ?? next.blend);
    }

    /// <summary>Goes over to this state, for those who call by name.</summary>
    [Callable]
    public void PlayState(string name) => Play(name);

    /// <summary>Begins with another set, in its first state. What the old one did to the object is undone.</summary>
    public void Use(AnimationSet set)
    {
        EndState();
        limbs?.Release();
        (animations, startsWith, state, limbs) = (set, null, null, null);
        Enter(First, 0);
    }

    /// <summary>Sets a number that changes of state depend on.</summary>
    public void Set(string parameter, float value) => parameters[parameter] = value;

    /// <summary>Sets a truth value that changes of state depend on.</summary>
    public void Set(string parameter, bool value) => Set(parameter, value ? 1 : 0);

    /// <summary>True until it has led to another state.</summary>
    [Callable]
    public void Fire(string trigger)
    {
        fired.Add(trigger);
        Set(trigger, true);
    }

    /// <summary>Takes back what was fired, if it has led nowhere yet.</summary>
    public void Unfire(string trigger)
    {
        if (fired.Remove(trigger))
            Set(trigger, false);
    }

    /// <summary>0 for whatever was never set.</summary>
    public float Get(string parameter) => parameters.GetValueOrDefault(parameter);

    public IEnumerable<string> FindMistakes()
    {
        if (startsWith is not null && animations.Find(startsWith) is null)
            yield return $"there is no state \"{startsWith}\" to start with";
        foreach (var happening in animations.states.SelectMany(state => state.events))
            if (!Object.Components.Any(component => happening.with is null ? component.CanCall(happening.call) : component.CanCall(happening.call, happening.with)))
                yield return $"nothing here answers to {happening.call}({happening.with}), which the animation calls";
    }

    internal static void PlayAll(LivingComponents components, Clock clock)
    {
        var all = components.All(typeof(Animator));
        var count = all.Count; // events may bring new ones to life
        for (var i = 0; i < count; i++)
            if (all[i] is Animator { IsRunning: true } animator)
                animator.Play(animator.isRealTime ? clock.RealFrameTime : clock.FrameTime);
    }

    protected override void OnCreated()
    {
        if (state is null)
            Enter(First, 0);
    }

    protected override void OnEnabled()
    {
        if (restarts && HasStarted)
            Enter(First, 0);
    }

    private void Enter(AnimationState next, float blend)
    {
        var visit = ++visits;
        EndState();
        if (visit != visits) // whoever was told has chosen another one
            return;

        (state, time, rounds, hasEnded) = (next, BeforeStart, 0, false);
        limbs ??= new Limbs(Object);
        limbs.Take(next, blend);
        limbs.Pose(0, 0);
        Entered?.Invoke(next.name);
    }

    private void EndState()
    {
        if (state is null || hasEnded)
            return;

        hasEnded = true;
        Ended?.Invoke(state.name);
    }

    private void Play(double seconds)
    {
        var (now, visit, from) = (state!, visits, time);
        if (!hasEnded)
        {
            var to = Math.Max(0, from) + seconds * speed * now.speed;
            var newRounds = now.loops && now.Length > 0 ? (int)((to + Clock.Tolerance) / now.Length) : 0;
            rounds += newRounds;
            time = to - newRounds * now.Length;
            if (time > now.Length - Clock.Tolerance)
                time = now.Length;
            limbs!.Pose((float)time, (float)seconds);
            TellEvents(now, from, newRounds);
            if (visit == visits && !now.loops && time == now.Length)
                EndState();
        }
        else if (limbs!.IsBlending)
            limbs.Pose((float)time, (float)seconds);

        if (visit == visits)
            ChangeIfDue();
    }

    private void TellEvents(AnimationState now, double from, int newRounds)
    {
        if (now.events.Count == 0)
            return;

        var visit = visits;
        for (var round = 0; round <= newRounds; round++)
        {
            var (after, until) = (round == 0 ? from : BeforeStart, round == newRounds ? time : now.Length);
            foreach (var happening in now.events)
            {
                if (happening.at <= after || happening.at > until)
                    continue;

                new MethodCall { call = happening.call, with = happening.with }.Make(Object);
                if (visit != visits)
                    return;
            }
        }
    }

    private void ChangeIfDue()
    {
        if (animations.Find(this, hasEnded || rounds > 0) is not { } change)
            return;

        if (change.when is { } trigger)
            Unfire(trigger);
        Play(change.to, anew: true, change.blend);
    }
}
