namespace Lumenwise.Engine.Objects;

/// <summary>A call that an author writes down: { "on": "Well", "call": "TakeBucket", "with": 2 }.</summary>
public sealed class MethodCall
{
    /// <summary>None for the object that makes the call.</summary>
    public GameObject? on;

    /// <summary>A marked method of one or several of its components.</summary>
    public required string call;

    /// <summary>A number, a text or a truth value.</summary>
    public object? with;

    public void Make(GameObject caller)
    {
        var target = on ?? caller;
        if (!(with is null ? target.TryCall(call) : target.TryCall(call, with)))
            throw new ContentException($"{caller.Name}: {target.Name} doesn't answer to {call}({with}).");
    }
}
