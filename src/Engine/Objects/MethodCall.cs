namespace Lumenwise.Engine.Objects;

/// <summary>A call that an author writes down: { "on": "Well", "call": "TakeBucket", "with": 2 }.</summary>
public sealed class MethodCall
{
    /// <summary>None for the object that makes the call.</summary>
    public GameObject? on;

    /// <summary>A marked method of one or several of its components.</summary>
    [MethodName(nameof(on), nameof(with), IsOwnByDefault = true)] public required string call;

    /// <summary>A number, a text or a truth value. None hands on what the caller has to tell, if the method wants it.</summary>
    public object? with;

    public void Make(GameObject caller, object? news = null)
    {
        var target = on ?? caller;
        var isAnswered = (with ?? news) is { } argument && target.TryCall(call, argument) || with is null && target.TryCall(call);
        if (!isAnswered)
            throw new ContentException($"{caller.Name}: {target.Name} doesn't answer to {call}({with ?? news}).");
    }
}
