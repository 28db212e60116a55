using Lumenwise.Game.Playing;

namespace Lumenwise.Tests.Game;

/// <summary>Sits in a lesson, and remembers what it has done there.</summary>
internal sealed class Pupil(Run run)
{
    private const double Patience = 1200;

    private readonly GameObject lesson = run.Root.Find("Lesson")!;
    private Lessons child = new(run) { LearnsAgain = true };

    /// <summary>It taps so many wrong answers before each right one.</summary>
    public int Mistakes { get; init; }

    /// <summary>It has an answer read aloud before it takes one.</summary>
    public bool Listens { get; init; }

    /// <summary>Game seconds of thinking before each answer.</summary>
    public double Thinking { get; init; }

    /// <summary>All that it has done, in order.</summary>
    public List<string> Deeds { get; } = [];

    public static Run Start(string folder = "")
    {
        var run = Story.StartIn(folder, ("QEV_PlayerHome", ""));
        run.Story.IsGameInProgress = true;
        return run;
    }

    public void Open(Spells spell)
    {
        run.Story.SpellIndex = (int)spell;
        run.Do(() => run.Content.Template("teach")!.Get<ActionList>()!.Play([lesson, lesson, false]));
        run.Advance(1.2);
        Assert.True(lesson.IsActive);
        child = new Lessons(run) { Mistakes = Mistakes, LearnsAgain = true };
    }

    /// <summary>Goes on until the lesson is closed, or until this is so.</summary>
    public void Learn(Func<bool>? until = null)
    {
        var start = run.Clock.GameTime;
        while (lesson.IsActive && until?.Invoke() != true)
        {
            Assert.True(run.Clock.GameTime < start + Patience, $"Stuck after: {string.Join(' ', Deeds.TakeLast(12))}");
            if (!TryAct())
                run.Frame(0.1);
        }
    }

    /// <summary>By the way out, and it means it.</summary>
    public void Leave()
    {
        Tap(lesson.Find("LeaveLesson")!);
        if (lesson.Find("StopHere") is { IsActive: true } stop)
            Tap(stop);
        run.Advance(0.2);
    }

    public bool TryAct()
    {
        if (run.Get<ShakeDetection>("StonePanel").IsRunning)
            return MoveDevice();
        if (child.Next() is not { } deed)
            return false;

        if (deed.Name == "LessonOption")
        {
            run.Advance(Thinking);
            if (Listens)
                Tap(run.Root.Find("OptionEar")!);
        }

        return Act(deed);
    }

    public bool Tap(GameObject thing) => Act(new Hand(run).Tap(thing));

    private bool Act(Deed deed)
    {
        Deeds.Add(deed.Name);
        run.Play(deed);
        return true;
    }

    // Shaken, lifted and tilted: whatever is asked for is among it.
    private bool MoveDevice()
    {
        Deeds.Add("move device");
        foreach (var pull in new[] { new Vector3(3, -1, 0), new Vector3(0, -1, 0), new Vector3(1, 0, 0), new Vector3(0, -1, 0) })
        {
            run.Take(new MotionEvent(pull, Vector3.Zero));
            run.Advance(0.3);
        }

        return true;
    }
}
