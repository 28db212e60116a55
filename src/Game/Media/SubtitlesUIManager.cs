using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Media;

/// <summary>The ear beside what somebody says. The first time the child is shown what it is for.</summary>
public sealed class SubtitlesUIManager : Component
{
    private const string Activity = "Dialogue";

    // In game seconds: until the child can try the ear, how long it has for that, and until a line counts as seen.
    private const double TimeToLook = 3;
    private const double TimeToTry = 5;
    private const double TimeToCount = 0.5;

    public required Button textToSpeechButton;
    public required Button tutorialTextToSpeechButton;
    public required Button upperSkipSpeechButton;
    public required Button lowerSkipSpeechButton;

    /// <summary>Points at the ear that is explained.</summary>
    public required GameObject tutorialArrow;

    /// <summary>Around the ear while it reads.</summary>
    public required GameObject waves;

    /// <summary>The ear is explained, and the child may still try it.</summary>
    public bool IsTeaching { get; private set; }

    public void ToggleSkipButtons(bool state) => upperSkipSpeechButton.isInteractive = lowerSkipSpeechButton.isInteractive = state;

    public void ToggleTutorialObjects(bool state) => tutorialArrow.Shown = tutorialTextToSpeechButton.Object.Shown = state;

    protected override void OnEnabled()
    {
        if (Run.Newest<SubtitlePanel>()?.Current?.GetType() == typeof(SpeechAction))
            (TextToSpeechManager.CurrentState, Run.Story.IsReadingTaught) = (true, false); // such a line can't ask for silence, nor explain the ear
        TextToSpeechManager.OnCompleteTextToSpeech += Rest;
        var isTaught = TextToSpeechManager.CurrentState && Run.Story.IsReadingTaught;
        textToSpeechButton.Object.Shown = TextToSpeechManager.CurrentState && !isTaught;
        ToggleTutorialObjects(isTaught);
        ToggleSkipButtons(!isTaught);
        if (!TextToSpeechManager.CurrentState)
            return;

        textToSpeechButton.Clicked = Read;
        Start(CountWords());
        if (!isTaught)
            return;

        IsTeaching = true;
        tutorialTextToSpeechButton.isInteractive = false;
        tutorialTextToSpeechButton.Clicked = OnTutorialTextToSpeechButtonClicked;
        upperSkipSpeechButton.Clicked = lowerSkipSpeechButton.Clicked = EndTutorial;
        Start(LetTry());
    }

    protected override void OnDisabled()
    {
        TextToSpeechManager.OnCompleteTextToSpeech -= Rest;
        textToSpeechButton.Clicked = tutorialTextToSpeechButton.Clicked = upperSkipSpeechButton.Clicked = lowerSkipSpeechButton.Clicked = null;
        IsTeaching = false;
        Rest();
    }

    private void OnTutorialTextToSpeechButtonClicked()
    {
        ToggleSkipButtons(true);
        ToggleTutorialObjects(false);
        textToSpeechButton.Object.Shown = true;
        IsTeaching = false;
        Read();
    }

    private void EndTutorial() => Run.Story.IsReadingTaught = false;

    private void Read()
    {
        if (Run.Newest<SubtitlePanel>()?.Current is { } line)
            Run.Story.TextToRead = line.text;
        waves.Shown = true;
        Metrics.CheckAndAddActivityNameForTextToSpeechButtonUsage(Activity);
        TextToSpeechManager.Instance.ConvertTextToSpeech();
    }

    private void Rest() => waves.Shown = false;

    private IEnumerator<Wait> LetTry()
    {
        yield return Wait.Seconds(TimeToLook);
        tutorialTextToSpeechButton.isInteractive = true;
        yield return Wait.Seconds(TimeToTry);
        IsTeaching = false;
    }

    private IEnumerator<Wait> CountWords()
    {
        yield return Wait.Seconds(TimeToCount);
        Metrics.CountWords(Run.Newest<SubtitlePanel>()?.Current?.text ?? "", Activity);
        // What nobody says has an ear of its own, which counts itself.
        if (!TextToSpeechManager.CurrentState || !textToSpeechButton.Object.Parent!.IsActive)
            yield break;

        Metrics.CountEar();
    }
}
