/*
 * Celebrates a learned word and then lets the child finish the lesson. Enabling the panel fills in
 * the word, starts Celebrate and, if the lesson still has its attempt, writes the measurements.
 * Celebrate shows and speaks a random line of praise, while PlayWhenSilent waits for that line to
 * end before it adds Dozu's own sound. The button comes a second later and hands control back to
 * the lesson.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.SpellLearning.Pages;

/// <summary>The word is learned, and Dozu puts his seal on it.</summary>
public sealed class SealOfApprovalPanel : Component
{
    private const double TimeToButton = 1;
    private const int NameSize = 24; // of a mark, in percent of it

    public SpellLearningPanels panelType = SpellLearningPanels.SealOfApprovalPanel;
    public required Animator dozuTheSealAnimator;
    public required Label spellText;
    public required Button completeActivityButton;
    public List<WizardsWordsOfEncouragement> sealOfApprovalAudioClips = [];
    public required LessonCaption subtitle;
    public Clip? stamp;
    public Clip? spellLearningCompleteSoundEffect;

    /// <summary>What Dozu adds to his words.</summary>
    public Clip? dozuTheSealSFX;

    private static SpellLearningTemplateUI Lesson => SpellLearningTemplateUI.Instance;

    public void CompleteActivity()
    {
        Run.Sound.Play(spellLearningCompleteSoundEffect);
        Lesson.CompleteActivityAfterReaffirmation();
    }

    /// <summary>Dozu ends what he says first.</summary>
    [Callable]
    public void WaitAndPlayAudio() => Start(PlayWhenSilent());

    protected override void OnEnabled()
    {
        SpellLearningTemplateUI.OnSpellPanelChanged += Leave;
        spellText.text = Lesson.Spell.WordWithName(NameSize);
        completeActivityButton.Withdraw();
        completeActivityButton.Clicked = CompleteActivity;
        Start(Celebrate());
        if (Lesson.Attempt is not null) // else it was measured before the game was closed
            SendMetrics();
    }

    protected override void OnDisabled()
    {
        SpellLearningTemplateUI.OnSpellPanelChanged -= Leave;
        completeActivityButton.Clicked = null;
        subtitle.Text = "";
    }

    /// <summary>
    /// Each change of panel arrives here as a number. Only another panel's number hides this one,
    /// so being chosen again leaves it in view.
    /// </summary>
    private void Leave(int panel)
    {
        if (panel != (int)panelType)
            Object.Shown = false;
    }

    private IEnumerator<Wait> Celebrate()
    {
        Run.Sound.Play(stamp);
        Object.Burst("effect/confetti");
        // The index is used at once for both text and sound, so the list needs at least one entry.
        var index = Run.Random.Next(sealOfApprovalAudioClips.Count);
        Run.Log.Write($"Random Seal Of Approval Index is {index}");
        subtitle.Text = sealOfApprovalAudioClips[index].wizardsWords;
        Lesson.Voice.Say(sealOfApprovalAudioClips[index].audioClip);
        // Must follow Say, which sets the line that IsBusy looks at. Started earlier, the wait
        // could find silence and end before the praise began.
        WaitAndPlayAudio();
        dozuTheSealAnimator.Play(Friends.StateOf(Lesson.Spell.dozuTheSealAnimationName), anew: true);
        yield return Wait.Seconds(TimeToButton);
        completeActivityButton.Offer();
    }

    private IEnumerator<Wait> PlayWhenSilent()
    {
        yield return Wait.Until(() => !Lesson.Voice.IsBusy);
        Run.Sound.Play(dozuTheSealSFX);
    }

    private void SendMetrics()
    {
        var (trained, now) = (Metrics.AbstractWordsTrained, Util.ShortDate(Run.Clock.Now));
        // Times are in milliseconds. At 95 whole seconds with a startTime of 5000, endTime is
        // 95000 and the total 90000, which is written below as 00:01:30.
        trained.endTime = Lesson.WholeSeconds * 1000;
        trained.totalTimeTaken = trained.endTime - trained.startTime;
        trained.spellsCollected = $"{Lesson.Spell.spell}";
        trained.dateAndTimeCollected = $"{now} {TimeSpan.FromMilliseconds(trained.totalTimeTaken):c}";
        // The record is handed over only when its times, word and date are filled in; the
        // Chronicle calls below use its spellsCollected too.
        Metrics.AddToAbstractWordsTrained();

        var hints = Metrics.HintButtonUsage;
        hints.rateOfButtonUsage = Util.RateOfButtonUsage(hints.timesButtonIsClicked, hints.opportunitiesToClickButton);
        hints.dateCollected = now;
        Metrics.AddToButtonUsageList(hints, Metrics.HintButtonUsageList);
        foreach (var category in new[] { MetricsCategories.AbstractWordsTrained, MetricsCategories.HintButtonUsage })
            Chronicle.Tell($"{MetricsActivities.SpellLearning}", trained.spellsCollected, "SealOfApproval", category);
        Metrics.Instance.FindAverageOfTestObjectProperties(Lesson.numberOfTest, skipAverage: false);
    }
}
