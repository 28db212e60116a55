namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>What can be said about a thing, by the state that it is in.</summary>
public sealed class RandomDialogueManager : Component
{
    public List<RandomDialogueConditionA> conditionTypeA = [];
    public List<RandomDialogueConditionB> conditionTypeB = [];
    public List<RandomDialogueConditionC> conditionTypeC = [];
    public List<RandomDialogueConditionD> conditionTypeD = [];

    private string? said;

    /// <summary>One of the lines for this thing as it is now, and another one than before if there is one; none if there is nothing to say. Of the four conditions that of the thing's own table counts.</summary>
    public string? Pick(RandomDialogueActivities activity, ConditionTypeA a, ConditionTypeB b, ConditionTypeC c, ConditionTypeD d)
    {
        var lines = Table.FindLast(about => about.activityType == activity)?.Lines(a, b, c, d);
        if (lines is not { Count: > 0 })
            return null;

        var others = lines.FindAll(line => line != said);
        return said = Run.Random.Pick(others.Count > 0 ? others : lines);
    }

    private List<RandomDialogueCondition> Table => [.. conditionTypeA, .. conditionTypeB, .. conditionTypeC, .. conditionTypeD];
}

/// <summary>The lines about one thing.</summary>
public abstract class RandomDialogueCondition
{
    public string activityName = "";
    public required RandomDialogueActivities activityType;

    internal abstract List<string> Lines(ConditionTypeA a, ConditionTypeB b, ConditionTypeC c, ConditionTypeD d);
}

/// <summary>Something that comes and goes.</summary>
public sealed class RandomDialogueConditionA : RandomDialogueCondition
{
    public List<string> introduction = [];
    public List<string> appeared = [];
    public List<string> disappeared = [];

    internal override List<string> Lines(ConditionTypeA a, ConditionTypeB b, ConditionTypeC c, ConditionTypeD d) => a switch
    {
        ConditionTypeA.Introduction => introduction,
        ConditionTypeA.Appeared => appeared,
        _ => disappeared,
    };
}

/// <summary>Something to touch.</summary>
public sealed class RandomDialogueConditionB : RandomDialogueCondition
{
    public List<string> activated = [];

    internal override List<string> Lines(ConditionTypeA a, ConditionTypeB b, ConditionTypeC c, ConditionTypeD d) => activated;
}

/// <summary>Something to finish.</summary>
public sealed class RandomDialogueConditionC : RandomDialogueCondition
{
    public List<string> completed = [];

    internal override List<string> Lines(ConditionTypeA a, ConditionTypeB b, ConditionTypeC c, ConditionTypeD d) => completed;
}

/// <summary>Something that grows.</summary>
public sealed class RandomDialogueConditionD : RandomDialogueCondition
{
    public List<string> activated = [];
    public List<string> raw = [];
    public List<string> ripe = [];
    public List<string> dead = [];

    internal override List<string> Lines(ConditionTypeA a, ConditionTypeB b, ConditionTypeC c, ConditionTypeD d) => d switch
    {
        ConditionTypeD.Ripe => ripe,
        ConditionTypeD.Raw => raw,
        ConditionTypeD.Dead => dead,
        _ => activated,
    };
}
