namespace Lumenwise.Game.MinigameKit;

/// <summary>The ways on from a panel that comes from a template: the scene says where they lead. One that leads nowhere isn't there.</summary>
public sealed class Ways : Component
{
    public Button? nextButton;
    public Button? againButton;
    public Button? levelsButton;

    /// <summary>There also without a way: some games switch it themselves.</summary>
    public Button? soundButton;

    /// <summary>On with the game, or to the next level.</summary>
    public List<MethodCall> next = [];

    /// <summary>The same level from its start.</summary>
    public List<MethodCall> again = [];

    /// <summary>To where levels are chosen.</summary>
    public List<MethodCall> levels = [];

    /// <summary>On and off.</summary>
    public List<MethodCall> sound = [];

    protected override void OnCreated()
    {
        Lead(nextButton, next);
        Lead(againButton, again);
        Lead(levelsButton, levels);
        soundButton?.run.AddRange(sound);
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
