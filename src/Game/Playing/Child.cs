using System.Collections.Immutable;
using Lumenwise.Engine.Scripts;
using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.Reading.Dialogue;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Playing;

/// <summary>
/// A child who can't read, and plays the story: it taps what glows and whoever hops, and whatever a screen offers.
/// It knows no name of any thing, and of places only its home. Where nothing leads on, it is lost, and says so.
/// </summary>
public sealed class Child(Run run)
{
    // In real seconds: from look to look, until a tap has changed something, if he walks or not, and so long nothing may lead on.
    private const double LookTime = 0.25;
    private const double Patience = 15;
    private const double TimeToAnswer = 2;
    private const double Quiet = 25;

    // So long the story may stay at one goal.
    private const double LongestGoal = 1800;

    private const string Home = "QEV_PlayerHome";

    private const int LastDeeds = 30; // told when it is lost
    private const int MostSteps = 12; // towards a friend
    private const float Margin = 60; // view points

    // What is offered outside of all games, the most inviting first. Whoever came into a small game by mischief leaves it.
    private static readonly ImmutableArray<string> offers = ["PlayOn", "GoHome", "WayOut", "ZoomBack", "InventoryBack", "SpinBack", "Skip", "Start", "ProfileRow", "Play", "YesGo", "TakeMap", "CardDone", "CardNext", "HallNext", "ToBed", "PollGoOn", "Satisfied"];

    private readonly Hand hand = new(run);
    private readonly Knacks knacks = new(run);
    private readonly Skill[] skills = [new Lessons(run), new Tales(run), new Riddles(run), new Casting(run), new Chatting(run), new Searching(run)];
    private readonly List<string> deeds = [];
    private readonly Dictionary<(int Goal, GameObject Friend), int> talks = [];

    private readonly WayMap map = new(run.Content);

    private double lastDeed = run.Clock.RealTime;
    private int deedsForGoal;
    private bool wantsHome;

    /// <summary>So often it talks to each friend who is where it comes to, anew with each goal.</summary>
    public int Talks { get; init; }

    /// <summary>It goes home in the middle of each goal: after its first deed for it, its second, its fourth, and so on.</summary>
    public bool IsHomesick { get; init; }

    /// <summary>What it does in between.</summary>
    public Mischief? Mischief { get; init; }

    private bool IsToldToTheEnd => run.Newest<AnnouncementManager>() is { } story && run.Story.CurrentGoal == story.goalsData.Count - 1 && !AnnouncementManager.GoalAvailable;

    /// <summary>Plays until the story has come to this goal, and nobody speaks any more; without one, until all of it is told.</summary>
    public IEnumerable<Func<bool>> Follow(int? goal)
    {
        var clock = run.Clock;
        var (now, since) = (-1, clock.RealTime);
        lastDeed = since;
        while (IsBusy || run.Newest<SubtitlePanel>()?.Current is not null || (goal is { } wanted ? run.Story.CurrentGoal < wanted : !IsToldToTheEnd))
        {
            if (now != run.Story.CurrentGoal)
                (now, since, deedsForGoal) = (run.Story.CurrentGoal, clock.RealTime, 0);
            if (clock.RealTime > since + LongestGoal)
                throw Lost("it leads nowhere");

            var isInGame = IsInGame;
            if ((Answer() ?? (IsFree ? Lead() : null)) is { } deed)
            {
                var before = State();
                wantsHome |= int.IsPow2(++deedsForGoal) && IsHomesick;
                deeds.Add($"goal {now}, {run.Scenes.Current.Name}: {deed.Name} {run.Newest<SubtitlePanel>()?.Current?.text}");
                foreach (var wait in deed.Course.Concat(Mischief?.Next() ?? []))
                    yield return wait;

                lastDeed = clock.RealTime;
                while (!isInGame && clock.RealTime < lastDeed + (IsBusy ? Patience : TimeToAnswer) && State() == before)
                    yield return Later(LookTime);
                lastDeed = clock.RealTime;
            }
            else if (clock.RealTime > lastDeed + Quiet)
                throw Lost("nothing leads on");

            yield return Later(LookTime);
        }
    }

    /// <summary>What it does with whatever lies over the place: it plays, reads, listens, or leaves. None if there is nothing, or if that goes on by itself.</summary>
    public Deed? Answer()
    {
        if (IsInGame)
            return skills.Where(skill => skill.IsNeeded).Select(skill => skill.Next()).FirstOrDefault(deed => deed is not null);
        if (run.Story.IsContainerOpen && run.Newest<WantedSign>()?.Wanted is { } wanted)
            return Tap(wanted);
        if (run.Story.IsContainerOpen && run.Clock.RealTime < lastDeed + TimeToAnswer)
            return null; // it looks at what is there

        return (run.Root.Find("TaskList") is { IsActive: true } ? TapOneOf("TasksButton") : null)
            ?? TapOneOf("UpperSkip", "LowerSkip")
            ?? TapOneOf(offers)
            ?? Leave()
            ?? knacks.Next();
    }

