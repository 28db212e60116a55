using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Game.Reading.Casters;

/// <summary>
/// A stone hand that casts spells. Whoever knows them wakes it with a touch and holds it until it is charged; then it asks.
/// One of several parts lets each of them ask, and fills a bar.
/// </summary>
public sealed partial class SpellCaster : Component
{
    // In game seconds.
    private const double TimeToFail = 1;
    private const double TimeToSucceed = 0.5;
    private const double FeedbackTime = 2.5;
    private const double TimeToHideMarker = 0.1;

    public SpellCastingType castingType;

    /// <summary>It stands in the way until it has cast.</summary>
    public bool isColliderPresent;

    /// <summary>Once charged it has cast at once, and asks nothing.</summary>
    public bool runCompleteActionListOnHold;

    public bool spellCasterComplete;
    public bool requirementFulfilled;
    public bool introductionComplete;
    public int energyGain;
    public int energyLoss;

    /// <summary>Its place in <see cref="SpellCasterTable.singleSpellCasterQuestionsData"/>.</summary>
    public int singleSpellCastingDataIndex;

    /// <summary>Its place in <see cref="SpellCasterTable.multipleSpellCasterQuestionsData"/>.</summary>
    public int multipleSpellCastingDataIndex;

    /// <summary>In units: how near the player must be.</summary>
    public float announceDistance;

    /// <summary>In game seconds: how long it is held.</summary>
    public float holdTimer = 1;

    public string successAnimation = "";
    public string failAnimation = "";

    /// <summary>Where the marker stands that shows what to do.</summary>
    public Vector3 inRangeObjectPosition;

    public GameObject? feedbackObject;
    public GameObject? inRangeObject;

    /// <summary>Shown while it is held.</summary>
    public GameObject? holdFeedbackObject;

    /// <summary>Fills up meanwhile.</summary>
    public Image? holdProgress;

    public GameObject? correctAnswerFeedback;

    /// <summary>Told to the lists, if the place is looked at in another way meanwhile.</summary>
    public GameCamera? spellCasterCamera;

    public GameCamera? gameCam;
    public BoxCollider? objectCollider;
    public List<BoxCollider> inProgressColliders = [];
    public ActionList? requirementPresent_Single;
    public ActionList? requirementPresent_Multiple;

    /// <summary>Some of the spells are not learned yet.</summary>
    public ActionList? requirementMissing;

    /// <summary>It is charged: opens the questions.</summary>
    public ActionList? constrainPlayer;

    /// <summary>It was let go too early.</summary>
    public ActionList? releasePlayer;

    /// <summary>It has cast: closes the questions.</summary>
    public ActionList? completeSpellCasting;

    public ActionList? disableAllInteractions;
    public Source? audioSource;
    public Clip? magicHoldSFX;

    /// <summary>What it casts.</summary>
    public List<Spells> spellCastingData = [];

    private bool playerInRange;
    private Touch? holding;
    private bool canCheckForHold;
    private double heldBefore;
    private double currentTime;

    // The touch that has woken it need not charge it.
    private bool isWaking;

    private GameObject? inRangeGameObject;

    private static bool IsAsking => SpellCasterUI_Manager.Instance.Object.IsActive;

    public Hotspot? ObjectHotspot => Object.Get<Hotspot>();

    private bool IsSingle => castingType == SpellCastingType.SingleCaster;
    private Animator? ObjectAnimator => feedbackObject?.FindBelow<Animator>();

    /// <summary>The player knows all that it casts. Whoever asks for nothing is content.</summary>
    internal bool AreSpellsLearned => spellCastingData.TrueForAll(ActivityManager.CompletedSpells.Contains);

    /// <summary>The player touches it.</summary>
    [Callable]
    public void CheckForRequirementCompletion()
    {
        if (spellCasterComplete || !IsSingle)
            return;

        WriteIntoStory();
        if (requirementFulfilled || introductionComplete)
            return;

        if (AreSpellsLearned)
        {
            requirementFulfilled = true;
            requirementPresent_Single?.Play([Object, spellCasterCamera?.Object ?? Object]);
        }
        else
        {
            Run.Log.Write("Requirement Missing Is running");
            requirementMissing?.Play();
        }
    }

    /// <summary>From now on it can be held.</summary>
    [Callable]
    public void IntroductionCompleteStatus()
    {
        introductionComplete = true;
        Look("awake");
        disableAllInteractions?.Play();
        if (Run.Pointing.FingerOn(Object) is { } holding)
            BeginHold(holding, isWaking: true); // whoever has never let go charges it at once
    }

    [Callable]
    public void ToggleSpellCasterComplete(int state)
    {
        if (state is 0 or 1)
            spellCasterComplete = state == 1;
    }

