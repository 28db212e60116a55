/*
 * Plays the turns of a level: a sentence with a gap, words to fill it, thorns, and the shield or
 * the refusal after a confirmed word. StartQuiz clears the flags and starts CountDown, which sets
 * the state to Question; entering that state opens FillOptions, and either this or a pick starts
 * ThrowThorns. When the thorns' time is up and a word is chosen, ThrowThorns calls StartQuiz
 * again, so turns follow each other until StartQuiz refuses or ClearTurn stops the steps. These
 * steps run side by side and share question, answerSelected and questionStarted.
 */
using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.Reading.Casters;

namespace Lumenwise.Game.Reading.Arcade;

// A turn: a sentence, words to choose from, and then the thorns fly.
public sealed partial class SpellArcadeManager
{
    // In game seconds.
    private const double TickTime = 1;
    private const double TimeToOption = 0.5;
    private const double TimeToThrowAfterPick = 0.75;
    private const double TimeOfThorns = 8;
    private const double TimeToShield = 0.1;
    private const double TimeAfterShield = 0.33;
    private const double BlinkTime = 0.2;
    private const double TimeToPulse = 1.6;

    public required Image questionPanel;
    public required Label questionText;

    /// <summary>Reads the sentence aloud.</summary>
    public required TextToSpeechButton ear;

    public required GameObject answerOptionsPanel;
    public required GameObject answerOptionPrefab;
    public required Button confirmButton;
    public required GameObject countdownPanel;
    public required Label countDownText;
    public int countDownValue = 3;

    /// <summary>The wire below the sentence: BoltsIdle, BoltsSuccess, Fail.</summary>
    public required Animator boltPanel;

    public Color countDownColor = Color.White;
    public Clip? countdownSFX;
    public Clip? spellTablet;
    public Clip? correctAns;
    public Clip? wrongAns;
    public Clip? shieldUp;
    public Clip? shieldDown;

    private ArcadeQuestionData question = new();
    /// <summary>
    /// The key of the chosen word, not the text the child sees. It is compared with answerText and
    /// with the Displaytext of the options.
    /// </summary>
    private string selectedAnswer = "";
    private SpellCasterAnswerType currentAnswerType;
    /// <summary>
    /// True while thorns fly. It keeps a repeated Question state from opening a new sentence, and
    /// tells RaiseShield whether the confirm button may wake again.
    /// </summary>
    private bool questionStarted;
    /// <summary>
    /// Set by a pick and kept through a refusal until StartQuiz or ClearTurn, so the turn also runs
    /// to its end after a wrong word.
    /// </summary>
    private bool answerSelected;

    // In the first turn of a level nobody throws before the child has chosen: it may read as long as it likes.
    private bool isFirstTurn;

    /// <summary>A turn begins with a count-down, if thorns follow it.</summary>
    public void StartQuiz()
    {
        // A turn already in Question is left alone, which is why ThrowThorns moves to
        // HoldForAnswer before it calls this.
        if (spellCastSucessfully || gameOver || currentState == SpellArcadeState.Question)
            return;

        (questionStarted, answerSelected, currentAnswerType) = (false, false, SpellCasterAnswerType.NotAnswered);
        thunderGameobject.Shown = false;
        Stop(nameof(Refuse)); // it was about the last sentence
        Start(CountDown(), anew: true);
    }

    /// <summary>Puts the word in this place of the row into the sentence.</summary>
    public void CheckForCorrectAnswer(int inputAnswerIndex)
    {
        var answer = question.answers[inputAnswerIndex];
        (answerSelected, selectedAnswer) = (true, answer.correctAnswer);
        // The correctAnswer of an answer is its own key, and the one equal to answerText is right.
        // SpellArcadeTable reports a question unless exactly one matches.
        currentAnswerType = selectedAnswer == question.answerText ? SpellCasterAnswerType.Correct : SpellCasterAnswerType.Incorrect;
        (questionText.text, ear.text) = (question.Sentence.Show(answer.displayAnswer), question.Sentence.With(answer.displayAnswer));
        foreach (var option in Options)
            option.Choose(option.AnswerIndex == inputAnswerIndex);
        Play(spellTablet);
        Run.Sound.Play(Run.Content.FindLine(answer.displayAnswer), SoundKind.Word);
        // A new pick asks for ThrowThorns afresh with a delay of 0.75 seconds, so changing the
        // word while thorns fly gives the turn another full eight seconds.
        Start(ThrowThorns(TimeToThrowAfterPick), anew: true);
    }

