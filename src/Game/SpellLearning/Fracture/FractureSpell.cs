using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;
using Lumenwise.Game.SpellLearning.Pages;
using Lumenwise.Game.SpellLearning.Quiz;

namespace Lumenwise.Game.SpellLearning.Fracture;

/// <summary>Letters that fell over, and sentences that fly about in pieces. The child puts them right.</summary>
public sealed partial class FractureSpell : Component
{
    // In game seconds.
    private const double TimeToLook = 1;

    // Letters of a sentence shrink until it fits its tray.
    private const float LargestLetters = 44;
    private const float SmallestLetters = 28;
    private const float LetterStep = 2;

    // Of a piece without its letters, and from slot to slot.
    private const float Border = 48;
    private const float Gap = 10;
    private const float EmptySlot = 130;

    public List<LetterFractureCondition> CharactersConditions = [];

    /// <summary>From the first wobble to the fall.</summary>
    public float TimerForPreFracture = 2;

    public Clip? SpellPrecentingVo;

    /// <summary>Carries the word.</summary>
    public required GameObject GridForLetter;

    /// <summary>The tray with the slots.</summary>
    public required GameObject GridForWord;

    /// <summary>Carries the pieces that fly.</summary>
    public required GameObject Spawner_obj;

    /// <summary>Both ends of each row in which pieces fly.</summary>
    public List<Vector2> SpawnerPositionRef = [];

    public string WordParentCloneRef = "lesson/chunk";
    public string CloneRef_Word = "lesson/chunk-letter";
    public string WordCloneRef = "lesson/word";
    public string CloneRef_letters = "lesson/tile";
    public string CloneRef_wholeWord = "lesson/word-tile";
    public string CloneRef_Slots = "lesson/slot";
    public Color Highlight = Colours.Of(0xd9822fff);

    public Clip? HookSfx;
    public Clip? FracturingSound;
    public Clip? SuccessSound;
    public Clip? Hint;
    public Clip? Manipulated;
    public Clip? Picked;
    public Clip? Droped_In_box;
    public Clip? SwapSound;

    /// <summary>Shows how a word is caught, where that is new, and which letter has fallen.</summary>
    public required HelpingHand hand;

    private readonly List<ButtonPositionAdjuster> wordObjHint = [];

    /// <summary>How the lesson's word falls apart.</summary>
    public FractureGameDetails Details { get; set; } = new();

    public bool FractureWord { get; private set; }
    public bool FractureSentance { get; private set; }

    public string Word { get; set; } = "";
    public string Sentance { get; set; } = "";
    public string PreformChunk { get; set; } = "";
    public bool ChangeSeperator { get; set; }

    /// <summary>Reads the sentence that is to be built.</summary>
    public string SentanceReadOutVo { get; set; } = "";

    /// <summary>What can fall: pieces that were mended once do so no more.</summary>
    public List<string> FractureChunk { get; set; } = [];

    /// <summary>The next sentence is a new one.</summary>
    public bool ResetFracture { get; private set; } = true;

    private static SpellLearningTemplateUI Lesson => SpellLearningTemplateUI.Instance;
    private static SpellLearningFlowManager Flow => SpellLearningFlowManager.Instance;

    // A comma or the like: in a sentence it stands at the end of another word.
    private bool IsMark => !Word.Any(char.IsLetter);

    private IEnumerable<GameObject> Slots => GridForWord.Children;

    /// <summary>Shows the word, lets it wobble, and lets it fall.</summary>
    public void TryFractureLetter()
    {
        Clear();
        (FractureWord, hintCount) = (true, 0);
        if (Word.Length == 0)
        {
            TryFissure();
            return;
        }

        var word = Run.Content.Template(WordCloneRef)!.Copy(GridForLetter, Vector3.Zero).Get<ButtonPositionAdjuster>()!;
        (word.Object.Name, word.Content) = (ButtonPositionAdjuster.Normal, Word);
        var pieces = Details.WholeWordFracture ? [Word] : Word.Select(letter => $"{letter}");
        word.letters.Fill(Run.Content.Template(Details.WholeWordFracture ? CloneRef_wholeWord : CloneRef_letters)!, pieces, (copy, text) =>
        {
            var letter = copy.Get<FractureLetter>()!;
            letter.Text = text;
            if (text.Length > 1)
                copy.Frame!.Size = copy.Frame.Size with { X = letter.label.Measure().X + Border };
            letter.Look(isPicked: false);
        });
        Start(PresentingTime(word));
    }

    /// <summary>Cuts the sentence into pieces and lets them fly.</summary>
    public void SpawnWords()
    {
        Clear();
        (FractureSentance, ResetFracture) = (true, false);
        if (Details.TextHintEnable || Details.VoHintEnable || Details.TutorialVoEnable)
            CountHint();
        ShowHelp(true);
        LetLampHop();
        var texts = Sentance.Split(Sentance.Contains("<br>") ? "<br>" : " ");
        var inPlace = PreformChunk.Length == 0 ? [] : PreformChunk.Split(ChangeSeperator ? '*' : ',');
        var size = FindLetterSize(texts);
        List<ButtonPositionAdjuster> flying = [];
        foreach (var (i, text) in texts.Index())
        {
            var slot = Run.Content.Template(CloneRef_Slots)!.Copy(GridForWord);
            var piece = MakePiece(text, size);
            piece.SlotHolder = slot;
            wordObjHint.Add(piece);
            if (i < inPlace.Length && inPlace[i].Contains(text, StringComparison.OrdinalIgnoreCase))
                piece.Perform();
            else
                flying.Add(piece);
        }

        Scatter(flying);
        FitSlots();
        ShowCatch();
        Start(ReadSentence());
    }

