namespace Lumenwise.Game.WorldState;

/// <summary>True so many times out of a hundred.</summary>
[Title("Randomizer")]
public sealed class ActionRandomizer : AdventureCheck
{
    [Parameter(nameof(randomizePercentageParameterID))] public int randomizePercentage;
    public int randomizePercentageParameterID = -1;

    protected override bool Check() => Run.Random.Next(100) < randomizePercentage;
}