    [Callable]
    public void EnableCheatsForActivity() => ObjectHotspot?.Enabled = true;

    internal void Tell(EventSpellCaster state) => Chronicle.Tell("SpellCaster", $"{castingType}", $"{state}");

    protected override void OnEnabled()
    {
        requirementFulfilled = false;
        PrepareParts();
        SpellCasterUI_QuestionPanel.OnSpellCasterAnswerChanged += TakeAnswer;
        SpellCasterUI_Manager.OnReturnButtonClicked += TakeReturn;
        Run.Newest<SaveSystem>()?.Ending += RewardOnce;
        foreach (var collider in inProgressColliders)
            collider.Enabled = false;
    }

    protected override void OnDisabled()
    {
        SpellCasterUI_QuestionPanel.OnSpellCasterAnswerChanged -= TakeAnswer;
        SpellCasterUI_Manager.OnReturnButtonClicked -= TakeReturn;
        Run.Newest<SaveSystem>()?.Ending -= RewardOnce;
    }

    protected override void OnFrame()
    {
        CheckRange();
        if (canCheckForHold)
            Charge();
    }

    protected override void OnPress(Touch touch) => BeginHold(touch, isWaking: false);

    // Another finger, or the hand, may come down beside the one that holds it.
    private void BeginHold(Touch touch, bool isWaking)
    {
        if (!IsSingle || !requirementFulfilled || !introductionComplete || IsAsking || canCheckForHold && holding is { Phase: not TouchPhase.Ended })
            return;

        Run.Log.Write("Hold for 4 seconds Started");
        (holding, this.isWaking, canCheckForHold, currentTime) = (touch, isWaking, true, Run.Clock.GameTime - heldBefore);
        holdFeedbackObject?.Shown = true;
        inRangeGameObject?.Shown = false;
        if (magicHoldSFX is not null)
            audioSource?.Play(magicHoldSFX);
    }

    // Whoever slips off it with his finger goes on holding.
    protected override void OnRelease(Touch touch)
    {
        if (touch != holding || !Run.Physics.At(Run.Stage.MainCamera!.ToWorld(touch.At)).Exists(collider => collider.Object == Object))
            return;

        Run.Log.Write("Hold released");
        heldBefore = Run.Clock.GameTime - currentTime;
        LetGo();
        inRangeGameObject?.Shown = true;
        if (isWaking)
            return;

        Sleep();
        releasePlayer?.Play();
    }

    private void Charge()
    {
        var held = Run.Clock.GameTime - currentTime;
        holdProgress?.fill = (float)(held / holdTimer);
        if (held <= holdTimer || ActionRunner.Instance.IsBlocked) // a card may have been opened meanwhile: two screens would lie over each other
            return;

        Run.Log.Write("Hold for 4 seconds Complete");
        heldBefore = 0;
        LetGo();
        WriteIntoStory(); // the knight may still be on his way from another hand
        if (runCompleteActionListOnHold)
            completeSpellCasting?.Play([gameCam?.Object ?? Object]);
        else
            constrainPlayer?.Play([spellCasterCamera?.Object ?? Object]);
        Tell(EventSpellCaster.Started);
    }

    /// <summary>Whoever asks then knows what.</summary>
    private void WriteIntoStory() => (Run.Story.SingleSpellCasterIndex, Run.Story.IsSpellCasterSingle) = (singleSpellCastingDataIndex, true);

    private void LetGo()
    {
        (holding, canCheckForHold) = (null, false);
        audioSource?.Stop();
        holdFeedbackObject?.Shown = false;
    }

    private void Sleep()
    {
        introductionComplete = requirementFulfilled = false;
        Look("asleep");
    }

    private void Look(string state) => Object.Get<Guise>()?.Become(state);

    private void CheckRange()
    {
        if (Run.Newest<Player>() is not { } player)
            return;

        var distance = Object.DistanceTo(player);
        if (distance < announceDistance && !playerInRange)
            EnterRange();
        else if (distance > announceDistance && playerInRange)
            LeaveRange();
    }

    private void EnterRange()
    {
        playerInRange = true;
        if (!IsSingle)
            ShowParts(true);
        else if (!spellCasterComplete)
            inRangeGameObject = inRangeObject?.Copy(Object, inRangeObjectPosition);
    }

    private void LeaveRange()
    {
        playerInRange = false;
        if (IsSingle)
        {
            Start(HideMarker());
            return;
        }

        ToggleHealthBar(false);
        introductionComplete = requirementFulfilled = false;
        ShowParts(false);
    }

    private IEnumerator<Wait> HideMarker()
    {
        var marker = inRangeGameObject;
        yield return Wait.Seconds(TimeToHideMarker);
        marker?.Destroy();
    }
}
