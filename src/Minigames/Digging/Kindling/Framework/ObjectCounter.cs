namespace Corvane.Kindling.Framework;

/// <summary>As long as its object is there, the level isn't done.</summary>
public sealed class ObjectCounter : Component
{
    private static readonly PerVisit<int> counterNow = new();

    public static ref int counter => ref counterNow.Value;

    protected override void OnEnabled() => counter++;

    protected override void OnDisabled() => counter--;
}
