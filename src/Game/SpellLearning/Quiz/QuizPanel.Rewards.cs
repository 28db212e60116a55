/*
 * Takes a door from its right answer to what follows. CorrectAnswerEntered swaps the door for a
 * done one, shows the answer, has it read and lets the pickups appear; a catch calls
 * EnergyCollected, and the last one leads to GoOn. From there the way goes back to the remaining
 * doors, on to the seal or, after a late answer, to InteractionPanel, and from there
 * EnableButtonsPanel resumes with DelayedAnswerFeedback. HurryToSeal cuts this short.
 */
using Lumenwise.Game.WorldActivities.PowerAndHeat;

namespace Lumenwise.Game.SpellLearning.Quiz;

// A right answer brings energy. After the third one the word is learned.
public sealed partial class QuizPanel
{
    // In game seconds.
    private const double TimeToHop = 0.5;
    private const double TimeToEnjoy = 2;
    private const double TimeToSeal = 0.5;
    private const double TimeToReturn = 1;

    /// <summary>What the knight gains with each.</summary>
    public int energyInPickup = 2;

    public required GameObject correctAnswerPanel;
    public required Image correctAnswerSucessScreen;
    public required GameObject correctAnswerDisplayPanel;
    public required GameObject energyPanel;
    /// <summary>
    /// Used in turn and from the start again when there are more pickups than places. It must not
    /// be empty if a pickup is due, as the index is taken modulo its count.
    /// </summary>
    public List<Vector2> energyButtonSpawnPositions = [];
    public string energyPrefab = "lesson/energy";
    public Clip? energyCollectedSoundEffect;

    /// <summary>
    /// Kept from the moment of the answer, so that it still holds when the panel comes back from
    /// InteractionPanel.
    /// </summary>
    private bool answeredAllOptionsCorrectly;
    /// <summary>
    /// Counts pickups, not energy: one pickup is worth energyInPickup.
    /// </summary>
    private int energyColllected;
    private int spellContentButtonIndex;

    /// <summary>The last door has its right answer: only the seal is still to come.</summary>
    internal bool IsPassed => spellContentButtonIndex >= numberOfButtons;

    /// <summary>Whoever can't wait for the seal gets it at once, with all that he would have gained before.</summary>
    internal void HurryToSeal()
    {
        if (!responseRecieved)
            TakeAnswer(isRight: true);
        // Pays only what was not caught yet: with 3 pickups due and 1 caught, 2 are paid, which is
        // 4 energy at 2 each.
        GainEnergy(Element.energyGainAmount - energyColllected);
        HideQuestion();
        Lesson.CurrentSpellPanel = SpellLearningPanels.SealOfApprovalPanel;
    }

    /// <summary>One was caught. With the last one the way is free.</summary>
    public void EnergyCollected()
    {
        // The count is raised only afterwards, so the first catch sounds with a streak of 0.
        Run.Sound.Play(energyCollectedSoundEffect, streak: energyColllected);
        GainEnergy(1);
        if (++energyColllected >= Element.energyGainAmount)
            GoOn();
    }

    private void GainEnergy(int pickups)
    {
        // Zero or fewer pickups give nothing, and without a player or an energy display the gain
        // is dropped silently.
        if (pickups > 0 && Run.Newest<Player>()?.Object.FindBelow<EnergyDisplay>() is { } display)
            display.EnergyGain(pickups * energyInPickup);
    }

