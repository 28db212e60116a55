namespace Lumenwise.Minigames.WordWheel.Letters;

/// <summary>The finger on the wheel: it strings letters into a word, and what it lets go of is looked at.</summary>
public sealed class FingerControls : Component
{
    // In units: 100 view points.
    private const float PressReach = 0.8f;
    private const float Reach = 0.6f;
    private const float Clearance = 0.18f;

    /// <summary>So long the word itself is heard, in game seconds.</summary>
    private const double WordTime = 1;

    /// <summary>So many good words in a row are praised.</summary>
    private const int PraiseAfter = 3;

    public required Preview preview;
    public required Animator consecutiveWordsAnimator;

    /// <summary>One of them is shown.</summary>
    public List<GameObject> consecutiveWordsSprites = [];

    /// <summary>Falls off the finger while it is down.</summary>
    public required Particles petals;

    private int? finger;

    public List<OfferedLetter> listOfSelectedLetters { get; } = [];
    public List<string> finishedWords { get; } = [];
    public List<string> finishedAdditionalWords { get; } = [];
    public int consecutiveWordsFound { get; private set; }

    public bool holdingDownFinger => finger is not null;

    /// <summary>Where it is on the canvas.</summary>
    internal Vector2 At { get; private set; }

    private static GameplayManager Game => GameplayManager.gameplayManager;

    private bool IsBlocked => GameplayManager.gameFinished || Run.Clock.IsHeld;

    /// <summary>What the finger has spelled is on the board, goes into the jar, or is no word.</summary>
    public void CheckIfSelectedLettersAreValid()
    {
        if (listOfSelectedLetters.Count == 0)
            return;

        var word = string.Concat(listOfSelectedLetters.Select(letter => letter.letter));
        if (word.Length < 2)
            Reject();
        else if (finishedWords.Contains(word))
            Remind(word);
        else if (Game.targetWords.Contains(word))
            Solve(word);
        else if (finishedAdditionalWords.Contains(word))
            preview.Play("AlreadyFoundWord");
        else if (ExtraWordUtil.instance.isExtraWord(word))
        {
            Run.Log.Write($"{word}  ------------------- ");
            finishedAdditionalWords.Add(word);
            ExtraWordFound();
            preview.Play("AdditionalWord");
            GameplayManager.Play(sounds => sounds.wordSolved);
            Praise(word);
        }
        else if (Game.solvedWords.Contains(word))
            Remind(word);
        else
            Reject();
        LetGo();
        Game.ShowFirstWay();
    }

    public void ExtraWordFound() => Game.TakeIntoJar();

    // Every stretch of its way counts, however quick it was.
    protected override void OnFrame()
    {
        foreach (var happened in Run.Input.Events)
            switch (happened)
            {
                case PressEvent press when listOfSelectedLetters.Count == 0: // a hand that only rests there gives way
                    Press(press);
                    break;
                case MoveEvent move when move.Finger == finger:
                    GoTo(move.At);
                    break;
                case ReleaseEvent release when release.Finger == finger:
                    GoTo(release.At);
                    Release();
                    break;
            }

        if (IsBlocked && listOfSelectedLetters.Count > 0)
            LetGo();
    }

    protected override void OnDisabled() => finger = null;

    private void Press(PressEvent press)
    {
        (finger, At) = (press.Finger, Object.Canvas!.FromView(press.At));
        PutObject();
        if (IsBlocked)
            return;

        petals.Play();
        Take(Nearest(PressReach));
    }

    private void GoTo(Vector2 view)
    {
        var (from, to) = (At, Object.Canvas!.FromView(view));
        At = to;
        PutObject();
        if (IsBlocked)
            return;

        for (var passed = -1f; FindNext(from, to, ref passed) is { } letter;)
            Take(letter);
    }

    private void Release()
    {
        if (!IsBlocked && listOfSelectedLetters.Count > 0 && Nearest(Reach) is { IsPicked: false } last)
            Take(last); // it was all but there
        CheckIfSelectedLettersAreValid();
        petals.StopStream();
        finger = null;
    }

    private void PutObject() => Object.WorldPosition = new Vector3(At, 0);

