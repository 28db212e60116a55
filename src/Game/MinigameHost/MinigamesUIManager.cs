using Lumenwise.Game.Journal;

namespace Lumenwise.Game.MinigameHost;

/// <summary>Stands in every scene of a mini-game: it puts the game's physics in force, and asks whether the player wants to leave.</summary>
public sealed class MinigamesUIManager : Component
{
    private static readonly PerVisit<Action<bool>?> asked = new();

    public Games game;

    public required GameObject exitPanel;
    public required Button yesButton;
    public required Button noButton;

    /// <summary>All buttons that open the panel.</summary>
    public List<Button> returnButton = [];

    private string activityID = "";

    /// <summary>Told true when the player is asked, and false when he has answered.</summary>
    public static ref Action<bool>? Asked => ref asked.Value;

    [Callable]
    public void DisplayExitPanel()
    {
        exitPanel.Shown = true;
        Asked?.Invoke(true);
        Run.Clock.Hold(this);
        Run.Log.Write("Return btn pressed");
    }

    [Callable]
    public void HideExitPanel()
    {
        Run.Clock.LetGo(this);
        Asked?.Invoke(false);
        exitPanel.Shown = false;
        Run.Log.Write("No btn pressed");
    }

    [Callable]
    public void OnClickYesButton()
    {
        HideExitPanel();
        Tell(EventMinigameStates.End);
        MinigamesManager.Instance.ReturnToMainGame(game);
    }

    protected override void OnCreated() => MinigamesManager.Instance.SetPhysics(game);

    protected override void OnEnabled()
    {
        activityID = MinigamesManager.MinigameVariationName;
        if (activityID == "")
            activityID = $"{MinigamesManager.Minigame}";
        yesButton.Clicked += OnClickYesButton;
        noButton.Clicked += HideExitPanel;
        foreach (var button in returnButton)
            button.Clicked += DisplayExitPanel;
        Tell(EventMinigameStates.Start);
    }

    protected override void OnDisabled()
    {
        Run.Clock.LetGo(this);
        yesButton.Clicked = noButton.Clicked = null;
        foreach (var button in returnButton)
            button.Clicked = null;
    }

    private void Tell(EventMinigameStates state) =>
        Chronicle.Tell("Minigame", activityID, $"{state}", "none", "none", EventTypes.Activity);
}
