/*
 * Turns right and wrong answers into what the caster shows, gains and loses. An answer reaches
 * React, which starts Fail or Succeed; these wait first, so the effects follow the answer after a
 * while. isCast marks a reward that is owed: React sets it, Reward clears it, and RewardOnce pays
 * while it is set. TakeReturn is the other way out, for a child who leaves the questions, and
 * makes the caster ready to be woken again.
 */
using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldActivities.PowerAndHeat;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Reading.Casters;

// What the hand does with the answers.
public sealed partial class SpellCaster
{
    private bool isCast; // and its reward is on the way

    /// <summary>An answer to one of its questions.</summary>
    internal void React(SpellCasterAnswerType answer)
    {
        // Any other kind of answer does nothing.
        if (answer == SpellCasterAnswerType.Incorrect)
            Start(Fail(), anew: true);
        else if (answer == SpellCasterAnswerType.Correct)
        {
            // Set before the routine starts, because Succeed pays through RewardOnce, which does
            // nothing without it.
            isCast = true;
            Start(Succeed(), anew: true);
            // When the run is over the reward is paid now instead of after the waits. That clears
            // isCast, so Succeed would not pay a second time.
            if (Run.IsOver)
                RewardOnce();
        }
    }

    private void TakeAnswer(int index, SpellCastingType kind, SpellCasterAnswerType answer)
    {
        // All four must fit: the answer is to a single question, with this caster's number, while
        // the story is in single mode and this caster is single too. A caster with number 4
        // ignores an answer for number 5.
        if ((kind, index, Run.Story.IsSpellCasterSingle, castingType) == (SpellCastingType.SingleCaster, singleSpellCastingDataIndex, true, SpellCastingType.SingleCaster))
            React(answer);
    }

    private IEnumerator<Wait> Fail()
    {
        yield return Wait.Seconds(TimeToFail);
        correctAnswerFeedback?.Shown = false;
        Play(failAnimation);
        Tell(EventSpellCaster.IncorrectAnswer);
        // Without a display no energy is taken, but the bar is still lowered.
        Run.Newest<EnergyDisplay>()?.EnergyLoss(energyLoss);
        LowerBar();
    }

    private IEnumerator<Wait> Succeed()
    {
        yield return Wait.Seconds(TimeToSucceed);
        correctAnswerFeedback?.Shown = true;
        Run.Log.Write("magic On!");
        yield return Wait.Seconds(FeedbackTime);
        correctAnswerFeedback?.Shown = false;
        // Paid after TimeToSucceed and FeedbackTime together, unless it was paid earlier. The bar
        // that Reward may have shown is hidden FeedbackTime + 1 seconds after this.
        RewardOnce();
        yield return Wait.Seconds(FeedbackTime + 1);
        ToggleHealthBar(false);
    }

    // The window may be closed while it is glad.
    private void RewardOnce()
    {
        if (isCast)
            Reward();
    }

    private void Reward()
    {
        // Cleared before anything else, so that a step below that leads back to RewardOnce finds
        // nothing left to pay.
        isCast = false;
        Tell(EventSpellCaster.CorrectAnswer);
        Run.Newest<EnergyDisplay>()?.EnergyGain(energyGain);
        // A single caster is finished with one right answer and can no longer be clicked. One with
        // several questions moves its bar up instead.
        if (IsSingle)
        {
            Run.Log.Write("Calling in spellCaster script");
            spellCasterComplete = true;
            ObjectHotspot?.Enabled = false;
        }
        else
        {
            ToggleHealthBar(true); // not before: it would stand behind the sentence
            RaiseBar();
        }

        introductionComplete = requirementFulfilled = false;
        Look("done");
        if (Object.Get<ActivityType>() is { } activity)
            ActivityManager.IncrementActivityCount(activity.activityName);
        // Hands over the camera's object if there is one, otherwise the caster's own.
        completeSpellCasting?.Play([gameCam?.Object ?? Object]);
        Play(successAnimation);
        if (isColliderPresent)
            objectCollider?.Enabled = false;
    }

    private void Play(string state)
    {
        // An empty name means that no animation is set for this moment.
        if (state.Length > 0)
            ObjectAnimator?.Play(state, anew: true);
    }

    // The child has left the questions: the hand falls asleep again, and can be woken anew.
    private void TakeReturn(int currentIndex, SpellCastingType currentType)
    {
        // Single and multiple casters are numbered separately, so number 3 may exist in both. The
        // number is compared with the one for this caster's kind, and the kind itself must match
        // too.
        if (currentIndex != (IsSingle ? singleSpellCastingDataIndex : multipleSpellCastingDataIndex) || currentType != castingType)
            return;

        if (!IsSingle)
            ToggleHealthBar(false);
        Sleep();
        inRangeGameObject?.Destroy();
        // Called by hand after the caster sleeps and the old object is gone, so the approach
        // begins afresh.
        EnterRange();
        if (isColliderPresent)
        {
            // Brings back the collider that Reward may have turned off, and turns off those used
            // in progress.
            objectCollider?.Enabled = true;
            foreach (var collider in inProgressColliders)
                collider.Enabled = false;
        }

        Tell(EventSpellCaster.PrematureExit);
    }
}