    /// <summary>The letter into which the stretch leads next.</summary>
    /// <param name="passed">How far along the stretch the last one was.</param>
    private OfferedLetter? FindNext(Vector2 from, Vector2 to, ref float passed)
    {
        var (way, reach, first, next) = (to - from, ReachOn(Game.wheel), 2f, default(OfferedLetter));
        if (way == Vector2.Zero)
            return null;

        foreach (var letter in Game.wheel)
        {
            var away = from - letter.Middle;
            var (a, b, c) = (way.LengthSquared(), Vector2.Dot(away, way), away.LengthSquared() - reach * reach);
            if (c <= 0 || b * b < a * c)
                continue; // it begins there already, or leads past

            var entry = (-b - MathF.Sqrt(b * b - a * c)) / a;
            if (entry >= 0 && entry <= 1 && entry > passed && entry < first)
                (first, next) = (entry, letter);
        }

        passed = first;
        return next;
    }

    private OfferedLetter? Nearest(float within)
    {
        var (best, nearest) = (within * within, default(OfferedLetter));
        foreach (var letter in Game.wheel)
            if ((letter.Middle - At).LengthSquared() is var distance && distance < best)
                (best, nearest) = (distance, letter);
        return nearest;
    }

    /// <summary>On a full wheel a straight stroke passes close by the letter between two others, and must not take it.</summary>
    private static float ReachOn(List<OfferedLetter> wheel)
    {
        if (wheel.Count < 4)
            return Reach;

        var (one, between, other) = (wheel[0].Middle, wheel[1].Middle, wheel[2].Middle);
        return Math.Min(Reach, (between - (one + other) / 2).Length() - Clearance);
    }

    private void Take(OfferedLetter? letter)
    {
        if (letter is null)
            return;

        if (!letter.IsPicked)
        {
            if (listOfSelectedLetters.Count == 0)
                preview.Begin();
            letter.IsPicked = true;
            listOfSelectedLetters.Add(letter);
            preview.Add(letter.letter);
            SoundManager.Instance.PlayHigher(SoundManager.Instance.letterSelected, listOfSelectedLetters.Count - 1);
        }
        else if (listOfSelectedLetters.Count > 1 && listOfSelectedLetters[^2] == letter)
        {
            listOfSelectedLetters[^1].IsPicked = false;
            listOfSelectedLetters.RemoveAt(listOfSelectedLetters.Count - 1);
            preview.DropLast();
        }
    }

    private void LetGo()
    {
        foreach (var letter in listOfSelectedLetters)
            letter.IsPicked = false;
        listOfSelectedLetters.Clear();
    }

    private void Solve(string word)
    {
        finishedWords.Add(word);
        preview.Play("CorrectWord");
        GameplayManager.Play(sounds => sounds.wordSolved);
        Game.rows.Find(row => row.word == word)!.ShowWord();
        if (finishedWords.Count == Game.targetWords.Count)
        {
            GameplayManager.gameFinished = true;
            SpokenWord.Say(word);
            Game.LevelFinished();
        }
        else
            Praise(word);
    }

    /// <summary>Its cells nod.</summary>
    private void Remind(string word)
    {
        preview.Play("AlreadyFoundWord");
        Game.rows.Find(row => row.word == word)?.Nod();
    }

    private void Reject()
    {
        preview.Play("WrongWord");
        consecutiveWordsFound = 0;
        GameplayManager.Play(sounds => sounds.wrongWord);
    }

    private void Praise(string word)
    {
        SpokenWord.Say(word);
        if (++consecutiveWordsFound % PraiseAfter != 0)
            return;

        var chosen = Run.Random.Next(consecutiveWordsSprites.Count);
        for (var i = 0; i < consecutiveWordsSprites.Count; i++)
            consecutiveWordsSprites[i].Shown = i == chosen;
        consecutiveWordsAnimator.Play("GameTextAnimation", anew: true);
        Start(SayPraise(consecutiveWordsSprites[chosen].Find("PraiseWord")!.Get<Label>()!.text!));
    }

    private static IEnumerator<Wait> SayPraise(string praise)
    {
        yield return Wait.Seconds(WordTime);
        SpokenWord.Say(praise);
    }
}
