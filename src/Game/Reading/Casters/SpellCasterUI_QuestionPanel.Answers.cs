/*
 * Judges the word the child has picked and shows what comes of it. Confirm starts Judge, which
 * waits a moment, compares selectedAnswer with the answer of the lock and goes on to Refuse or
 * OpenLock. A wrong word leads to Repopulate for the same lock, a right one to the next lock. Once
 * the last lock is open, Finish ends the measurement and tells the listeners. Measure must run
 * before LockIndex moves on, because it reports the spell of the lock just opened.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Reading.Casters;

// The child has said: this is the word.
public sealed partial class SpellCasterUI_QuestionPanel
{
    private static readonly Vector2 palm = new(0, 170); // from its foot, in view points
    private static readonly Color gladColour = Colours.Of(0xbdf0dcff);
    private static readonly Color puzzledColour = Colours.Of(0xd9d5e6ff);

    private void Confirm()
    {
        if (!confirmButton.isInteractive)
            return;

        // Off before Judge begins to wait: a second press, or a touch on the hand, can't start
        // another judgement meanwhile.
        confirmButton.isInteractive = false;
        Start(Judge());
    }

    // Without a word it only shakes its fingers.
    private void TouchHand()
    {
        if (confirmButton.isInteractive)
        {
            Confirm();
            return;
        }

        hand.Object.CompleteTweens();
        hand.Object.ShakeTurn(5, 0.4, swings: 4);
    }

    private IEnumerator<Wait> Judge()
    {
        // Taken before the wait, so that TimeToJudge doesn't count as time to answer.
        Metrics.Instance.EndTime = Metrics.Instance.Now;
        (Manager.AnswerPicked, Manager.EnableTimer) = (true, false);
        ShowWayOut();
        Play(buttonPress);
        yield return Wait.Seconds(TimeToJudge);
        foreach (var option in Options)
            option.AnswerButton.isInteractive = false;
        var isRight = selectedAnswer == Lock.Answer;
        Options.FirstOrDefault(option => option.Displaytext == selectedAnswer)?.Judge(isRight);
        if (isRight)
            yield return Start(OpenLock());
        else
            Refuse();
    }

    // After the last right answer it closes by itself.
    private void ShowWayOut() => Manager.wayOut.Object.Shown = LockIndex + 1 < locks.Count || selectedAnswer != Lock.Answer;

    private void Refuse()
    {
        // Measure adds one more for the right word: two refusals and then a right answer add
        // three.
        Test.numberOfRepeats++;
        Chronicle.Tell(Activity, Id, $"{EventSpellCaster.IncorrectAnswer}", $"{Lock.Spell}");
        OnSpellCasterAnswerChanged?.Invoke(Manager.CurrentIndex, Manager.Kind, SpellCasterAnswerType.Incorrect);
        Play(negativeSFX);
        Tint(puzzledColour);
        boltPanel.Play("Fail", anew: true);
        hand.Object.ShakeTurn(8, 0.6, swings: 6);
        knight.Play("surprised", anew: true);
        Start(Repopulate());
    }

    private IEnumerator<Wait> OpenLock()
    {
        Play(Lock.Look.zapAudioClip);
        var picture = lockPanelSprites[LockIndex];
        Throw(picture.Object);
        // As long as the spell flies in Throw, so the lock changes just as it arrives.
        yield return Wait.Seconds(TimeToZap);
        picture.art = Lock.Look.unlockedSprite;
        picture.Object.TweenY(picture.Object.Position.Y + 24, 0.16).Yoyo(4);
        picture.Object.Burst("effect/stars");
        knight.Play("hop", anew: true);
        Tint(gladColour);
        Measure();
        isNewlyPopulated = true;
        // Of three locks, 0 and 1 lead on to the next; at 2 the test is 3 < 3, and the caster is
        // finished.
        if (LockIndex + 1 < locks.Count)
        {
            LockIndex++;
            Start(Repopulate());
            yield break;
        }

        Finish();
        boltPanel.Play(Manager.SuccessAnimation);
        hand.art = Manager.IsCurrentSpellCasterSingle ? handDone : stoneDone;
        hand.Object.TweenY(hand.Object.Position.Y + 30, 0.25).Yoyo(6);
        hand.Object.Burst("effect/confetti", new Vector2(0, 260));
        yield return Wait.Seconds(TimeToJudge);
        Play(Manager.SuccessClip);
        yield return Wait.Seconds(TimeToClose);
        Manager.wayOut.Object.Shown = true; // the hand that should have closed it is gone
    }

    private void Finish()
    {
        Metrics.Instance.FindAverageOfTestObjectProperties(locks.Count, skipAverage: false);
        // FinishAtOnce looks at this: once it is null, closing the window can't report the same
        // success again.
        attempt = null;
        Chronicle.Tell($"{Chronicle.Prefix}{Activity}", "Metrics", "Metrics", Manager.SpellsUsed);
        Manager.enableAllInteractions?.Play();
        // Told once for the whole caster, while Refuse tells of each wrong word.
        OnSpellCasterAnswerChanged?.Invoke(Manager.CurrentIndex, Manager.Kind, SpellCasterAnswerType.Correct);
    }

    // The window is closed while the magic is on its way to the last lock.
    private void FinishAtOnce()
    {
        // ShowWayOut hides the way out only for a right word at the last lock, so only then is
        // there something to make up for. OpenLock has no wait between Measure and Finish: the
        // window closes before both or after both.
        if (attempt is null || Manager.wayOut.Object.Shown || selectedAnswer != Lock.Answer)
            return;

        Measure();
        Finish();
    }

    /// <summary>The hand throws its magic at a lock.</summary>
    private void Throw(GameObject target)
    {
        hand.Object.CompleteTweens();
        hand.Object.TweenTurn(-14, TimeToZap / 4).Eased(Ease.OutQuad).Yoyo(2);
        var goal = Object.WorldPlace.Inward(target.WorldPlace.Outward(Vector2.Zero));
        var flying = spell.Copy(Object, hand.Object.Position + new Vector3(palm, 0));
        // Slow at first in X but fast in Y, which bends the path: at half time it has gone a
        // quarter of the way across and three quarters of its height.
        flying.TweenX(goal.X, TimeToZap).Eased(Ease.InQuad);
        flying.TweenY(goal.Y, TimeToZap).Eased(Ease.OutQuad).Then(flying.Destroy);
    }

    private IEnumerator<Wait> Repopulate()
    {
        yield return Wait.Seconds(TimeToNext);
        Manager.FillTimer();
        boltPanel.Play("BoltsIdle");
        Populate();
        RevealOptions();
    }

    // Softly there and back: no child should look into a flickering light.
    private void Tint(Color colour)
    {
        questPanel.StopTweens();
        // A stopped tween can leave a mixed colour behind, and the next one would swing back to
        // that instead of white.
        questPanel.colour = Color.White;
        questPanel.TweenColour(colour, 0.4).Yoyo(2);
    }

    private void Measure()
    {
        Test.numberOfRepeats++;
        Test.testName = $"{Lock.Spell}";
        Test.Rate(Util.SpeedOfResponse());
        Metrics.AbstractWordsUsageTest = Test.ToBasicMetrics();
        Metrics.AddToBasicMetricsList(Metrics.AbstractWordsUsageTest, Metrics.AbstractWordsUsageTestList);
        Count(ear.text);
        Chronicle.Tell(Activity, Id, $"{EventSpellCaster.CorrectAnswer}", MetricsCategories.AbstractWordsUsageTest);
        Chronicle.Tell(Activity, Id, $"{EventSpellCaster.CorrectAnswer}", $"{Lock.Spell}");
    }
}
