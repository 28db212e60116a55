using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.WorldState;

/// <summary>Has the child been asked how it likes it here?</summary>
[Title("Check Feedback Status")]
public sealed class ActionCheckFeedbackStatus : AdventureCheck
{
    protected override bool Check()
    {
        var isDisplayed = ActivityManager.CurrentSceneFeedbackState();
        Run.Log.Write(isDisplayed ? "Feedback has been displayed " : "Feedback has not been displayed. Displaying Feedback");
        return isDisplayed;
    }
}
