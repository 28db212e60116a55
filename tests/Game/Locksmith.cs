/*
 * Plays a locked box through touches at screen positions, for tests of the game's locks. The
 * constructor starts a story with one box of the given kind and index; Knock must come first, as
 * it opens the lock's screen, on which Solve, Answer, Watch, Leave and Play then work. Solve
 * answers and goes back to the box, after which IsOpen tells whether it worked. All touches end in
 * Drag, and Until lets game time pass while waiting, so the caller needs no pauses of its own.
 */
namespace Lumenwise.Tests.Game;

/// <summary>A child at a locked box. It sees what the screen shows, and knows what the lock's record says.</summary>
internal sealed class Locksmith : IDisposable
{
    /// <summary>
    /// Seconds of game time, not real time, that Until waits before the test fails.
    /// </summary>
    private const double Patience = 120;
    /// <summary>
    /// The item that the constructor puts into the box and IsOpen looks for in the inventory.
    /// </summary>
    private const int Gift = 101;

    public readonly Run run;
    private readonly string screen;
    /// <summary>
    /// The fixed seed makes Play repeat the same touches, so that a failure can be reproduced.
    /// </summary>
    private readonly Random chance = new(1);

    public Locksmith(LockType kind, int index)
    {
        screen = kind == LockType.DyslexicLock ? "Letters" : "Lock";
        // With two dollar signs, only doubled braces are filled in; single ones belong to the
        // JSON.
        run = Story.Start(("QEV_PlayerHome", $$"""
            { "template": "{{(kind == LockType.DyslexicLock ? "box-letters" : "box-bolt")}}", "name": "TestBox", "id": 71, "LockHotspot": { "lockType": "{{kind}}", "lockIndex": {{index}} }, "LockedBox": { "inside": [ {{Gift}} ], "found": "Oh!" } }
            """));
        run.Story.IsGameInProgress = true;
        Kind = kind;
        Index = index;
    }

    public LockType Kind { get; }
    public int Index { get; }
    public GameObject Screen => run.Root.Find(screen)!;

    /// <summary>The box is open, and the knight has what was in it.</summary>
    public bool IsOpen => run.Get<Guise>("TestBox").Now == "open" && RuntimeInventory.Instance.Count(Gift) == 1;

    public void Dispose() => run.Dispose();

    public void Knock()
    {
        run.Do(() => run.Get<LockHotspot>("TestBox").LockClicked());
        // The screen needs about a second to open; the check stops a test here and not at a later
        // tap on nothing.
        run.Advance(1.1);
        Assert.True(Screen.IsActive);
    }

    /// <summary>Does what the record asks for, and goes back to the box.</summary>
    public void Solve()
    {
        Answer();
        Until(() => Usable("OpenDone") is not null);
        Tap(Usable("OpenDone")!);
        // The box goes on with its own actions after the tap, and they have to end before IsOpen
        // can be relied on.
        Until(() => !ActionRunner.Instance.IsBlocked);
    }

    public void Answer()
    {
        switch (Kind)
        {
            case LockType.BoltLock:
                foreach (var bolt in Screen.FindAll<Bolt>())
                    Drag(At(bolt.grip), At(bolt.goal.Object));
                break;

            case LockType.ChaserLock or LockType.SpinnerLock:
                // Watch returns only after the whole sequence has been shown, so no tap falls into
                // the demonstration.
                foreach (var lamp in Watch())
                    Tap(lamp);
                break;

            case LockType.FlipperLock:
                // A letter may need several turns, so it is tapped until its angle is 0, with 0.2
                // seconds for each turn to take effect.
                foreach (var letter in Screen.FindAll<FlipButton>())
                    for (; letter.Angle != 0; run.Advance(0.2))
                        Tap(letter.Object);
                Tap(Usable("FlipperDone")!);
                break;

            case LockType.DyslexicLock:
                // Taps only options whose state is wrong, since a tap on a right one would change
                // it too.
                foreach (var option in Screen.FindAll<FlippedPuzzleLockButton>().Where(option => option.IsSelected != option.IsCorrectAnswer))
                    Tap(option.Object);
                Tap(Usable("LettersDone")!);
                break;
        }
    }

    /// <summary>Which lamps swell, in order, until it is the child's turn.</summary>
    public List<GameObject> Watch()
    {
        List<GameObject> seen = [];
        var lamps = Screen.FindAll<SpinnerButton>();
        var sizes = lamps.ConvertAll(_ => (Now: 1f, Grows: false));
        Until(() =>
        {
            for (var i = 0; i < lamps.Count; i++)
            {
                var size = lamps[i].Object.Scale.X;
                var grows = size > sizes[i].Now;
                // Counts a lamp once, when it begins to grow: the sizes 1, 1.1, 1.2, 1.1, 1.2 make
                // two entries. Without the remembered flag, every step of growth would add one.
                if (grows && !sizes[i].Grows)
                    seen.Add(lamps[i].Object);
                sizes[i] = (size, grows);
            }

            return lamps[0].Object.Get<Button>()!.CanBeUsed;
        });
        return seen;
    }

    public void Leave()
    {
        Tap(Usable("LeaveLock")!);
        run.Advance(0.2);
    }

    /// <summary>Puts its fingers anywhere, and pulls now and then.</summary>
    public void Play(double seconds)
    {
        // Ends because every Drag takes 0.15 seconds of game time.
        for (var end = run.Clock.GameTime + seconds; run.Clock.GameTime < end;)
        {
            var at = new Vector2(chance.Next(1280), chance.Next(720));
            // One touch in three moves to a second point; the others stay where they are and so
            // are taps.
            Drag(at, chance.Next(3) == 0 ? new Vector2(chance.Next(1280), chance.Next(720)) : at);
        }
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        // Time passes after each event, so the game sees press, move and release in separate
        // moments.
        run.Take(new PressEvent(0, from));
        run.Advance(0.05);
        run.Take(new MoveEvent(0, to));
        run.Advance(0.05);
        run.Take(new ReleaseEvent(0, to));
        run.Advance(0.05);
    }

    public void Tap(GameObject thing) => Drag(At(thing), At(thing));

    public void Until(Func<bool> isSo)
    {
        var start = run.Clock.GameTime;
        while (!isSo())
        {
            Assert.True(run.Clock.GameTime < start + Patience, $"{Kind} {Index} is stuck.");
            run.Advance(0.05);
        }
    }

    /// <summary>A button that a child could press now.</summary>
    public GameObject? Usable(string name) => Screen.FindAll<Button>()
        .Find(button => button.Object.Name == name && button.CanBeUsed && run.Pointing.Find(At(button.Object)) == button.Object)?.Object;

    /// <summary>
    /// The middle of the thing in screen coordinates. Usable asks what lies at this same point, so
    /// a button whose middle is covered doesn't count as usable.
    /// </summary>
    public static Vector2 At(GameObject thing) => thing.Canvas!.ToView(thing.WorldPlace.Outward(thing.Frame!.Box.Middle));
}
