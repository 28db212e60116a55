namespace Lumenwise.Game.Saves;

/// <summary>Says that there is no network.</summary>
public sealed class NetworkStatusUI : Component
{
    /// <summary>Ends the game: what it has kept is sent when it starts again.</summary>
    [Callable]
    public void OnOkButtonClicked() => Run.End();
}