    private void CorrectAnswerEntered()
    {
        var door = currentChamberButton!;
        // ButtonType is the index the door was made with, so the same modulo finds its old place
        // again.
        var place = buttonSpawnPositions[(int)door.ButtonType % buttonSpawnPositions.Count];
        Run.Content.Template(donePrefab)!.Copy(doneDoors, new Vector3(place, 0));
        // The door leaves the list before it is destroyed, or CorrectAnswer would later offer a
        // door that is gone.
        objectButtons.Remove(door);
        door.Object.Destroy();
        HideQuestion();

        correctAnswerPanel.Shown = correctAnswerDisplayPanel.Shown = true;
        Start(Lesson.MediaLoader.LoadSprite(Element.correctResponsesData[correctResponseDataIndex].correctResponseSpriteLoaderInfo, correctAnswerSucessScreen));
        correctAnswerDisplayPanel.Clear();
        var answer = Run.Content.Template(optionPrefab)!.Copy(correctAnswerDisplayPanel, Vector3.Zero).Get<OptionsObjectData>()!;
        (answer.OptionsText, answer.Response) = (SpellLearningTemplateUI.Count(correctAnswerText), ResponseType.Correct);
        answer.CorrectAnswerTween();
        Start(ReadAnswer());

        answeredAllOptionsCorrectly = IsPassed;
        // With no pickups nobody would ever call EnergyCollected, so the way on has to start here.
        if (Element.energyGainAmount > 0)
            Start(InstantiateHearts());
        else
            GoOn();
    }

    /// <summary>The storyteller reads the answer, once Dozu has cheered.</summary>
    private IEnumerator<Wait> ReadAnswer()
    {
        yield return Wait.Until(() => !Lesson.Voice.IsBusy);
        // Without a sentence of its own, the response is read whose index also chose the picture.
        if (Element.SentanceReadOutVo.Length > 0)
            Lesson.Voice.Remark(Element.SentanceReadOutVo);
        else
            Lesson.Voice.ReadOnce(Element.correctResponses[correctResponseDataIndex]);
    }

    private IEnumerator<Wait> InstantiateHearts()
    {
        for (var i = 0; i < Element.energyGainAmount; i++)
        {
            // The wait comes before each pickup: three of them appear after 0.5, 1 and 1.5
            // seconds.
            yield return Wait.Seconds(TimeToHop);
            var place = energyButtonSpawnPositions[i % energyButtonSpawnPositions.Count];
            var pickup = Run.Content.Template(energyPrefab)!.Copy(energyPanel, new Vector3(place, 0)).Get<EnergyButton>()!;
            (pickup.IsTutorial, pickup.Collected) = (Element.energyTutorial, EnergyCollected);
        }
    }

    private void GoOn()
    {
        // Lateness is asked first, even at the last door: the word is explained again, and the
        // seal follows only after that.
        if (tookTooLongToAnswer)
            Start(DelayedAnswer());
        else if (answeredAllOptionsCorrectly)
            Start(DisplaySealOfApproval(TimeToSeal));
        else
            Start(CorrectAnswerFeedback());
    }

    private IEnumerator<Wait> CorrectAnswerFeedback()
    {
        yield return Wait.Seconds(TimeToEnjoy);
        CorrectAnswer();
    }

    /// <summary>Back to the doors that are left.</summary>
    private void CorrectAnswer()
    {
        HideAnswer();
        HideQuestion();
        Rest();
        doors.Shown = true;
        foreach (var door in objectButtons)
            door.objectButton.Offer();
    }

    private IEnumerator<Wait> DisplaySealOfApproval(double wait)
    {
        yield return Wait.Seconds(wait);
        Lesson.CurrentSpellPanel = SpellLearningPanels.SealOfApprovalPanel;
    }

    private IEnumerator<Wait> DelayedAnswer()
    {
        yield return Wait.Seconds(TimeToReturn);
        // Set before the panel changes, so that it is already there when InteractionPanel takes
        // over.
        Lesson.DelayedAnswer = true;
        Lesson.CurrentSpellPanel = SpellLearningPanels.InteractionPanel;
    }

    private void DelayedAnswerFeedback()
    {
        // The late answer was already shown and rewarded before the explanation, so the seal comes
        // without a further wait.
        if (answeredAllOptionsCorrectly)
            Start(DisplaySealOfApproval(0));
        else
            CorrectAnswer();
    }

    private void HideAnswer()
    {
        correctAnswerPanel.Shown = correctAnswerDisplayPanel.Shown = false;
        correctAnswerDisplayPanel.Clear();
        // Takes away pickups that were not caught, too.
        energyPanel.Clear();
    }
}