    /// <summary>
    /// Evaluated at each use, so it follows the children the panel has now. Each child must carry
    /// the component.
    /// </summary>
    private IEnumerable<SpellCasterAnswerOption> Options => answerOptionsPanel.Children.Select(option => option.Get<SpellCasterAnswerOption>()!);

    private IEnumerator<Wait> CountDown()
    {
        // The setter runs OpenTurn, so the sentence and its words come up while the numbers still
        // count.
        CurrentState = SpellArcadeState.Question;
        if (isFirstTurn)
            yield break; // nothing would follow it

        countdownPanel.Shown = true;
        // With 3 the panel shows 3, 2, 1 and 0 for a second each, four seconds in all. A pick is
        // noticed at the next tick and ends the count early.
        for (var left = countDownValue; left >= 0 && !answerSelected; left--)
        {
            countDownText.text = $"{left}";
            countdownPanel.StopTweens();
            countdownPanel.Scale = new Vector3(1.4f, 1.4f, 1);
            countdownPanel.TweenScale(Vector3.One, TickTime / 2).Eased(Ease.OutBack);
            if (left < countDownValue)
                Play(countdownSFX);
            yield return Wait.Seconds(TickTime);
        }

        countdownPanel.Shown = false;
    }

    private void OpenTurn() => Start(FillOptions(), anew: true);

    private IEnumerator<Wait> FillOptions()
    {
        answerOptionsPanel.Clear();
        confirmButton.Withdraw();
        boltPanel.Play("BoltsIdle");
        // Drawn without regard to the last turn, so the same sentence may return at once.
        question = Run.Random.Pick(Level.questionsData);
        (questionText.text, ear.text) = (question.Sentence.Show(), question.Sentence.WithGap);
        questionPanel.Object.Shown = true;
        questionPanel.StopTweens();
        questionPanel.colour = Color.White;
        questionPanel.Object.CompleteTweens();
        questionPanel.Object.TweenScale(new Vector3(1.06f, 1.06f, 1), BlinkTime).Yoyo(2);
        // Here the thorns wait for castSpellTimer whether or not a word is chosen; in the first
        // turn only a pick starts them.
        if (!isFirstTurn)
            Start(ThrowThorns(Game.castSpellTimer));
        answerOptionsPanel.Fill(answerOptionPrefab, question.answers.Index(), (copy, entry) =>
        {
            // Mind the names: Answertext gets the word to show, Displaytext gets the key.
            // RaiseShield and Refuse find the chosen option by comparing Displaytext with
            // selectedAnswer.
            var option = copy.Get<SpellCasterAnswerOption>()!;
            (option.Answertext, option.Displaytext, option.AnswerIndex) = (entry.Item.displayAnswer, entry.Item.correctAnswer, entry.Index);
            option.Picked = picked => CheckForCorrectAnswer(picked.AnswerIndex);
            option.Hide();
        });
        // A fixed copy, because the loop waits between the words and the panel may be cleared
        // meanwhile. Three words appear after 0.5, 1 and 1.5 seconds.
        foreach (var option in Options.ToArray())
        {
            yield return Wait.Seconds(TimeToOption);
            option.Appear(BlinkTime);
            Play(spellTablet);
        }

        Say(chooseSpellVoice);
        // After each wait, waited is the time since the last word: 1.6, 3.2, 4.8, 6.4. Of these
        // only 4.8 lies between 4 and 5.6, so he chats at most once for a sentence, while the
        // words hop at every step.
        for (var waited = TimeToPulse; !answerSelected; waited += TimeToPulse)
        {
            yield return Wait.Seconds(TimeToPulse);
            if (waited >= TimeToChat && waited < TimeToChat + TimeToPulse && !questionStarted && !answerSelected)
                Say(happyAudios);
            foreach (var option in Options)
                Invite(option, hops: 1);
        }
    }

