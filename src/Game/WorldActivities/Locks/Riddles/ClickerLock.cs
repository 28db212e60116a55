using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>Boards shoot up around a thing: the child taps those that fit the line above.</summary>
public sealed class ClickerLock : Component
{
    private const string Activity = "Clicker Lock";

    // In game seconds.
    private const double TimeBetweenBoards = 0.5;
    private const double TimeToShakeHead = 0.6;
    private const double TimeToOpen = 0.1;
    private const double TimeToSink = 0.5;

    /// <summary>What to look for.</summary>
    public string line = "";

    public int totalCorrectCount;

    /// <summary>Holds the player while boards come up.</summary>
    public required ActionList disablePlayer;

    public required ActionList enablePlayer;
    public bool runActionListAfter;
    public ActionList? runAfterActionList;
    public Animator? effectObjectAnimator;

    /// <summary>What that one plays when all are found.</summary>
    public string animationClip = "";

    public List<GameObject> buttonPrefab = [];

    /// <summary>In the world, in the same order: the foot of each.</summary>
    public List<Vector2> buttonPositions = [];

    public Clip? successAudioClip;
    public Clip? failAudioClip;
    public Clip? completeClip;

    private readonly List<ClickerLockButton> boards = [];
    private bool isSpawning;

    /// <summary>So many right ones are found since the last mistake.</summary>
    public int CorrectCount => boards.Count(board => board.IsFound);

    private Hotspot Hotspot => Object.Get<Hotspot>()!;

    /// <summary>Whoever touches the thing once more puts them away.</summary>
    [Callable]
    public void SpawnObjects()
    {
        if (boards.Count > 0)
        {
            PutAway();
            return;
        }

        disablePlayer.Play();
        isSpawning = true;
        Start(Spawn());
    }

    internal void ClickedOn(ClickerLockButton board)
    {
        if (board.Word is { } word)
            Run.Sound.Play(word, SoundKind.Word);
        if (!board.correct)
        {
            Play(failAudioClip);
            Tell(EventClickerLock.IncorrectAnswer);
            Start(BeginAnew(board));
            return;
        }

        board.Look(found: true);
        Play(successAudioClip);
        Tell(EventClickerLock.CorrectAnswer);
        Run.Log.Write($"correct count: {CorrectCount}");
        if (CorrectCount == totalCorrectCount)
            Start(Complete());
    }

    // Who goes away leaves no board behind, and nobody bound.
    protected override void OnDisabled()
    {
        Release();
        if (boards.Count > 0)
            Hotspot.Enabled = true;
        foreach (var board in boards)
            board.Object.Destroy();
        boards.Clear();
        Run.Newest<ClickerLine>()?.Hide();
    }

    private void PutAway()
    {
        Stop(nameof(Spawn));
        Release();
        ClickerLine.Instance.Hide();
        foreach (var board in boards)
            board.Sink(TimeToSink);
        boards.Clear();
    }

    private void Release()
    {
        if (isSpawning)
            enablePlayer.Play();
        isSpawning = false;
    }

    private IEnumerator<Wait> Spawn()
    {
        ClickerLine.Instance.Show(line, () => boards.Find(board => board is { correct: true, CanBeTapped: true })?.clickerButton.Object);
        foreach (var (prefab, place) in buttonPrefab.Zip(buttonPositions))
        {
            var board = prefab.Copy(Object);
            board.WorldPosition = new Vector3(place, 0);
            board.Shown = true;
            boards.Add(board.Get<ClickerLockButton>()!);
            boards[^1].Rise(this);
            yield return Wait.Seconds(TimeBetweenBoards);
        }

        Release();
    }

    /// <summary>Not that one. All others wait to be found once more.</summary>
    private IEnumerator<Wait> BeginAnew(ClickerLockButton wrong)
    {
        foreach (var board in boards)
        {
            board.Look(found: false);
            board.CanBeTapped = false;
        }

        wrong.ShakeHead(TimeToShakeHead);
        yield return Wait.Seconds(TimeToShakeHead);
        foreach (var board in boards)
            board.Look(found: false);
    }

    private IEnumerator<Wait> Complete()
    {
        Hotspot.Enabled = false;
        Stop(nameof(Spawn)); // a quick child needs no more boards
        Release();
        foreach (var board in boards)
            board.Sink(TimeToSink);
        ClickerLine.Instance.Hide();
        WordSkills.Count(LockType.ClickerLock);
        Tell(EventClickerLock.Completed);
        yield return Wait.Seconds(TimeToOpen);
        Hotspot.Enabled = true;
        boards.Clear();
        effectObjectAnimator?.Play(animationClip);
        Play(completeClip);
        if (runActionListAfter)
            runAfterActionList?.Play();
    }

    private static void Tell(EventClickerLock step) => Chronicle.Tell(Activity, $"{Events.EventClickerLock}", $"{step}");

    private void Play(Clip? clip) => Run.Sound.Play(clip);
}
