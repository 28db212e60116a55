/*
 * Plays one lock of a chosen kind and index in a running game, the way a child's finger would. The
 * constructor puts a box with that lock into the knight's home, and Knock opens its screen, which
 * must be there before Answer, Watch or Leave can work. Solve answers, presses the button that
 * ends it and waits until no actions block the game. Touches go through Drag as press, move and
 * release, and waiting goes through Until, so game time moves on only in small steps.
 */
using Lumenwise.Game.Playing;

namespace Lumenwise.Tests.Game;

/// <summary>A child at a locked box. It sees what the screen shows, and knows what the lock's record says.</summary>
internal sealed class Locksmith : IDisposable
{
    /// <summary>
    /// In seconds of game time, as Until compares it with the run's clock.
    /// </summary>
    private const double Patience = 120;
    private const int Gift = 101;

    public readonly Run run;
    private readonly string screen;
    private readonly Riddles child;
    /// <summary>
    /// The fixed seed makes Play touch the same places in the same order each time, so a failure
    /// can be repeated.
    /// </summary>
    private readonly Random chance = new(1);

    public Locksmith(LockType kind, int index, string folder = "")
    {
        screen = kind == LockType.DyslexicLock ? "Letters" : "Lock";
        run = Story.StartIn(folder, ("QEV_PlayerHome", $$"""
            { "template": "{{(kind == LockType.DyslexicLock ? "box/letters" : "box/bolt")}}", "name": "TestBox", "id": 71, "LockHotspot": { "lockType": "{{kind}}", "lockIndex": {{index}} }, "LockedBox": { "inside": [ {{Gift}} ], "found": "Oh!" } }
            """));
        run.Story.IsGameInProgress = true;
        child = new Riddles(run);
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
        run.Advance(1.1);
        Assert.True(Screen.IsActive);
    }

    /// <summary>Does what the record asks for, and goes back to the box.</summary>
    public void Solve()
    {
        Answer();
        Until(() => Usable("OpenDone") is not null);
        Tap(Usable("OpenDone")!);
        Until(() => !ActionRunner.Instance.IsBlocked);
    }

    /// <summary>Of lamps it only knows what it has seen.</summary>
    public void Answer()
    {
        // Lamps that swelled are tapped in the order seen. Other locks get one deed at a time from
        // the riddles, with 0.05 seconds after each look, also when there is nothing to do yet.
        if (Kind is LockType.ChaserLock or LockType.SpinnerLock)
            Watch().ForEach(Tap);
        else
            for (var isDone = false; !isDone; run.Advance(0.05))
                if (child.Next() is { } deed)
                {
                    run.Play(deed);
                    // An empty list would pass TrueForAll, so without the count a screen that has
                    // no bolts would be finished after its first deed.
                    isDone = deed.Name.EndsWith("Done") || Screen.FindAll<Bolt>() is { Count: > 0 } bolts && bolts.TrueForAll(bolt => bolt.IsAtEnd);
                }
    }

    /// <summary>Which lamps swell, in order, until it is the child's turn.</summary>
    public List<GameObject> Watch()
    {
        List<GameObject> seen = [];
        var lamps = Screen.FindAll<SpinnerButton>();
        // A lamp at rest has size 1, so the first look doesn't take it for a growing one.
        var sizes = lamps.ConvertAll(_ => (Now: 1f, Grows: false));
        Until(() =>
        {
            for (var i = 0; i < lamps.Count; i++)
            {
                var size = lamps[i].Object.Scale.X;
                var grows = size > sizes[i].Now;
                // Only the start of a swell counts. Sizes 1, 1.1, 1.2, 1.1, 1.2 add the lamp
                // twice, at 1.1 and at the last 1.2, so a lamp that swells twice is also listed
                // twice.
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
        // A drag takes 0.15 seconds, so the last one may end a little after the time asked for.
        for (var end = run.Clock.GameTime + seconds; run.Clock.GameTime < end;)
        {
            var at = new Vector2(chance.Next(1280), chance.Next(720));
            Drag(at, chance.Next(3) == 0 ? new Vector2(chance.Next(1280), chance.Next(720)) : at);
        }
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        run.Take(new PressEvent(0, from));
        run.Advance(0.05);
        run.Take(new MoveEvent(0, to));
        run.Advance(0.05);
        run.Take(new ReleaseEvent(0, to));
        run.Advance(0.05);
    }

    public void Tap(GameObject thing) => Drag(Hand.MiddleOf(thing), Hand.MiddleOf(thing));

    public void Until(Func<bool> isSo)
    {
        var start = run.Clock.GameTime;
        // Asked before time moves, so nothing passes if it is so already, and Watch gets one look
        // per step.
        while (!isSo())
        {
            Assert.True(run.Clock.GameTime < start + Patience, $"{Kind} {Index} is stuck.");
            run.Advance(0.05);
        }
    }

    /// <summary>A button that a child could press now.</summary>
    public GameObject? Usable(string name) => Screen.FindAll<Button>()
        .Find(button => button.Object.Name == name && button.CanBeUsed && run.Pointing.Find(Hand.MiddleOf(button.Object)) == button.Object)?.Object;
}
