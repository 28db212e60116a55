namespace Lumenwise.Engine.Animation;

/// <summary>What a kind of thing can do: its states, and what leads from one to another. One set serves many objects, each as far as it has the parts.</summary>
[Folder("animations")]
public sealed class AnimationSet : Asset, IChecked
{
    /// <summary>It starts in the first one.</summary>
    public required List<AnimationState> states;

    /// <summary>The first that applies counts.</summary>
    public List<AnimationChange> changes = [];

    /// <summary>What this set lacks is taken from that one.</summary>
    public AnimationSet? like;

    public IEnumerable<string> FindMistakes()
    {
        if (states.Count == 0)
            yield return "a set needs a state";
        foreach (var twice in states.GroupBy(state => state.name).Where(named => named.Count() > 1))
            yield return $"there are several states \"{twice.Key}\"";
        foreach (var name in changes.SelectMany(change => new[] { change.from, change.to }))
            if (name is not null && Find(name) is null)
                yield return $"there is no state \"{name}\" to change from or to";
    }

    internal AnimationState? Find(string name)
    {
        foreach (var state in states)
            if (state.name == name)
                return state;

        return like?.Find(name);
    }

    /// <summary>The first change that applies to an animator as it now is.</summary>
    internal AnimationChange? Find(Animator animator, bool isOnceRound)
    {
        foreach (var change in changes)
            if (change.Applies(animator, isOnceRound))
                return change;

        return like?.Find(animator, isOnceRound);
    }
}

/// <summary>Something that it does for a while, or again and again.</summary>
public sealed class AnimationState
{
    public required string name;

    /// <summary>If it isn't given, the state ends with its last key or event.</summary>
    public float seconds;

    public bool loops;
    public float speed = 1;

    /// <summary>How many seconds it takes to get there from whatever was before.</summary>
    public float blend;

    public List<AnimationTrack> tracks = [];
    public List<AnimationEvent> events = [];

    private float? length;

    /// <summary>In seconds, at speed 1.</summary>
    internal float Length => length ??= seconds > 0 ? seconds : FindEnd();

    private float FindEnd()
    {
        var end = 0f;
        foreach (var track in tracks)
            end = Math.Max(end, track.End);
        foreach (var happening in events)
            end = Math.Max(end, happening.at);
        return end;
    }
}

/// <summary>At this moment of a state a marked method of its object is called.</summary>
public sealed class AnimationEvent
{
    /// <summary>In seconds from the state's start.</summary>
    public float at;

    public required string call;

    /// <summary>A number, a text or a truth value.</summary>
    public object? with;
}

/// <summary>When one state gives way to another. With no condition: when it is over, or once round.</summary>
public sealed class AnimationChange
{
    /// <summary>Any state if it isn't given.</summary>
    public string? from;

    public required string to;

    /// <summary>A parameter that must be true, fired or not 0; or the one to compare.</summary>
    public string? when;

    /// <summary>A parameter that must be false or 0.</summary>
    public string? unless;

    public float? above;
    public float? below;
    public float? equals;

    /// <summary>Seconds from one to the other. If it isn't given, the new state tells it.</summary>
    public float? blend;

    internal bool Applies(Animator animator, bool isOnceRound)
    {
        if (from is null ? to == animator.State : from != animator.State)
            return false;
        if (unless is not null && animator.Get(unless) != 0)
            return false;
        if (when is null)
            return unless is not null || isOnceRound;

        var value = animator.Get(when);
        return above is null && below is null && equals is null
            ? value != 0
            : !(value <= above) && !(value >= below) && (equals is null || value == equals);
    }
}
