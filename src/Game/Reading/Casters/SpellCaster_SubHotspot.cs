/*
 * Leads one part of a caster from the first touch to the judged answer. The touch notes the part
 * in the story and, if the spells are learned, plays the introduction; its end is reported through
 * IntroductionCompleteStatus. Only then can a hold begin, which OnFrame measures until the
 * caster's action list takes over. Answers come back by a static event that reaches all enabled
 * parts, so each compares it with the story's indices. The two progress flags live on the caster
 * and are shared by its parts.
 */
namespace Lumenwise.Game.Reading.Casters;

/// <summary>A part of a spell caster. It is touched, held and asked about by itself.</summary>
public sealed class SpellCaster_SubHotspot : Component
{
    public Source? audioSource;
    public Clip? magicHoldSFX;

    /// <summary>Shown while it is held.</summary>
    public GameObject? holdFeedbackObject;

    /// <summary>Fills up meanwhile.</summary>
    public Image? holdProgress;

    private Touch? holding;
    private bool canCheckForHold;
    /// <summary>
    /// Game time at which the hold began, not the time now.
    /// </summary>
    private double currentTime;
    private bool isWaking;

    /// <summary>Its place in <see cref="MultipleSpellCasterQuestionsDataManager.multipleSpellCasterData"/>.</summary>
    private int MultipleSpellCastingDataSubIndex => SpellCasterReference.ChildGameObjects.IndexOf(Object);

    private SpellCaster SpellCasterReference => Object.Above<SpellCaster>() ?? throw new ContentException($"{Object.Name} belongs to no spell caster.");

    /// <summary>The player touches it.</summary>
    [Callable]
    public void CheckForRequirementCompletion()
    {
        var caster = SpellCasterReference;
        // Noted before any return below, so that a touch after the introduction also selects this
        // part; TakeAnswer relies on these values.
        Run.Story.MultipleSpellCasterIndex = caster.multipleSpellCastingDataIndex;
        Run.Story.SpellCasterPartIndex = MultipleSpellCastingDataSubIndex;
        Run.Story.IsSpellCasterSingle = false;
        if (caster.requirementFulfilled || caster.introductionComplete)
            return;

        if (!caster.AreSpellsLearned)
        {
            caster.requirementMissing?.Play();
            return;
        }

        caster.requirementFulfilled = true;
        caster.ShowOnly(Object);
        caster.requirementPresent_Multiple?.Play([Object, caster.spellCasterCamera?.Object ?? Object]);
    }

    [Callable]
    public void IntroductionCompleteStatus()
    {
        SpellCasterReference.introductionComplete = true;
        if (Run.Pointing.FingerOn(Object) is { } holding)
            BeginHold(holding, isWaking: true); // as with a hand: whoever has never let go charges it at once
    }

    protected override void OnCreated() => Object.Get<Hotspot>()!.walkTo ??= SpellCasterReference.standAt;

    protected override void OnEnabled() => SpellCasterUI_QuestionPanel.OnSpellCasterAnswerChanged += TakeAnswer;

    protected override void OnDisabled()
    {
        SpellCasterUI_QuestionPanel.OnSpellCasterAnswerChanged -= TakeAnswer;
        LetGo();
    }

    protected override void OnPress(Touch touch) => BeginHold(touch, isWaking: false);

    private void BeginHold(Touch touch, bool isWaking)
    {
        // A second finger can't restart a running hold, and none begins while the caster's panel
        // is open.
        if (canCheckForHold || SpellCasterReference is not { requirementFulfilled: true, introductionComplete: true } || SpellCasterUI_Manager.Instance.Object.IsActive)
            return;

        Run.Log.Write("Hold for 4 seconds Started");
        (holding, this.isWaking, canCheckForHold, currentTime) = (touch, isWaking, true, Run.Clock.GameTime);
        holdFeedbackObject?.Shown = true;
        if (magicHoldSFX is not null)
            audioSource?.Play(magicHoldSFX);
    }

    protected override void OnRelease(Touch touch)
    {
        // After a full hold LetGo has already set holding to null, so lifting the finger then ends
        // here and releasePlayer stays silent.
        if (touch != holding)
            return;

        LetGo();
        // LetGo leaves isWaking as it was, so it still tells how this hold began.
        if (!isWaking)
            SpellCasterReference.releasePlayer?.Play();
    }

    protected override void OnFrame()
    {
        if (!canCheckForHold)
            return;

        var caster = SpellCasterReference;
        var held = Run.Clock.GameTime - currentTime;
        // With a holdTimer of 4, one second held gives 0.25. While the action runner is blocked
        // the hold goes on past its time, and the value exceeds 1.
        holdProgress?.fill = (float)(held / caster.holdTimer);
        if (held <= caster.holdTimer || ActionRunner.Instance.IsBlocked)
            return;

        Run.Log.Write("Hold for 4 seconds Complete");
        // Ends the hold before the list plays, or the next frame would complete it again.
        LetGo();
        caster.constrainPlayer?.Play([caster.Object]);
    }

    private void LetGo()
    {
        (holding, canCheckForHold) = (null, false);
        audioSource?.Stop();
        holdFeedbackObject?.Shown = false;
    }

    private void TakeAnswer(int index, SpellCastingType kind, SpellCasterAnswerType answer)
    {
        // If part 1 of caster 2 was touched, part 0 of that caster finds 1 against its own 0 and
        // returns.
        var caster = SpellCasterReference;
        if ((kind, index, Run.Story.IsSpellCasterSingle, Run.Story.SpellCasterPartIndex) !=
            (SpellCastingType.MultipleCaster, caster.multipleSpellCastingDataIndex, false, MultipleSpellCastingDataSubIndex))
            return;

        if (answer == SpellCasterAnswerType.Correct)
            Object.Get<Guise>()?.Become("done");
        caster.React(answer);
    }
}
