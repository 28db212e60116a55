namespace Lumenwise.Game.SpellLearning.Fracture;

// The pieces of a sentence are caught and put into their slots.
public sealed partial class FractureSpell
{
    private const float FlyingScale = 1.05f;
    private const float Wing = 62; // what it reaches beyond its piece
    private const float SmallestGap = 0.25f; // of the largest
    private const int TouchesBeforeHelp = 3;

    private GameObject? previousParent;
    private bool hasCaught;
    private int touches; // since the child last carried a piece itself
    private bool isHandedIn;

    // What was handed in, or what a hint shows, stays as it is.
    private bool IsLocked => isHandedIn || IsHintRunning;

    public void PointerDown(ButtonPositionAdjuster chunk)
    {
        if (!chunk.Clickable || !chunk.IsNormal || IsLocked || FractureWord)
            return;

        previousParent = chunk.Object.Parent;
        chunk.Object.StopTweens();
        chunk.Look(isHeld: true);
        Stop(nameof(ReadSentence));
        Play(Details.Picked ?? Picked);
        Lesson.Voice.ReadOnce(chunk.Content); // every piece says what it is
    }

    /// <summary>A piece that was only touched flies on, or stays where it stands. After a few touches the helping hand carries it: not every child can hold and move at once.</summary>
    public void LetGo(ButtonPositionAdjuster chunk)
    {
        if (!chunk.IsNormal || FractureWord || IsLocked)
            return;

        if (chunk.Object.Parent != Spawner_obj)
        {
            chunk.Place(chunk.Object.Parent!);
            return;
        }

        if (++touches > TouchesBeforeHelp && Slots.FirstOrDefault(slot => PieceIn(slot) is null) is { } gap)
        {
            var start = chunk.Object.WorldPosition;
            Put(chunk, gap);
            hand.Carry(chunk.Object, start);
            return;
        }

        chunk.Look();
        chunk.StartAnimation();
        ShowCatch();
    }

    public void OnDrag(ButtonPositionAdjuster chunk, Vector2 view)
    {
        if (!CanBeMoved(chunk))
            return;

        if (chunk.Object.Parent != Spawner_obj)
        {
            chunk.Object.MoveTo(Spawner_obj);
            chunk.Object.Scale = new Vector3(FlyingScale, FlyingScale, 1);
            FitSlots();
            TestForSentanceBox();
        }

        chunk.Object.StopTweens();
        chunk.Object.Index = Spawner_obj.Children.Length; // in front
        chunk.Object.Position = new Vector3(Spawner_obj.WorldPlace.Inward(Spawner_obj.Canvas!.FromView(view)), 0);
        chunk.Look(isHeld: true);
    }

    public void OnEndDrag(ButtonPositionAdjuster chunk, Vector2 view)
    {
        if (!CanBeMoved(chunk))
            return;

        if (SlotAt(view) is { } slot)
        {
            Put(chunk, slot);
            touches = 0;
        }
        else
        {
            FlyBack(chunk);
            ShowCatch();
        }
    }

    /// <summary>All slots are full, and no piece flies. Then the child can say that it is done, also while letters lie on the bench.</summary>
    public bool TestForSentanceBox()
    {
        var isFull = !Flow.fracturingProcess && Spawner_obj.Children.All(child => child.Get<ButtonPositionAdjuster>() is null) && Slots.All(slot => PieceIn(slot) is not null);
        var isMending = Slots.Any(slot => PieceIn(slot) is { HasFallen: true });
        ShowHelp(!isFull || isMending);
        WinButton.Object.Frame!.At = isMending ? donePlaceAtBench : donePlace;
        if (isFull)
            WinButton.Offer();
        else
            WinButton.Withdraw();
        return isFull;
    }

    /// <summary>The pieces say the sentence, and all letters stand. Equal pieces may change places.</summary>
    public bool TestForSentanceMatch() =>
        Slots.All(slot => PieceIn(slot) is { HasFallen: false }) && WithoutBlanks(string.Concat(Slots.Select(slot => PieceIn(slot)?.Content))) == WithoutBlanks(Sentance.Replace("<br>", ""));

