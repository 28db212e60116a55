namespace Lumenwise.Game.MinigameKit;

/// <summary>The ways on from a panel that comes from a template: the scene says where they lead. One that leads nowhere isn't there.</summary>
public sealed class Ways : Component
{
    public Button? nextButton;
    public Button? againButton;
    public Button? levelsButton;

    /// <summary>On with the game, or to the next level.</summary>
    public List<MethodCall> next = [];

    /// <summary>The same level from its start.</summary>
    public List<MethodCall> again = [];

    /// <summary>To where levels are chosen.</summary>
    public List<MethodCall> levels = [];

    protected override void OnCreated()
    {
        Lead(nextButton, next);
        Lead(againButton, again);
        Lead(levelsButton, levels);
    }

    private static void Lead(Button? button, List<MethodCall> way)
    {
        if (button is null)
            return;

        button.run.AddRange(way);
        if (way.Count == 0)
            button.Object.Shown = false;
    }
}
