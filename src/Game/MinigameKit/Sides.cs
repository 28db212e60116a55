namespace Lumenwise.Game.MinigameKit;

/// <summary>What lies left and right of an upright game: with it a wide window is filled.</summary>
public sealed class Sides : Component
{
    /// <summary>In a window that lies the game lies, too, as `WhenWide` says. Then only one that is nearly square shows these sides.</summary>
    public bool canLie;

    protected override void OnCreated() => (Run.Screen.IsWide, Run.Screen.CanLie) = (true, canLie);
}
