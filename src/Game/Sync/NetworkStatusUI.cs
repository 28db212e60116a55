namespace Lumenwise.Game.Sync;

/// <summary>Says that there is no network.</summary>
public sealed class NetworkStatusUI : Component
{
    /// <summary>All is saved, and the game ends: it is sent when it starts again.</summary>
    [Callable]
    public void OnOkButtonClicked() => SaveSystem.SayGoodbye(Run);
}
