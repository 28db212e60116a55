/*
 * Plays a lesson to its end through simulated touches and motion, deciding each step from what is
 * on the screen at that moment. Open starts the lesson, then Learn calls TryAct over and over;
 * each call does the first thing that fits, and a short wait follows when nothing does. The count
 * of wrong answers still to give carries over between acts, and the list of deeds tells in a
 * failure where it got stuck. Open has to come before Learn, which ends at once while the lesson
 * is inactive.
 */
namespace Lumenwise.Tests.Game;

/// <summary>A child in a lesson: it taps whatever can be tapped, rubs what can be rubbed, and knows the answers, or doesn't.</summary>
internal sealed class Pupil(Run run)
{
    /// <summary>
    /// Game seconds allowed for one call of Learn; the next call starts counting anew.
    /// </summary>
    private const double Patience = 1200;

    // What leads on, the most inviting first.
    private static readonly string[] wayOn =
    [
        "LessonDone", "EnergyPickup", "FocusNext", "ToDoors", "BackToDoors", "PageForward", "PageNext", "WizardNext", "StoneNext", "MotionStart", "MoveDevice", "LearnAgainYes", "StoneButton", "WizardDoor",
    ];

    private static readonly string[] mending = ["FlipAcross", "FlipDown", "TurnLeft", "TurnRight"];

    /// <summary>
    /// The fixed seed gives the same random turns in each run, so a failure in TryMend can be
    /// repeated.
    /// </summary>
    private readonly Random chance = new(1);
    private readonly GameObject lesson = run.Root.Find("Lesson")!;

    /// <summary>It taps so many wrong answers before each right one.</summary>
    public int Mistakes { get; init; }

    /// <summary>Game seconds of thinking before each answer.</summary>
    public double Thinking { get; init; }

    /// <summary>All that it has done, in order.</summary>
    public List<string> Deeds { get; } = [];

