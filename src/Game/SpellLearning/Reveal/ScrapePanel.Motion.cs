/*
 * Decides how the word comes free and guides the child through the movements. ChooseReveal picks
 * rubbing, movements or showing the word at once. For movements, BeginMovements hands its
 * callbacks to shakeDetection, and unlockMode then moves ComboInit from step to step until Free
 * reveals the word. RubInstead leaves this path for rubbing, at the start or midway.
 */
namespace Lumenwise.Game.SpellLearning.Reveal;

// Which way the word is uncovered. Where the device feels nothing, it is rubbed.
public sealed partial class ScrapePanel
{
    // In game seconds.
    private const double TimeToGreet = 2;
    private const double TimeToSeeSteps = 2.2;

    public required ShakeDetection shakeDetection;

    /// <summary>Said when a movement was not enough.</summary>
    public List<IntroductionDetails> nearlyData = [];

    /// <summary>The movements of a word that wants several.</summary>
    public required GameObject ListParentObj;

    public string ListObj = "lesson/motion-step";
    public Art? stepDone;

    /// <summary>So many movements are done.</summary>
    public int ComboInit { get; private set; }

    /// <summary>
    /// Holds for words that demand rubbing and for those RubInstead has noted. TapTablet asks it,
    /// too, to tell a tap before rubbing from a tap that leads on.
    /// </summary>
    private bool IsRubbed => Spell.forceScratch || Lesson.RatherRubbed.Contains(Spell.spell);

    private List<ComboTactileParameter> Steps => Spell.comboOn ? Spell.ComboParameter :
    [
        new()
        {
            // Shake goes before Gyro if both are forced. Throw is what remains, since ChooseReveal
            // comes here only if one of the three or a combo is set.
            TactileEffect = Spell.forceShake ? TypeOfTactile.Shake : Spell.forceGyro ? TypeOfTactile.Gyro : TypeOfTactile.Throw,
            TactileDetails = Spell.TactileDetails,
        },
    ];

    private void ChooseReveal()
    {
        // Clears what an earlier visit may have left: its step, its tracker, its list and its
        // cover.
        ComboInit = 0;
        shakeDetection.CloseActivityTracker();
        ListParentObj.Clear();
        unrevealedBox.Shown = false;
        if (IsRubbed)
            HideWord();
        else if (Spell.comboOn || Spell.forceShake || Spell.forceGyro || Spell.forceThrow)
            BeginMovements();
        else
        {
            // Nothing covers this word, so it is shown first and the greeting follows.
            Reveal();
            Start(GreetAndAsk());
        }
    }

    private void BeginMovements()
    {
        // Shake serves as the probe for whether the device feels movements. None means rubbing,
        // before anything is covered or listed.
        if (ShakeDetection.Choose(TypeOfTactile.Shake, Run.Sensors) is null)
        {
            RubInstead();
            return;
        }

        // The stone can't be tapped before the word is free.
        tabletButton.isInteractive = tabletButton.Object.Shown = false;
        Cover();
        (shakeDetection.Moved, shakeDetection.Failed, shakeDetection.UnlockMode, shakeDetection.GivenUp) = (ShakeLeaves, CheerUp, unlockMode, RubInstead);
        // One row for each step in the same order, so that unlockMode can tick the row at
        // ComboInit.
        if (Spell.comboOn)
            ListParentObj.Fill(Run.Content.Template(ListObj)!, Steps, (row, step) => row.Get<Label>()!.text = NameOf(step));
        PrepareStep();
    }

    private void PrepareStep()
    {
        var step = Steps[ComboInit];
        // Choose has to find a way here, as Value throws on null; that is why BeginMovements
        // probes first.
        subtitle.Text = shakeDetection.Prepare(ShakeDetection.Choose(step.TactileEffect, Run.Sensors)!.Value, step.TactileDetails);
        Lesson.Voice.Read(subtitle.Text);
    }

    /// <summary>A movement is done: the next one, or the word is free.</summary>
    private void unlockMode()
    {
        // Ticked before ComboInit is raised, while it still points to the step just done.
        if (Spell.comboOn)
            ListParentObj.Children[ComboInit].Get<Image>()!.art = stepDone;
        // Divided as float, since whole numbers would give 0 until the last step: with two steps
        // the beads get 0.5, then 1.
        ShowProgress(++ComboInit / (float)Steps.Count);
        if (ComboInit < Steps.Count)
            PrepareStep();
        else
            Start(Free(Spell.comboOn ? TimeToSeeSteps : 0));
    }

    // All its movements are ticked: the child shall see that.
    private IEnumerator<Wait> Free(double delay)
    {
        subtitle.Text = "";
        yield return Wait.Seconds(delay);
        ListParentObj.Clear();
        Reveal();
        // BeginMovements took the stone away. Now a tap on it leads on to InteractionPanel.
        tabletButton.Object.Shown = tabletButton.isInteractive = true;
        Start(AskToTap());
    }

    private void RubInstead()
    {
        // Noted first, so that IsRubbed already holds when the stone is tapped, and this word goes
        // straight to rubbing next time.
        Lesson.RatherRubbed.Add(Spell.spell);
        shakeDetection.CloseActivityTracker();
        ListParentObj.Clear();
        tabletButton.Object.Shown = tabletButton.isInteractive = true;
        HideWord();
    }

    private void CheerUp()
    {
        // The step itself stays as it is: only the line beside the stone and the voice change.
        var line = Run.Random.Pick(nearlyData);
        subtitle.Text = line.text;
        Lesson.Voice.Say(line.audio, by: dozu);
    }

    private void ShakeLeaves()
    {
        // Rustle keeps a pause after the last one; with 0 the next rub is heard at once.
        lastRustle = 0;
        unrevealedBox.Shake(new Vector2(14, 4), 0.3);
        Run.Sound.Play(rubbing);
        unrevealedBox.Parent!.Burst(CoverEffect, new Vector2(0, 60));
    }

    private static string NameOf(ComboTactileParameter step) => step.TactileEffect switch
    {
        TypeOfTactile.Shake => step.TactileDetails.Instruction_Shake,
        TypeOfTactile.Throw => step.TactileDetails.Instruction_Lift,
        _ => step.TactileDetails.Instruction_Wheel,
    };

    private IEnumerator<Wait> GreetAndAsk()
    {
        // Greet ends as soon as its line has begun, not when it was heard. The wait for the voice
        // in AskToTap keeps the two lines apart.
        yield return Start(Greet(TimeToGreet));
        yield return Start(AskToTap());
    }

    private IEnumerator<Wait> AskToTap()
    {
        yield return Wait.Until(() => !Lesson.Voice.IsBusy);
        // The same entry opens the rubbing in HideWord, so the list needs at least one.
        subtitle.Text = introductionData[0].text;
        Lesson.Voice.Say(introductionData[0].audio, by: dozu);
    }
}
