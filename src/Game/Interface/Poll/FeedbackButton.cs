using Lumenwise.Game.Media;

namespace Lumenwise.Game.Interface.Poll;

/// <summary>How it was. Logged by these names.</summary>
public enum ButtonFeedback { ExtremelyDissatisfied, Dissatisfied, Neutral, Satisfied, ExtremelySatisfied }

/// <summary>A flower that answers: it says so, grows, and its panel takes the answer.</summary>
public sealed class FeedbackButton : Component
{
    private const float Grown = 1.2f;
    private const double GrowTime = 0.17; // real seconds

    public required ButtonFeedback buttonFeedback;

    /// <summary>What it says.</summary>
    public required string word;

    private FeedbackPanel panel = null!;

    protected override void OnCreated()
    {
        panel = Object.Parent.Above<FeedbackPanel>()!;
        Object.Get<Button>()!.Clicked += Answer;
    }

    private void Answer()
    {
        if (panel.IsAnswered)
            return;

        panel.IsAnswered = true;
        TextToSpeechManager.Instance.ReadAloud(word);
        Object.StopTweens();
        Object.Scale = Vector3.One;
        Object.TweenScale(Grown, GrowTime).Yoyo(2).InRealTime().Then(() => panel.CheckForPollingCompletion(buttonFeedback));
    }
}
