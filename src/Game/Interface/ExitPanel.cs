namespace Lumenwise.Game.Interface;

/// <summary>The last question before the game ends.</summary>
public sealed class ExitPanel : Component
{
    /// <summary>All is saved; then the program ends.</summary>
    [Callable]
    public void OnExitButtonClicked() => SaveSystem.SayGoodbye(Run);
}
