namespace Lumenwise.Game.SpellLearning.Fracture;

/// <summary>Opens the puzzles of a lesson, and counts down until a piece falls.</summary>
public sealed class SpellLearningFlowManager : Component
{
    private const double WobbleTime = 0.4;
    private const int Wobbles = 6;

    public required FractureSpell SpellThings;

    /// <summary>Game seconds until a piece wobbles.</summary>
    public float TimerForWordFracture = 5;

    /// <summary>And from there until it falls.</summary>
    public float delay = 2;

    public int maxFractureCount = 1;

    /// <summary>The clock, and the seconds that it shows.</summary>
    public required GameObject TimerUI;

    public required Label timerText;
    public Clip? tick;
    public Clip? AudioVo_SentanceFracture;

    /// <summary>Where letters are mended: on the word's card, or below the tray.</summary>
    public Vector2 wordControls;

    public Vector2 sentenceControls;

    /// <summary>Where the tick shines: beside what was mended, never on it.</summary>
    public Vector2 wordTick;

    public Vector2 sentenceTick;
    public required GameObject tray;

    private ButtonPositionAdjuster? currentGroup;
    private int fractureCount;
    private double left;

    /// <summary>A countdown runs.</summary>
    public bool CanFracture { get; private set; }

    /// <summary>The piece wobbles already.</summary>
    public bool fracturingProcess { get; private set; }

    private int Shown => Math.Max(0, (int)Math.Ceiling(left - delay));

    /// <summary>The lesson's word falls apart.</summary>
    public void OpenWord() => Open(isSentence: false);

    /// <summary>A sentence flies about in pieces.</summary>
    public void OpenSentance() => Open(isSentence: true);

    /// <summary>Nothing of it is left, however far it was.</summary>
    public void Close()
    {
        reset();
        SpellThings.Clear();
        Object.Shown = false;
    }

    public void reset()
    {
        CanFracture = fracturingProcess = TimerUI.Shown = false;
        currentGroup = null;
    }

    /// <summary>Starts the countdown, as often as there may be one.</summary>
    public void audioPlay()
    {
        if (CanFracture || fractureCount >= maxFractureCount || SpellThings.FindPieceToFall() is not { } piece)
            return;

        fractureCount++;
        (currentGroup, left, CanFracture) = (piece, TimerForWordFracture + delay, true);
        piece.Object.Name = ButtonPositionAdjuster.Chosen;
        TimerUI.Shown = true;
        Tick();
    }

    /// <summary>The countdown is off.</summary>
    public void stopPLay()
    {
        if (currentGroup is { } piece && piece.Exists())
        {
            piece.group.StopTweens();
            piece.group.opacity = 1;
            if (piece.Object.Name == ButtonPositionAdjuster.Chosen)
                piece.Object.Name = ButtonPositionAdjuster.Normal;
        }

        reset();
    }

    protected override void OnFrame()
    {
        if (!CanFracture || !SpellThings.Details.CanSentanceFracture)
            return;

        var before = Shown;
        left -= Run.Clock.FrameTime;
        if (Shown != before)
            Tick();
        if (!fracturingProcess && left <= delay)
            Wobble();
        if (left > 0)
            return;

        var hasPiece = SpellThings.FindPieceToFall() is not null;
        if (!hasPiece)
        {
            left = TimerForWordFracture;
            return;
        }

        SpellThings.FissureSentance();
        stopPLay();
        SpellThings.TestForSentanceBox();
    }

    private void Open(bool isSentence)
    {
        reset();
        fractureCount = 0;
        (Object.Shown, tray.Shown) = (true, isSentence);
        SpellThings.SuccessScreen.Shown = false;
        SpellThings.InteractionUI.Frame!.At = isSentence ? sentenceControls : wordControls;
        SpellThings.SuccessScreen.Frame!.At = isSentence ? sentenceTick : wordTick;
        if (isSentence)
            SpellThings.SpawnWords();
        else
            SpellThings.TryFractureLetter();
    }

    private void Wobble()
    {
        fracturingProcess = true;
        currentGroup?.group.TweenOpacity(0.3f, WobbleTime).Yoyo(Wobbles);
        currentGroup?.Object.ShakeTurn(4, delay, swings: 8, fades: false);
        SpellLearningTemplateUI.Instance.Voice.Remark(AudioVo_SentanceFracture);
        SpellThings.TestForSentanceBox();
    }

    private void Tick()
    {
        timerText.text = $"{Shown}";
        Run.Sound.Play(tick);
    }
}