    /// <summary>
    /// Wrong answers still due before the next right one. With Mistakes = 2 it goes 2, 1, 0, and
    /// the right answer then sets it back to 2. It is 0 until Open fills it.
    /// </summary>
    private int mistakesLeft;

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
        mistakesLeft = Mistakes;
    }

    /// <summary>Goes on until the lesson is closed, or until this is so.</summary>
    public void Learn(Func<bool>? until = null)
    {
        var start = run.Clock.GameTime;
        // Without a condition the left side is null, which is not true, so only the closing of the
        // lesson ends the loop.
        while (lesson.IsActive && until?.Invoke() != true)
        {
            Assert.True(run.Clock.GameTime < start + Patience, $"Stuck after: {string.Join(' ', Deeds.TakeLast(12))}");
            if (!TryAct())
                run.Frame(0.1);
        }
    }

    /// <summary>
    /// The order is the rule here: gestures first, then puzzles, then answers, and the buttons that
    /// lead on last, so that it does not walk away from an open task. False means that nothing
    /// could be done now.
    /// </summary>
    public bool TryAct()
    {
        if (run.Get<ScratchCardManager>("LessonStone") is { CanScratch: true, Object.IsActive: true })
            return Rub();
        if (run.Get<DivivFocusPanel>("FocusPanel") is { IsInstructionFinished: true, Object.IsActive: true })
            return Hold("MindEye", 5.5);
        if (run.Get<ShakeDetection>("StonePanel").IsRunning)
            return MoveDevice();
        if (TryMend() || TryBuild())
            return true;
        // A lone option is no choice; with fewer than two it looks at the buttons below instead.
        if (Usable<OptionsObjectData>("LessonOption") is { Count: > 1 } options)
            return Answer(options);

        foreach (var name in wayOn.Where(name => name != "ToDoors" || !run.Get<FractureSpell>("Fracture").FractureWord))
            if (Usable<Button>(name) is [var button, ..])
                return Tap(button.Object);

        return false;
    }

    /// <summary>Puts a finger on it, as a child would; a button that is covered stays untouched.</summary>
    public bool Tap(GameObject thing)
    {
        Deeds.Add(thing.Name);
        var at = At(thing);
        run.Tap(at.X, at.Y);
        return true;
    }

    /// <summary>
    /// The last test asks what a finger at the middle of the object would hit. If something lies
    /// over it, another object is found and this one is left out.
    /// </summary>
    private List<T> Usable<T>(string name) where T : Component =>
    [
        .. from found in lesson.FindAll<T>()
           where found.Object.Name == name && found.Object.Get<Button>() is { CanBeUsed: true } && run.Pointing.Find(At(found.Object)) == found.Object
           select found,
    ];

    private bool Answer(List<OptionsObjectData> options)
    {
        run.Advance(Thinking);
        var wanted = mistakesLeft > 0 ? ResponseType.InCorrect : ResponseType.Correct;
        // Without an option of the wanted kind nothing is tapped and the count stays as it was, so
        // Learn waits a frame and asks again.
        if (options.Find(option => option.Response == wanted) is not { } answer)
            return false;

        mistakesLeft = mistakesLeft > 0 ? mistakesLeft - 1 : Mistakes;
        return Tap(answer.Object);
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

    // It tries out what the buttons do, until the letter looks right.
    private bool TryMend()
    {
        if (run.Get<FractureSpell>("Fracture") is not { Object.IsActive: true, IsHintRunning: false })
            return false;

        // One letter at a time: the first that is not upright is tapped until it is the puzzle's
        // WordObject, then one random button is pressed, and the next call looks again.
        var fallen = lesson.FindAll<ButtonPositionAdjuster>().Where(piece => piece.Object.Name is ButtonPositionAdjuster.LettersFell or ButtonPositionAdjuster.WordFell)
            .SelectMany(piece => piece.Object.FindAll<FractureLetter>()).FirstOrDefault(letter => !letter.IsUpright);
        if (fallen is null)
            return false;

        if (run.Get<FractureSpell>("Fracture").WordObject != fallen)
            return Tap(fallen.Object);

        var buttons = mending.SelectMany(Usable<Button>).ToArray();
        return buttons.Length > 0 && Tap(buttons[chance.Next(buttons.Length)].Object);
    }

    // It puts each piece where it belongs, or elsewhere.
    private bool TryBuild()
    {
        if (run.Get<FractureSpell>("Fracture") is not { Object.IsActive: true, FractureSentance: true, IsHintRunning: false } puzzle)
            return false;
        if (Usable<Button>("SentenceDone") is [var done, ..])
        {
            // A mistake here is a whole sentence, not a piece, so the count moves only when the
            // sentence is handed in.
            mistakesLeft = mistakesLeft > 0 ? mistakesLeft - 1 : Mistakes;
            return Tap(done.Object);
        }

        var flying = puzzle.Spawner_obj.FindAll<ButtonPositionAdjuster>();
        if (flying.Count == 0 || flying.Exists(piece => !piece.IsNormal))
            return false;

        var piece = flying[^1];
        var free = puzzle.GridForWord.Children.Where(slot => slot.FindAll<ButtonPositionAdjuster>().Count == 0).ToList();
        // With slots A and B and a mistake due, the piece of B goes to A, and the piece of A then
        // finds only B free. If its own slot is the only one left, it goes there after all.
        var slot = mistakesLeft > 0 ? free.Find(other => other != piece.SlotHolder) ?? free[0] : piece.SlotHolder!;
        Deeds.Add("drag");
        run.Take(new PressEvent(0, At(piece.Object)));
        run.Advance(0.1);
        run.Take(new MoveEvent(0, At(slot)));
        run.Advance(0.1);
        run.Take(new ReleaseEvent(0, At(slot)));
        run.Advance(0.1);
        return true;
    }

    private bool Rub()
    {
        Deeds.Add("rub");
        run.Take(new PressEvent(0, new Vector2(430, 200)));
        // Seven rows, 40 apart, rubbed as a snake without lifting the finger: row 200 ends at the
        // left, so row 240 starts there and ends at the right.
        for (var y = 200; y < 480; y += 40)
        {
            Move(y % 80 == 0 ? 430 : 800, y);
            Move(y % 80 == 0 ? 800 : 430, y);
        }

        run.Take(new ReleaseEvent(0, new Vector2(800, 480)));
        run.Advance(0.1);
        return true;

        void Move(float x, float y)
        {
            run.Take(new MoveEvent(0, new Vector2(x, y)));
            run.Advance(0.05);
        }
    }

    private bool Hold(string thing, double seconds)
    {
        Deeds.Add($"hold {thing}");
        var at = At(lesson.Find(thing)!);
        run.Take(new PressEvent(0, at));
        run.Advance(seconds);
        run.Take(new ReleaseEvent(0, at));
        run.Advance(0.1);
        return true;
    }

    /// <summary>
    /// Goes from the object's own space to the world and on to the view, in which touches are
    /// given. The thing needs a canvas and a frame.
    /// </summary>
    public static Vector2 At(GameObject thing) => thing.Canvas!.ToView(thing.WorldPlace.Outward(thing.Frame!.Box.Middle));
}
