namespace Corvane.SimpleGameUI;

/// <summary>Shows the number of the level.</summary>
public sealed class LevelUI : NumberUI
{
    protected override void OnFrame()
    {
        if (SimpleGameUI.instance is { } shell)
            Show(shell.GetCurrentLevel());
    }
}
