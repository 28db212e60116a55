using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Interface.Poll;

/// <summary>Asks a child how it was here: a few questions, and a flower for each answer. Then it goes on to the place that the story has chosen.</summary>
public sealed class FeedbackPanel : Component
{
    private const double RestTime = 0.3; // real seconds until a flower has its own size again

    public required Label pollingText;

    /// <summary>The first question is shown as it stands here; the others as they are logged.</summary>
    public required List<string> pollingQuestions;

    public required List<FeedbackData> feedbackData;

    public required List<Button> feedbackbuttons;

    /// <summary>Thanks, when all is answered.</summary>
    public required GameObject confirmPanel;

    public required Label confirmPanelText;
    public required Button confirmButton;

    /// <summary>Goes there. Parameter: the place.</summary>
    public required ActionList sceneLoadActionList;

    private int pollingQuestionsCurrentIndex;

    /// <summary>A flower was touched. Until its answer is taken the others are deaf: nobody answers what he has not heard.</summary>
    internal bool IsAnswered { get; set; }

    /// <summary>Takes the answer to the question that is shown.</summary>
    public void CheckForPollingCompletion(ButtonFeedback currentFeedback)
    {
        IsAnswered = false;
        if (pollingQuestionsCurrentIndex >= feedbackData.Count)
            return;

        Run.Log.Write("Calling In Polling Completion");
        var asked = feedbackData[pollingQuestionsCurrentIndex++];
        Chronicle.Tell($"{Chronicle.Prefix}Feedback", "CurrentFeedback", $"{currentFeedback}", details: $"{asked.pollingType} : {asked.pollingQuestion}");
        if (pollingQuestionsCurrentIndex < feedbackData.Count)
        {
            Ask(feedbackData[pollingQuestionsCurrentIndex].pollingQuestion);
            return;
        }

        confirmPanel.Shown = true;
        confirmButton.isInteractive = true;
        Read(confirmPanelText.text ?? "");
    }

    protected override void OnEnabled()
    {
        (pollingQuestionsCurrentIndex, IsAnswered) = (0, false);
        confirmPanel.Shown = false;
        confirmButton.Clicked += ConfirmButtonClicked;
        foreach (var button in feedbackbuttons)
        {
            button.isInteractive = true;
            button.Object.StopTweens();
            button.Object.TweenScale(1, RestTime).InRealTime();
        }

        Ask(pollingQuestions[0]);
    }

    protected override void OnDisabled()
    {
        confirmButton.Clicked -= ConfirmButtonClicked;
        Run.Newest<TextToSpeechManager>()?.Hush();
    }

    private void ConfirmButtonClicked()
    {
        confirmButton.isInteractive = false;
        ActivityManager.SetFeedbackValue(true);
        Object.Get<Panel>()!.Close();
        sceneLoadActionList.Play([Run.Story.SceneAfterFeedback, ""]);
    }

    private void Ask(string question)
    {
        pollingText.text = question;
        Read(question);
    }

    private void Read(string text)
    {
        Run.Story.TextToRead = text;
        Start(ReadNext(text), anew: true);
    }

    /// <summary>What the flower says comes first.</summary>
    private static IEnumerator<Wait> ReadNext(string text)
    {
        yield return Wait.Until(() => !TextToSpeechManager.Instance.IsReading);
        TextToSpeechManager.Instance.ReadAloud(text);
    }
}

/// <summary>A question, and what it is about.</summary>
public sealed class FeedbackData
{
    public required string pollingQuestion;
    public required string pollingType;
}