    /// <summary>Puts all away, however far it was.</summary>
    public void Clear()
    {
        foreach (var holder in new[] { GridForLetter, GridForWord, Spawner_obj })
            holder.Clear();
        wordObjHint.Clear();
        Select(null);
        hand.Rest();
        FractureWord = FractureSentance = IsHintRunning = isHandedIn = false;
        StopSteps();
        HideControls();
    }

    /// <summary>The next lesson begins with nothing of this one.</summary>
    public void Forget()
    {
        Clear();
        ResetFracture = true;
        hasCaught = false;
        FractureChunk = [];
        Sentance = "";
    }

    /// <summary>The child could have asked for help once more.</summary>
    internal static void CountHint()
    {
        var hints = Metrics.HintButtonUsage;
        hints.screensThatProvideButton = ++hints.opportunitiesToClickButton;
    }

    private ButtonPositionAdjuster MakePiece(string text, float size)
    {
        var piece = Run.Content.Template(WordParentCloneRef)!.Copy(Spawner_obj).Get<ButtonPositionAdjuster>()!;
        (piece.Object.Name, piece.Content) = (ButtonPositionAdjuster.Normal, text);
        var width = 0f;
        piece.letters.Fill(Run.Content.Template(CloneRef_Word)!, text, (copy, character) =>
        {
            var letter = copy.Get<FractureLetter>()!;
            (letter.Text, letter.label.size) = ($"{character}", size);
            if (text.Equals(Word, StringComparison.OrdinalIgnoreCase) || IsMark && Word.Contains(character))
                letter.label.colour = Highlight;
            var room = WidthOf(letter.label, character);
            copy.Frame!.Size = new Vector2(room, copy.Frame.Size.Y);
            width += room;
        });
        piece.Object.Frame!.Size = piece.Object.Frame.Size with { X = width + Border };
        piece.Look();
        return piece;
    }

    // A blank alone has no width.
    private static float WidthOf(Label label, char character) => character == ' ' ? label.size * 0.28f : label.Measure().X;

    private float FindLetterSize(string[] texts)
    {
        var room = GridForWord.Frame!.Size.X - texts.Length * (Border + Gap);
        var size = LargestLetters;
        while (size > SmallestLetters && size * texts.Sum(text => text.Length) * 0.52f > room)
            size -= LetterStep;
        return size;
    }

    /// <summary>A slot is as wide as what is in it.</summary>
    private void FitSlots()
    {
        foreach (var slot in Slots)
            slot.Frame!.Size = slot.Frame.Size with { X = PieceIn(slot)?.Object.Frame!.Size.X ?? EmptySlot };
    }

    private static ButtonPositionAdjuster? PieceIn(GameObject slot) => slot.Children.Select(child => child.Get<ButtonPositionAdjuster>()).FirstOrDefault(piece => piece is not null);

    // The word is shown once more before it falls.
    private IEnumerator<Wait> PresentingTime(ButtonPositionAdjuster word)
    {
        Play(Details.HookSfx ?? HookSfx);
        word.group.TweenOpacity(0.3f, 0.3).Yoyo(4);
        Lesson.Voice.Say(SpellPrecentingVo, 0.1);
        yield return Wait.Until(() => !Lesson.Voice.IsBusy);
        yield return Wait.Seconds(TimeToLook);
        TryFissure();
    }

    // First what is to be done, then the sentence itself: who can't read it yet can hear it.
    private IEnumerator<Wait> ReadSentence()
    {
        Play(Details.HookSfx ?? HookSfx);
        yield return Wait.Until(() => !Lesson.Voice.IsBusy);
        if (Details.automaticTutorial && Details.SentanceInstructions is not null)
        {
            Lesson.Voice.Remark(Details.SentanceInstructions);
            yield return Wait.Until(() => !Lesson.Voice.IsBusy);
        }

        Lesson.Voice.Remark(SentanceReadOutVo);
    }

    private void StopSteps()
    {
        foreach (var step in new[] { nameof(PresentingTime), nameof(ReadSentence), nameof(StartFissure), nameof(SuccessCondition), nameof(HintStart) })
            Stop(step);
    }

    private void Play(Clip? sound) => Run.Sound.Play(sound);

    private void FinishWord()
    {
        Clear();
        SpellLearningInteractionUI.Instance.MoveToNextPanel();
    }

    // The child can read it until its picture comes.
    private void FinishSentence()
    {
        FractureSentance = false;
        QuizPanel.Instance.CheckForCorrectAnswers(true);
    }
}
