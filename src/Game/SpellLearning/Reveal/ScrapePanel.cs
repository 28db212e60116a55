using Lumenwise.Game.Media;

namespace Lumenwise.Game.SpellLearning.Reveal;

/// <summary>The stone with a word hidden on it. The child rubs it free, or shakes, turns or lifts it out.</summary>
public sealed partial class ScrapePanel : Component
{
    // In game seconds.
    private const double TimeToButton = 3;
    private const double TimeToVoice = 1;
    private const double TimeToRead = 1;
    private const double RustleTime = 0.22;

    /// <summary>On the stone there is less room for a mark's name: in percent.</summary>
    private const int NameSize = 24;

    /// <summary>From here on nobody needs to be shown how.</summary>
    private const float FirstRub = 0.05f;

    public SpellLearningPanels panelType = SpellLearningPanels.ScrapePanel;

    /// <summary>The word can be read when so much of the cover is gone: 0 to 1.</summary>
    public float revealedAmount = 0.24f;

    /// <summary>Game seconds without rubbing until the child is reminded.</summary>
    public float inactiveTimer = 8;

    /// <summary>One of them greets.</summary>
    public List<IntroductionDetails> introductionClips = [];

    /// <summary>The lines before rubbing. The second and third are drawn from the lists below; the last is the reminder, too.</summary>
    public List<IntroductionDetails> introductionData = [];

    public List<IntroductionDetails> mysteriousSpellData = [];
    public List<IntroductionDetails> scrapeInstructionData = [];

    public required Label revealedBoxText;
    public required LessonCaption subtitle;
    public required GameObject revealedBox;
    public required GameObject unrevealedBox;
    public required Button nextTextButton;
    public required Button tabletButton;
    public required ScratchCardManager scratchCardManagerReference;

    /// <summary>Shows how to rub, until somebody does.</summary>
    public required GameObject rubHand;

    /// <summary>On the stone's foot: they tell how far the word is.</summary>
    public List<Image> beads = [];

    public required Art beadLater;
    public required Art beadNow;
    public required Art beadDone;

    /// <summary>What flies where the finger is, by what lies on the stone: "feathers" for "cover-feathers-on-clay".</summary>
    public Dictionary<string, GameObject> coverEffects = [];

    public required GameObject otherCoverEffect;
    public required Animator dozu;
    public Clip? rubbing;
    public Clip? revealing;

    private double currentTime;
    private double lastRustle;
    private int spellTextIndex;
    private float rubbed;

    private static SpellLearningTemplateUI Lesson => SpellLearningTemplateUI.Instance;

    private SpellContents Spell => Lesson.Spell;
    private GameObject CoverEffect => coverEffects.GetValueOrDefault($"{Spell.unrevealedSprite}".Split("cover-")[^1].Split('-')[0], otherCoverEffect);
    private EraseProgress Progress => scratchCardManagerReference.cover.Object.Get<EraseProgress>()!;

    /// <summary>Where the stone is touched; none if it isn't. A hand may rest beside it.</summary>
    private Vector2? Finger
    {
        get
        {
            foreach (var touch in Run.Input.Touches)
                if (Object.Canvas!.FromView(touch.At) is var at && scratchCardManagerReference.cover.Object.Frame!.Covers(at))
                    return at;

            return null;
        }
    }

    /// <summary>Goes on to the next line; after the last one the child can rub.</summary>
    public void NextTextButton()
    {
        nextTextButton.Withdraw();
        Run.Sound.Play(introductionData[spellTextIndex].introSoundEffect);
        if (++spellTextIndex >= introductionData.Count)
        {
            LetRub();
            return;
        }

        Say(spellTextIndex switch
        {
            1 => Run.Random.Pick(mysteriousSpellData),
            2 => Run.Random.Pick(scrapeInstructionData),
            _ => introductionData[spellTextIndex],
        });
    }

    protected override void OnEnabled()
    {
        SpellLearningTemplateUI.OnSpellPanelChanged += Leave;
        Progress.OnProgress += Progress_OnProgress;
        (tabletButton.Clicked, nextTextButton.Clicked) = (TapTablet, NextTextButton);
        (spellTextIndex, rubbed, lastRustle) = (0, 0, 0);
        nextTextButton.Withdraw();
        rubHand.Shown = scratchCardManagerReference.CanScratch = false;
        revealedBox.Scale = unrevealedBox.Scale = Vector3.One;
        revealedBoxText.text = Spell.WordWithName(NameSize);
        revealedBoxText.Object.Shown = true;
        tabletButton.Object.Shown = tabletButton.isInteractive = true;
        ShowProgress(0);
        ChooseReveal();
    }

    protected override void OnDisabled()
    {
        SpellLearningTemplateUI.OnSpellPanelChanged -= Leave;
        if (Progress.Exists())
            Progress.OnProgress -= Progress_OnProgress;
        (tabletButton.Clicked, nextTextButton.Clicked) = (null, null);
        subtitle.Text = "";
    }

