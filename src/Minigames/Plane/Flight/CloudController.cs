namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

/// <summary>A cloud below the plane. Left far behind it goes, and comes back ahead.</summary>
public sealed class CloudController : Component
{
    /// <summary>It lies aside of its object: or all clouds would come in a row.</summary>
    public required Picture look;

    protected override void OnFrame()
    {
        if (ZaviFliesGameManager.Instance.GameState == GameState.Playing && ZaviFliesGameManager.IsLeftBehind(Object))
            Object.Shown = false;
    }
}
