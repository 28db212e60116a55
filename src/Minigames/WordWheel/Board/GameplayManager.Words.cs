namespace Lumenwise.Minigames.WordWheel.Board;

// What is laid out when a level begins: rows of hidden words, and the wheel.
public sealed partial class GameplayManager
{
    private const int WordsInOneColumn = 3;
    private const float LargestScale = 1.3f;
    private const float LargestScaleWhenWide = 1.7f;
    private const float LargestPreview = 1.3f;
    private const float PreviewTile = 84; // view points from one to the next

    /// <summary>Around all columns. It shrinks until the board has room.</summary>
    public required GameObject board;

    /// <summary>The only column of a small level.</summary>
    public required GameObject targetWordsHolder;

    public required GameObject targetWordsHolder1;
    public required GameObject targetWordsHolder2;

    /// <summary>Below the line; each letter has one.</summary>
    public required GameObject petalsHolder;

    public required GameObject offeredLettersHolder;

    /// <summary>Spells what is being chosen.</summary>
    public required GameObject selectedLettersHolder;

    /// <summary>Jump up from a word that has opened.</summary>
    public required Particles wordStars;

    public required GameObject rowPrefab;
    public required GameObject cellPrefab;
    public required GameObject fillerPrefab;
    public required GameObject petalPrefab;
    public required GameObject letterPrefab;
    public required GameObject previewPrefab;

    /// <summary>What there is for the board above the wheel, in view points.</summary>
    public Vector2 room = new(610, 330);

    /// <summary>In a wide window the wheel is beside it, and takes so much of the width.</summary>
    public float wheelWidthWhenWide = 730;

    /// <summary>And the signs above and below it so much of the height.</summary>
    public float signsHeightWhenWide = 310;

    private Vector2 screen;

    /// <summary>Cells with a coin behind them.</summary>
    public List<Animator> bonusLetters { get; } = [];

    public List<TargetWord> rows { get; } = [];
    public List<OfferedLetter> wheel { get; } = [];

    public Art GetLetterSprite(string letter) => lettersSprites[letter is [>= 'a' and <= 'z'] ? letter[0] - 'a' : 0];

    private void CreateTargetWords()
    {
        var coins = Run.Random.Next(2) == 1 ? 0 : Run.Random.Next(1, Math.Max(2, LevelsParser.selectedPack + 1));
        var isSmall = !isBonus && targetWords.Count <= WordsInOneColumn;
        (targetWordsHolder.Shown, targetWordsHolder1.Shown, targetWordsHolder2.Shown) = (isSmall, !isSmall, !isSmall);
        if (isSmall)
        {
            for (var k = targetWords.Count - 1; k >= 0; k--)
                AddRow(targetWordsHolder, targetWords[k]);
            Start(FitFirst());
            return;
        }

        var words = isBonus ? [.. targetWords.Concat(solvedWords).OrderBy(word => word.Length)] : targetWords;
        for (var k = words.Count - 1; k >= 0; k--)
            AddRow(k >= words.Count / 2 ? targetWordsHolder1 : targetWordsHolder2, words[k]);
        if (targetWords.Count % 2 == 1)
            fillerPrefab.Copy(targetWordsHolder2);

        var hidden = rows.Where(row => !row.wordSolved).SelectMany(row => row.Cells).ToList();
        for (; coins > 0 && hidden.Count > 0; coins--)
        {
            var cell = Run.Random.Pick(hidden);
            hidden.Remove(cell);
            bonusLetters.Add(cell);
            cell.Play("BonusLetterIdle");
        }

        Start(FitFirst());
    }

    private void AddRow(GameObject column, string word)
    {
        var row = rowPrefab.Copy(column, Vector3.Zero).Get<TargetWord>()!;
        var isSolved = !targetWords.Contains(word);
        (row.word, row.wordSolved) = (word, isSolved);
        foreach (var letter in word)
        {
            var cell = cellPrefab.Copy(row.Object, Vector3.Zero);
            cell.Find("AnimationHolder/LetterImage")!.Get<Image>()!.art = GetLetterSprite($"{letter}");
            var look = cell.Find("AnimationHolder")!.Get<Animator>()!;
            row.Cells.Add(look);
            if (isSolved)
                look.Play("Solved");
        }

        rows.Add(row);
    }

    // When its rows are there.
    private IEnumerator<Wait> FitFirst()
    {
        yield return Wait.FrameEnd;
        FitBoard();
    }

    /// <summary>All cells are of one size: as large as the longest rows allow, and larger than usual for the first words. In a wide window the word that is being spelled has the same width.</summary>
    private void FitBoard()
    {
        screen = Run.Screen.Size;
        var (columns, isWide) = (board.Get<WordColumns>()!, Run.Screen.IsLaidDown);
        var free = isWide ? screen - new Vector2(wheelWidthWhenWide, signsHeightWhenWide) : room;
        columns.Free = isWide ? free : null;
        columns.Rebuild();
        var size = board.Frame!.Size;
        board.Scale = new Vector3(Math.Min(isWide ? LargestScaleWhenWide : LargestScale, Math.Min(free.X / size.X, free.Y / size.Y)));
        selectedLettersHolder.Scale = new Vector3(isWide ? Math.Min(LargestPreview, free.X / (wheel.Count * PreviewTile)) : 1);
    }

    // Its window can change its shape in the middle of a level.
    protected override void OnLateFrame()
    {
        if (screen != default && screen != Run.Screen.Size)
            FitBoard();
    }

    private void CreateOfferedLetters()
    {
        Run.Log.Write($" ---------offeredLetters.Count-------------{offeredLetters.Count}");
        MyCollections.shuffle(ref offeredLetters);
        string[] all = [.. offeredLetters, .. isBonus ? offeredBonusLetters : []];
        for (var k = 0; k < all.Length; k++)
        {
            var (petal, holder, angle) = (petalPrefab.Copy(petalsHolder, Vector3.Zero), letterPrefab.Copy(offeredLettersHolder, Vector3.Zero), k * 360f / all.Length);
            var letter = holder.Find("AnimationHolder/LetterHolder")!.Get<OfferedLetter>()!;
            petal.Turn = holder.Turn = angle;
            letter.Object.Turn = -angle;
            letter.Petal = petal;
            letter.letter = all[k];
            wheel.Add(letter);
            if (k >= offeredLetters.Count)
                letter.StandAside();

            var tile = previewPrefab.Copy(selectedLettersHolder, Vector3.Zero);
            (tile.Name, tile.Shown) = (all[k], false);
            tile.Find("LetterImage")!.Get<Image>()!.art = GetLetterSprite(all[k]);
        }
    }
}
