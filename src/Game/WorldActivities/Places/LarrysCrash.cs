namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Something falls down when the story says so.</summary>
public sealed class LarrysCrash : Component
{
    public required ActionList turnOnCrash;

    [Callable]
    public void TurnOnCrash() => turnOnCrash.Play();
}
