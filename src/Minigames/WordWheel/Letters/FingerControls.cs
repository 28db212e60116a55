namespace Lumenwise.Minigames.WordWheel.Letters;

/// <summary>The finger on the wheel: it strings letters into a word, and what it lets go of is looked at.</summary>
public sealed class FingerControls : Component
{
    // In units: 100 view points.
    private const float PressReach = 0.8f;
    private const float Reach = 0.6f;
    private const float TurnReach = 0.7f;
    private const float StrideLength = 0.2f;

    /// <summary>As a cosine. A straight stroke past a letter turns less.</summary>
    private const float Turn = 0.82f;

    /// <summary>A finger that stays so long has arrived, in game seconds.</summary>
    private const double RestTime = 0.25;

    /// <summary>So long a child looks for the second letter, in game seconds.</summary>
    private const double ThinkingTime = 1;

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

    /// <summary>The last strides of the finger.</summary>
    private readonly List<Vector2> trail = [];

    private double strodeAt;
    private int? finger;
    private Vector2 screen;

    public List<OfferedLetter> listOfSelectedLetters { get; } = [];
    public List<string> finishedWords { get; } = [];
    public List<string> finishedAdditionalWords { get; } = [];
    public int consecutiveWordsFound { get; private set; }

    public bool holdingDownFinger => finger is not null;

    /// <summary>Where it is on the canvas.</summary>
    internal Vector2 At { get; private set; }

    private static GameplayManager Game => GameplayManager.gameplayManager;

    private bool HasTurned => trail.Count == 4 && Vector2.Dot(Vector2.Normalize(trail[1] - trail[0]), Vector2.Normalize(trail[3] - trail[2])) < Turn;

    // Or his other hand lies there, and covers a letter.
    private bool MayBeHand => listOfSelectedLetters.Count == 1 && Run.Clock.GameTime > strodeAt + ThinkingTime;

    private bool IsBlocked => GameplayManager.gameFinished || Run.Clock.IsHeld || Run.Clock.IsAway;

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
        Game.ShowWay();
    }

    public void ExtraWordFound() => Game.TakeIntoJar();

    /// <summary>Its middle.</summary>
    public static Vector2 GetObjectPositionInCanvasPosition(GameObject rt) => rt.Frame!.Box.In(rt.WorldPlace).Middle;

    // Every stretch of its way counts, however quick it was.
    protected override void OnFrame()
    {
        if (screen != Run.Screen.Size) // the letters have gone from under the finger
        {
            screen = Run.Screen.Size;
            BreakOff();
            petals.StopStream();
            finger = null;
        }

        foreach (var happened in Run.Input.Events)
            switch (happened)
            {
                case PressEvent press when (listOfSelectedLetters.Count == 0 || MayBeHand && IsOnLetter(press)) && IsForWheel(press.Finger):
                    BreakOff();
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

        if (IsBlocked)
            BreakOff();
        else if (holdingDownFinger && Run.Clock.GameTime > strodeAt + RestTime)
            Take(Nearest(At, Reach));
    }

    protected override void OnDisabled() => finger = null;

    /// <summary>Not for a panel, even if that one is just going. A stroke may begin on the button between the letters.</summary>
    private bool IsForWheel(int touch) => Run.Pointing.HolderOf(touch) is not { } holder || holder.Parent == Game.offeredLettersHolder.Parent;

    private bool IsOnLetter(PressEvent press) => Nearest(Object.Canvas!.FromView(press.At), PressReach) is not null;

    private void Press(PressEvent press)
    {
        (finger, At) = (press.Finger, Object.Canvas!.FromView(press.At));
        PutObject();
        if (IsBlocked)
            return;

        petals.Play();
        trail.Clear();
        Stride(At);
        Take(Nearest(At, PressReach));
    }

    private void GoTo(Vector2 view)
    {
        var (from, to) = (At, Object.Canvas!.FromView(view));
        At = to;
        PutObject();
        if (IsBlocked)
            return;

        var strides = (int)MathF.Ceiling((to - from).Length() / StrideLength);
        for (var i = 1; i <= strides; i++)
            ComeTo(Vector2.Lerp(from, to, i / (float)strides));
    }

    /// <summary>Takes the letter that is there, and the one where the finger has turned: who only passes by goes straight on.</summary>
    private void ComeTo(Vector2 to)
    {
        Take(Nearest(to, MeetingReach(Game.wheel)));
        if (trail.Count > 0 && (to - trail[^1]).Length() < StrideLength * 0.9f)
            return;

        Stride(to);
        if (HasTurned && Nearest((trail[1] + trail[2]) / 2, TurnReach) is { IsPicked: false } met)
            Take(met);
    }

    private void Stride(Vector2 to)
    {
        strodeAt = Run.Clock.GameTime;
        trail.Add(to);
        if (trail.Count > 4)
            trail.RemoveAt(0);
    }

    private void Release()
    {
        if (!IsBlocked) // a second finger may just have opened a panel
        {
            if (listOfSelectedLetters.Count > 0 && Nearest(At, Reach) is { IsPicked: false } last)
                Take(last); // it was all but there
            CheckIfSelectedLettersAreValid();
        }

        petals.StopStream();
        finger = null;
    }

    private void PutObject() => Object.WorldPosition = new Vector3(At, 0);

    private static OfferedLetter? Nearest(Vector2 to, float within)
    {
        var (best, nearest) = (within * within, default(OfferedLetter));
        foreach (var letter in Game.wheel)
            if ((letter.Middle - to).LengthSquared() is var distance && distance < best)
                (best, nearest) = (distance, letter);
        return nearest;
    }

    /// <summary>On a full wheel a straight stroke passes close by the letter between two others, and must not take it.</summary>
    private static float MeetingReach(List<OfferedLetter> wheel)
    {
        if (wheel.Count < 4)
            return Reach;

        var (one, between, other) = (wheel[0].Middle, wheel[1].Middle, wheel[2].Middle);
        return Math.Min(Reach, (between - (one + other) / 2).Length() / 2);
    }

    private void Take(OfferedLetter? letter)
    {
        if (letter is null)
            return;

        if (!letter.IsPicked)
        {
            if (listOfSelectedLetters.Count == 0)
                preview.Clear();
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

    private void BreakOff()
    {
        if (listOfSelectedLetters.Count == 0)
            return;

        LetGo();
        preview.Clear();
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
        GameplayManager.KnowsHow();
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