    /// <summary>The child says that it is done.</summary>
    public void ButtonTOSuccessCondition()
    {
        Flow.stopPLay();
        if (!TestForSentanceBox())
            return;

        isHandedIn = true;
        Play(Details.Manipulated ?? Manipulated);
        HideControls();
        if (TestForSentanceMatch())
        {
            foreach (var piece in Slots.Select(slot => PieceIn(slot)!))
                piece.frame?.art = right;
            Play(Details.SuccessSound ?? SuccessSound);
            Quiz.QuizPanel.Instance.Accept();
            Start(SuccessCondition(isWord: false));
            return;
        }

        foreach (var slot in Slots)
            slot.Shake(new Vector2(12, 0), 0.5, randomness: 0);
        Quiz.QuizPanel.Instance.CheckForCorrectAnswers(false);
    }

    private bool CanBeMoved(ButtonPositionAdjuster chunk) => !IsLocked && !FractureWord && chunk is { Clickable: true, IsNormal: true };

    // Widest first, each into the row with the most room: so none flies into another, however long it is.
    private void Scatter(List<ButtonPositionAdjuster> pieces)
    {
        var rows = SpawnerPositionRef.Chunk(2).Select(ends => (Ends: ends, Pieces: new List<ButtonPositionAdjuster>())).ToArray();
        Run.Random.Shuffle(rows);
        foreach (var piece in pieces.OrderByDescending(WidthInAir))
            rows.MinBy(row => row.Pieces.Sum(WidthInAir)).Pieces.Add(piece);

        foreach (var (ends, row) in rows)
        {
            var inOrder = row.ToArray();
            Run.Random.Shuffle(inOrder);
            var gaps = Enumerable.Range(0, row.Count + 1).Select(_ => SmallestGap + (1 - SmallestGap) * Run.Random.NextSingle()).ToArray();
            var scale = Math.Max(0, ends[1].X - ends[0].X - row.Sum(WidthInAir)) / gaps.Sum();
            var x = ends[0].X;
            foreach (var (i, piece) in inOrder.Index())
            {
                var half = WidthInAir(piece) / 2;
                x += gaps[i] * scale + half;
                piece.Object.Position = new Vector3(x, ends[0].Y, 0);
                piece.PositionRecord(Math.Min(gaps[i], gaps[i + 1]) * scale / 2);
                x += half;
            }
        }
    }

    // Where it is new: at once to whoever has caught none yet, later to whoever does nothing.
    private void ShowCatch()
    {
        if (Details.automaticTutorial)
            hand.Watch(FindCatch, atOnce: !hasCaught);
    }

    // The first piece that flies, and where it belongs.
    private (GameObject From, GameObject? To)? FindCatch() =>
        !IsLocked && wordObjHint.Find(piece => piece.IsNormal && piece.Object.Parent == Spawner_obj) is { } piece ? (piece.Object, piece.SlotHolder) : null;

    private static float WidthInAir(ButtonPositionAdjuster piece) => piece.Object.Frame!.Size.X * FlyingScale + 2 * Wing;

    // The nearest one that takes a piece: nobody has to aim.
    private GameObject? SlotAt(Vector2 view)
    {
        var at = GridForWord.Canvas!.FromView(view);
        return GridForWord.Frame!.Covers(at) ? Slots.Where(slot => PieceIn(slot) is not { } piece || CanBeMoved(piece)).MinBy(slot => Math.Abs(slot.WorldPosition.X - at.X)) : null;
    }

    private void Put(ButtonPositionAdjuster chunk, GameObject slot)
    {
        var occupant = PieceIn(slot);
        Play(occupant is null ? Details.Droped_In_box ?? Droped_In_box : Details.SwapSound ?? SwapSound);
        if (occupant is not null)
        {
            if (previousParent is { IsDestroyed: false } former && former != Spawner_obj && former != slot && PieceIn(former) is null)
                occupant.Place(former);
            else
                FlyBack(occupant);
        }

        chunk.Place(slot);
        hasCaught = true;
        if (Details.CanSentanceFracture && FractureChunk.Contains(WithoutBlanks(chunk.Content)) && Run.Random.NextSingle() < Details.PercentageSentanceFracture)
            Flow.audioPlay();
        FitSlots();
        TestForSentanceBox();
    }

    private void FlyBack(ButtonPositionAdjuster chunk)
    {
        if (chunk.Object.Parent != Spawner_obj)
            chunk.Object.MoveTo(Spawner_obj);
        chunk.Object.StopTweens();
        chunk.Object.Scale = new Vector3(FlyingScale, FlyingScale, 1);
        chunk.Look();
        chunk.Object.TweenPosition(chunk.StartPosition, 0.4).Then(chunk.StartAnimation);
    }
}
