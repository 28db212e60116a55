namespace Lumenwise.Game.SpellLearning.Fracture;

// A fallen letter is chosen, mirrored and turned until it stands.
public sealed partial class FractureSpell
{
    // In game seconds.
    private const double TimeToCheer = 1;
    private const double TimeToEnjoy = 2;
    private const double LiftTime = 0.3;
    private const double TimeToSee = 0.25; // a double click is one: mirrored twice, a letter lies as it lay

    // A piece that fell is mended below the tray, with room between its letters.
    private const float BenchScale = 1.25f;
    private const float BenchWidth = 580;
    private const float BenchGap = 18;

    public required GameObject InteractionUI;

    /// <summary>Where a piece is mended.</summary>
    public required GameObject bench;

    public required Button HorizontalButton;
    public required Button VerticalButton;
    public required Button RotationClockButton;
    public required Button RotationAntiClockButton;
    public required Button NavigationButtonBack;
    public required Button NavigationButtonNext;
    public required Button WinButton;

    /// <summary>Where that stands as long as nothing is to be mended, and beside the bench.</summary>
    public Vector2 donePlace;

    public Vector2 donePlaceAtBench;
    public required GameObject SuccessScreen;

    private ButtonPositionAdjuster? mended;
    private FractureLetter? wordObject;
    private double seen;

    /// <summary>The letter that the buttons mirror and turn.</summary>
    public FractureLetter? WordObject => wordObject;

    /// <summary>A letter was tapped.</summary>
    public void ButtonClick(ButtonPositionAdjuster chunk, FractureLetter letter)
    {
        if (!chunk.HasFallen || IsLocked)
        {
            LetGo(chunk);
            return;
        }

        if (wordObject is null && Details.automaticTutorial)
            Lesson.Voice.Remark(Details.SentanceFactureVO);
        mended = chunk;
        SetWord(CanFall(letter) ? letter : chunk.Letters.FirstOrDefault(CanFall) ?? letter);
    }

    public void SetWord(FractureLetter piece)
    {
        Select(piece);
        Play(Details.Picked ?? Picked);
        var rule = RuleOf(piece);
        var canTurn = rule is null or { Rotation: not 0 };
        var canFlipAcross = rule is null || rule.Scale.Exists(code => code is 1 or 2);
        var canFlipDown = rule is null || rule.Scale.Exists(code => code is 0 or 1);
        InteractionUI.Shown = true;
        (RotationClockButton.Object.Shown, RotationAntiClockButton.Object.Shown) = (canTurn, canTurn);
        (HorizontalButton.Object.Shown, VerticalButton.Object.Shown) = (canFlipAcross, canFlipDown);
        NavigationButtonBack.Object.Shown = NavigationButtonNext.Object.Shown = mended!.Letters.Count(CanFall) > 1;
    }

    public void MoveForward() => Move(1);
    public void MoveBackward() => Move(-1);
    public void flipHorizontal() => Change(letter => letter.FlipAcross());
    public void flipVertical() => Change(letter => letter.FlipDown());
    public void RotateClockWise() => Change(letter => letter.TurnBy(StepOf(letter)));
    public void RotateAntiClockWise() => Change(letter => letter.TurnBy(-StepOf(letter)));

    // A whole word lies on its head, never on its side: there it would not fit its card.
    private float StepOf(FractureLetter letter) => RuleOf(letter) is { Rotation: not 0 } rule ? rule.Rotation : letter.Text.Length > 1 ? 2 * FirstTurn : FirstTurn;

    private void Change(Action<FractureLetter> change)
    {
        if (wordObject is not { } letter || !letter.Exists() || Run.Clock.GameTime < seen)
            return;

        change(letter);
        seen = Run.Clock.GameTime + TimeToSee;
        Play(Details.Manipulated ?? Manipulated);
        letter.Look(isPicked: true);
        if (mended!.Letters.All(one => one.IsUpright))
            Mend(mended);
    }

    // To the next letter that can fall, once round at most.
    private void Move(int way)
    {
        if (mended is null || wordObject is null)
            return;

        var letters = mended.Letters;
        var at = Array.IndexOf(letters, wordObject);
        for (var steps = 0; steps < letters.Length; steps++)
        {
            at = (at + way + letters.Length) % letters.Length;
            if (!CanFall(letters[at]))
                continue;

            SetWord(letters[at]);
            return;
        }
    }

    private void Select(FractureLetter? piece)
    {
        if (wordObject.Exists())
            wordObject.Look(isPicked: false);
        wordObject = piece;
        piece?.Look(isPicked: true);
    }

    private void Mend(ButtonPositionAdjuster piece)
    {
        Select(null);
        mended = null;
        InteractionUI.Shown = false;
        foreach (var letter in piece.Letters)
            letter.Look(isPicked: false, isDone: true);
        Play(Details.SuccessSound ?? SuccessSound);
        piece.Object.Burst("effect/stars");
        if (FractureWord)
        {
            piece.Object.Name = ButtonPositionAdjuster.Normal;
            Start(SuccessCondition(isWord: true));
            return;
        }

        FractureChunk.Remove(WithoutBlanks(piece.Content));
        PutBack(piece);
        FitSlots();
        TestForSentanceBox();
    }

    /// <summary>Out of the tray, to where its letters are large enough for a finger.</summary>
    private void LiftOut(ButtonPositionAdjuster piece)
    {
        piece.letters.Get<RowLayout>()!.spacing = new Vector2(BenchGap, 0);
        piece.Object.Frame!.Size += new Vector2(BenchGap * piece.Letters.Length, 0);
        var place = piece.Object.Parent!.WorldPlace.Inward(bench.WorldPlace.Outward(Vector2.Zero));
        var scale = Math.Min(BenchScale, BenchWidth / piece.Object.Frame.Size.X);
        piece.Object.TweenPosition(new Vector3(place, 0), LiftTime);
        piece.Object.TweenScale(new Vector3(scale, scale, 1), LiftTime);
    }

    /// <summary>As it was before it fell.</summary>
    private static void PutBack(ButtonPositionAdjuster piece)
    {
        piece.Object.Name = ButtonPositionAdjuster.Normal;
        piece.letters.Get<RowLayout>()!.spacing = Vector2.Zero;
        piece.Object.Frame!.Size -= new Vector2(BenchGap * piece.Letters.Length, 0);
        piece.Place(piece.Object.Parent!);
    }

    /// <summary>Well done! Then the lesson goes on.</summary>
    private IEnumerator<Wait> SuccessCondition(bool isWord)
    {
        HideControls();
        yield return Wait.Seconds(TimeToCheer);
        SuccessScreen.Shown = true;
        SuccessScreen.Get<TweenAnimation>()?.Restart();
        if (isWord)
            Lesson.Voice.SayWord(Lesson.Spell.spellName);
        yield return Wait.Seconds(TimeToEnjoy);
        SuccessScreen.Shown = false;
        ResetFracture = true;
        if (isWord)
            FinishWord();
        else
            FinishSentence();
    }
}
