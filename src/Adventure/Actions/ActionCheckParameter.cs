namespace Lumenwise.Adventure.Actions;

/// <summary>Has one of this list's parameters this value, or more?</summary>
[Title("Check parameter", "List")]
public sealed class ActionCheckParameter : AdventureCheck
{
    public required int parameter;
    public object value = true;
    public bool orMore;

    protected override bool Check() => List.parameters[parameter].Fits(value, orMore);
}