    /// <summary>The second half of a turn: thorns fly, the bar rises, and the chosen word can be cast.</summary>
    private IEnumerator<Wait> ThrowThorns(double delay)
    {
        // When the delay is over, reading aloud still holds the thorns back, but only while no
        // word is chosen. A pick ends that wait, though not the delay itself.
        for (var left = delay; left > 0 || TextToSpeechManager.Instance.IsReading && !answerSelected; left -= Run.Clock.FrameTime)
            yield return Wait.Frame;

        confirmButton.Offer();
        Say(castSpellVoice);
        (questionStarted, isFirstTurn, currentTime) = (true, false, Run.Clock.GameTime);
        enemy1.StartProjectileSpawn();
        enemy2.StartProjectileSpawn();
        yield return Wait.Seconds(TimeOfThorns);
        // Without a choice the state stays Question and no new turn follows; the next pick starts
        // this method again through CheckForCorrectAnswer.
        if (!answerSelected)
        {
            questionStarted = false; // whoever reads slowly keeps his sentence, and nobody throws until he has chosen
            yield break;
        }

        CurrentState = SpellArcadeState.HoldForAnswer;
        StartQuiz();
    }

    private void Confirm()
    {
        // Off at once, so that a second click does not judge the same word twice. RaiseShield and
        // Refuse switch it on again. NotAnswered is treated like a wrong word.
        confirmButton.isInteractive = false;
        if (currentAnswerType == SpellCasterAnswerType.Correct)
            Start(RaiseShield(), anew: true);
        else
            Start(Refuse());
    }

    private IEnumerator<Wait> RaiseShield()
    {
        foreach (var option in Options)
        {
            option.AnswerButton.isInteractive = false;
            if (option.Displaytext == selectedAnswer)
                option.Judge(isRight: true);
        }

        Tell(EventArcadeGame.SpellSuccess);
        boltPanel.Play("BoltsSuccess");
        Play(correctAns);
        yield return Wait.Seconds(TimeToShield);
        Play(shieldUp);
        target.Shield(true);
        // Both waits together last shieldDuration + 0.33 seconds from the confirmation. With a
        // duration of 3 the shield rises at 0.1 and falls at 3.33.
        yield return Wait.Seconds(Level.shieldDuration + TimeAfterShield - TimeToShield);
        Play(shieldDown);
        target.Shield(false);
        boltPanel.Play("BoltsIdle");
        confirmButton.isInteractive = questionStarted; // while thorns fly the word raises it again
    }

    private IEnumerator<Wait> Refuse()
    {
        Tell(EventArcadeGame.SpellFail);
        boltPanel.Play("Fail", anew: true);
        Play(wrongAns);
        foreach (var option in Options)
        {
            option.AnswerButton.isInteractive = false;
            if (option.Displaytext == selectedAnswer)
                option.Judge(isRight: false);
        }

        questionPanel.StopTweens();
        // Four legs of 0.2 seconds make two blinks. The step waits for them, so the words stay
        // locked for 0.8 seconds.
        yield return questionPanel.TweenColour(Game.incorrectAnswerColor, BlinkTime).Yoyo(4);
        questionPanel.colour = Color.White;
        (selectedAnswer, currentAnswerType) = ("", SpellCasterAnswerType.NotAnswered);
        (questionText.text, ear.text) = (question.Sentence.Show(), question.Sentence.WithGap);
        foreach (var option in Options)
        {
            option.Choose(false);
            option.AnswerButton.off = null;
            option.AnswerButton.isInteractive = true;
            Invite(option, hops: 3);
        }

        confirmButton.isInteractive = true;
        boltPanel.Play("BoltsIdle");
        Say(chooseAnotherSpellVoice);
    }

    private static void Invite(SpellCasterAnswerOption option, int hops)
    {
        // A hop still under way is finished first; otherwise the height would be read in mid-air
        // and the word would creep upward. Each hop has two legs, up and down.
        option.Object.CompleteTweens();
        option.Object.TweenY(option.Object.Position.Y + 8, BlinkTime).Yoyo(2 * hops);
    }

    /// <summary>Whatever a turn has begun ends here.</summary>
    private void ClearTurn()
    {
        // Steps are stopped by name, so a new coroutine of a turn must be added here, or it runs
        // on into whatever comes next.
        foreach (var step in new[] { nameof(CountDown), nameof(FillOptions), nameof(ThrowThorns), nameof(RaiseShield), nameof(Refuse) })
            Stop(step);
        questionStarted = answerSelected = false;
        FallSilent();
        questionPanel.StopTweens();
        questionPanel.colour = Color.White;
        answerOptionsPanel.Clear();
        confirmButton.Withdraw();
        countdownPanel.Shown = thunderGameobject.Shown = healthArrow.Object.Shown = false;
    }

    private void Play(Clip? sound) => Run.Sound.Play(sound);
}