    protected override void OnFrame()
    {
        if (scratchCardManagerReference.CanScratch && Run.Clock.GameTime > currentTime + inactiveTimer)
            Remind();
    }

    private void Leave(int panel)
    {
        if (panel == (int)panelType)
            return;

        scratchCardManagerReference.ResetScratchCard();
        Object.Shown = false;
    }

    /// <summary>Lays the word's cover on the stone.</summary>
    private void Cover()
    {
        scratchCardManagerReference.UnrevealedSprite = Spell.unrevealedSprite;
        scratchCardManagerReference.ResetScratchCard();
        unrevealedBox.Shown = true;
    }

    /// <summary>The word is to be rubbed free.</summary>
    private void HideWord()
    {
        Cover();
        subtitle.Text = introductionData[0].text;
        Lesson.Voice.Say(introductionData[0].audio, TimeToVoice, dozu);
    }

    private void TapTablet()
    {
        tabletButton.isInteractive = false;
        Run.Sound.Play(introductionData[spellTextIndex].introSoundEffect);
        revealedBox.Pulse();
        if (!IsRubbed)
        {
            tabletButton.Object.Shown = false;
            Start(GoOn(revealedBox.Pulse()));
            return;
        }

        Start(Greet(TimeToVoice));
        unrevealedBox.Pulse().Then(() =>
        {
            tabletButton.Object.Shown = false;
            Start(OfferNext());
        });
    }

    private void LetRub()
    {
        (spellTextIndex, currentTime) = (0, Run.Clock.GameTime);
        subtitle.Text = "";
        Lesson.Voice.Hush();
        scratchCardManagerReference.CanScratch = true;
        rubHand.Shown = true;
    }

    private void Remind()
    {
        scratchCardManagerReference.CanScratch = rubHand.Shown = false;
        spellTextIndex = introductionData.Count - 1;
        Say(introductionData[spellTextIndex]);
    }

    private void Say(IntroductionDetails line)
    {
        subtitle.Text = line.text;
        Lesson.Voice.Say(line.audio, TimeToVoice, dozu);
        Start(OfferNext());
    }

    private void Progress_OnProgress(float progress)
    {
        var isTouched = Finger is not null;
        if (isTouched)
            currentTime = Run.Clock.GameTime;
        if (!scratchCardManagerReference.CanScratch)
        {
            Rustle(); // it feels the finger, but holds on
            if (isTouched && nextTextButton is { isInteractive: true, Object.Shown: true } && !Lesson.Voice.IsBusy)
                NextTextButton(); // who was told to rub, and does, needs no button
            return;
        }

        if (progress > FirstRub)
            rubHand.Shown = false;
        if (progress > rubbed)
            Rustle();

        rubbed = progress;
        ShowProgress(progress / revealedAmount);
        if (progress < revealedAmount)
            return;

        Reveal();
        Start(GoOn(after: null));
    }

    // Leaves or clay fly where the finger is.
    private void Rustle()
    {
        var now = Run.Clock.GameTime;
        if (now < lastRustle + RustleTime || Finger is not { } finger)
            return;

        lastRustle = now;
        Run.Sound.Play(rubbing);
        var place = unrevealedBox.Parent!.WorldPlace.Inward(finger);
        unrevealedBox.Parent!.Burst(CoverEffect, place);
    }

    /// <summary>The word is free.</summary>
    private void Reveal()
    {
        Run.Log.Write("Force Scratch Logic Called");
        ShowProgress(1);
        scratchCardManagerReference.CanScratch = unrevealedBox.Shown = rubHand.Shown = false;
        Run.Sound.Play(revealing);
        revealedBox.Burst("effect/spell");
        revealedBox.Pulse();
        Lesson.Voice.SayWord(Spell.spellName);
        if (Run.Story is { IsInputSuppressed: true, IsGameInProgress: true })
            Lesson.Tell("SpellDiscovered");
    }

    // From 0 to 1. One bead calls, those before it are done.
    private void ShowProgress(float part)
    {
        var done = (int)(Math.Clamp(part, 0, 1) * beads.Count);
        foreach (var (i, bead) in beads.Index())
        {
            var look = i < done ? beadDone : i == done ? beadNow : beadLater;
            if (bead.art != look && look == beadDone)
                bead.Object.Pulse();
            bead.art = look;
        }
    }

    private IEnumerator<Wait> Greet(double delay)
    {
        yield return Wait.Seconds(delay);
        var greeting = Run.Random.Pick(introductionClips);
        subtitle.Text = greeting.text;
        Lesson.Voice.Say(greeting.audio, by: dozu);
    }

    private IEnumerator<Wait> OfferNext()
    {
        yield return Wait.Seconds(TimeToButton);
        nextTextButton.Offer();
    }

    private IEnumerator<Wait> GoOn(Tween? after)
    {
        yield return after is null ? Wait.Seconds(TimeToRead) : after;
        Lesson.CurrentSpellPanel = SpellLearningPanels.InteractionPanel;
    }
}
