namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>The shed in the garden. Its key changes what a tap does.</summary>
public sealed class GardenaMinorShed : Component
{
    [Callable]
    public void UnlockShed()
    {
        Run.Log.Write("Unlock shed.");
        var hotspot = Object.Get<Hotspot>()!;
        (hotspot.use[0].enabled, hotspot.use[1].enabled) = (false, true);
    }
}