    private Deed? Lead() =>
        GoHome()
        ?? TalkToFriends()
        ?? run.Newest<Guide>()!.Things.Select(thing => knacks.Charge(thing) ?? Tap(thing)).FirstOrDefault(deed => deed is not null)
        ?? TapOneOf("EdgeButton");

    private Deed? Tap(GameObject thing) => hand.Reach(thing) is { } at ? hand.Tap(thing.Name, at) : null;

    private Deed? TapOneOf(params IEnumerable<string> names)
    {
        var buttons = run.Root.FindAll<Button>();
        foreach (var name in names)
            if (buttons.Find(button => button.Object.Name == name && CanTap(button)) is { } found)
                return hand.Tap(found.Object);

        return null;
    }

    private bool CanTap(Button button) => button.CanBeUsed && hand.CanTap(button.Object);

    // Out of whatever there is only to look at. The world's own way back leads out of the game.
    private Deed? Leave()
    {
        var world = run.Newest<PlayScreen>()?.group.Object;
        var wayBack = run.Root.FindAll<Button>().Find(button => button.isWayBack && CanTap(button) && !button.Object.IsPartOf(world));
        return wayBack is null ? null : hand.Tap(wayBack.Object);
    }

    // By the doors, as far as they are open.
    private Deed? GoHome()
    {
        var here = run.Scenes.Current.Name;
        wantsHome &= here != Home;
        if (!wantsHome || run.Scenes.Current.Get<SceneSettings>() is null)
            return null;
        if (map.FindWay(here, Home, run.Story.CurrentGoal) is not [var next, ..])
            throw Lost("no way leads home");

        var door = run.Scenes.Current.FindAll<Way>().Find(way => way.leadsTo == next && way.Object.Get<Hotspot>() is { Enabled: true });
        return door is null ? null : Tap(door.Object) ?? WalkTo(door.Object);
    }

    private Deed? TalkToFriends()
    {
        if (Talks == 0)
            return null;

        foreach (var friend in run.Scenes.Current.FindAll<LinearDialogueSystem>())
        {
            var key = (run.Story.CurrentGoal, friend.Object);
            if (talks.GetValueOrDefault(key) >= Talks * MostSteps || friend.Object.Get<Hotspot>() is not { Enabled: true })
                continue;

            var deed = Tap(friend.Object);
            talks[key] = talks.GetValueOrDefault(key) + (deed is null ? 1 : MostSteps);
            if ((deed ?? WalkTo(friend.Object)) is { } next)
                return next;
        }

        return null;
    }

    // A finger on the bare ground, as near to him as can be seen.
    private Deed? WalkTo(GameObject thing)
    {
        var at = Hand.MiddleOf(thing);
        var x = Math.Clamp(at.X, Margin, run.Screen.Size.X - Margin);
        for (var y = run.Screen.Size.Y - Margin; y > run.Screen.Size.Y / 2; y -= Margin / 2)
            if (run.Pointing.Find(new Vector2(x, y)) is null)
                return hand.Tap("ground", new Vector2(x, y));

        return null;
    }

    private Func<bool> Later(double seconds)
    {
        var (clock, end) = (run.Clock, run.Clock.RealTime + seconds - Clock.Tolerance);
        return () => clock.RealTime >= end;
    }

    private bool IsInGame => Array.Exists(skills, skill => skill.IsNeeded);

    private bool IsFree => !IsInGame && !IsBusy && !run.Story.IsContainerOpen && run.Newest<SubtitlePanel>()?.Current is null && run.Newest<Guide>() is not null;

    // The knight is on his way, or the story goes on by itself.
    private bool IsBusy => run.Newest<Player>() is { IsWalking: true, Object.IsActive: true } || run.Newest<ActionRunner>() is { IsBlocked: true };

    /// <summary>Whatever a tap can change.</summary>
    private string State() => string.Join(' ', [
        run.Scenes.Current.Name, $"{run.Story.CurrentGoal}", run.Newest<SubtitlePanel>()?.Current?.text ?? "", $"{run.Story.IsContainerOpen}",
        .. run.Newest<RuntimeInventory>()?.Carried.Select(item => $"{item.id}x{item.count}") ?? [], .. run.Newest<Guide>()?.Things.Select(thing => thing.Name) ?? [],
    ]);

    private ScriptException Lost(string why) => new($"""
        {why} at goal {run.Story.CurrentGoal} in {run.Scenes.Current.Name}
        shown: {string.Join(' ', run.Newest<Guide>()?.Things.Select(thing => thing.Name) ?? [])}
        to press: {string.Join(' ', run.Root.FindAll<Button>().Where(CanTap).Select(button => button.Object.Name))}
        {string.Join('\n', deeds.TakeLast(LastDeeds))}
        """);
}
