using Lumenwise.Adventure.Inventory;
using Lumenwise.Adventure.Lists;
using Lumenwise.Adventure.Saves;
using Lumenwise.Adventure.Speech;
using Lumenwise.Adventure.World;
using Lumenwise.Game;
using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.SpellLearning;
using Lumenwise.Game.WorldActivities.Locks.Riddles;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Tests;

/// <summary>The story from its first morning to its present end, played by children who can't read: they tap what glows and whoever hops.</summary>
public sealed class StoryTests : IDisposable
{
    private const int LastGoal = 18;

    // More than any child needs, even one with many other things in mind.
    private const int MostDeeds = 1500;

    private static readonly string[] places =
    [
        "QEV_PlayerHome", "QEV_Basement", "QEV_TreasureRoom", "QEV_MapRoom", "QEV_MailRoom", "QEV_KnightsYard", "QEV_KnightsYardSouth", "QEV_KnightsYardWest", "QEV_KnightsYardEast",
    ];

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly Dictionary<string, List<string>> ways = [];
    private Run run;

    public StoryTests()
    {
        var content = new ContentFolder(TestRun.ContentFolder());
        using (var tour = new Run(content.Read, TestRun.Components) { DataFolder = Directory.CreateDirectory(Path.Combine(folder, "tour")).FullName })
            foreach (var place in places)
            {
                tour.Open(place);
                ways[place] = [.. tour.Scenes.Current.Branch().SelectMany(thing => thing.Components).Select(LeadsTo).OfType<string>()];
            }

        run = Begin();
        run.Until(() => run.Scenes.Current.Name == "QEV_Introduction");
        run.Advance(1);
        run.Call("Skip.Button.Click");
        run.Until(() => run.Scenes.Current.Name == "QEV_PlayerHome");
        Settle();
    }

    private string Here => run.Scenes.Current.Name;
    private Player Knight => run.Newest<Player>()!;

    public void Dispose()
    {
        run.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Who_follows_the_light_comes_to_the_end_and_whatever_there_is_to_do_can_be_done()
    {
        for (var deeds = 0; run.Story.CurrentGoal < LastGoal; deeds++)
        {
            Assert.True(deeds < 200, Trouble());
            Follow(deeds);
        }

        Settle();
        Assert.False(AnnouncementManager.GoalAvailable);
        Assert.True(run.Root.Find("Cheers")!.IsActive);
        Assert.Equal([2, 3, 4, 5], Enumerable.Range(0, 16).Where(news => AnnouncementManager.NotificationSaveData[news].displayNotification));
        Assert.Equal(3, run.Story.CurrentAdventure);

        foreach (var place in places)
        {
            GoTo(place);
            for (var round = 0; round < 6; round++)
                foreach (var thing in run.Scenes.Current.FindAll<Hotspot>().Where(thing => thing.Object.Get<Way>() is null && !thing.Object.Name.StartsWith("MoonDoor")))
                    if (thing.Exists() && thing.Enabled)
                        Use(thing);
        }

        var open = from list in AnnouncementManager.TaskListInfo.Zip(AnnouncementManager.TaskListDataInfoList)
                   where places.Contains(list.First.sceneName)
                   from task in list.First.taskInfo.Zip(list.Second.taskDataInfo)
                   where !task.First.alreadyExist && !task.Second.isTaskCompleted
                   select $"{task.First.name} {task.Second.currentTaskCount}/{task.Second.totalTaskCount}";
        Assert.Equal(["Find the socks 3/4", "Find the pieces 4/25"], open); // the story goes on
    }

    /// <summary>They try out whatever they see, go where nobody sent them, come back to older games, and leave in the middle of it all.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Whatever_a_child_does_the_story_goes_on(int seed)
    {
        var chance = new Random(seed);
        var deeds = 0;
        for (; run.Story.CurrentGoal < LastGoal && deeds < MostDeeds; deeds++)
            if (chance.Next(3) > 0)
                PlayAbout(chance, mayLoad: deeds < MostDeeds / 3);
            else
                Follow(chance.Next());

        Assert.True(run.Story.CurrentGoal == LastGoal, Trouble());
        Assert.Equal(Enum.GetValues<Spells>().TakeWhile(word => word <= Spells.Do), ActivityManager.CompletedSpells.Order()); // nobody skips a word
    }

    private Run Begin()
    {
        var begun = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = folder };
        begun.Open("QEV_Existence");
        begun.Advance(3);
        begun.Tap(640, 655);
        return begun;
    }

    private static string? LeadsTo(Component component) => component switch
    {
        Way way => way.leadsTo,
        Trigger { with: [string place, ..] } => place,
        _ => null,
    };

    private string Trouble() => $"""
        Goal {run.Story.CurrentGoal} ({AnnouncementManager.GoalAvailable}) in {Here}, carrying {string.Join(' ', RuntimeInventory.Instance.Carried.Select(item => item.id))}
        {string.Join('\n', run.Log.Lines.TakeLast(15))}
        """;

    /// <summary>Taps something that the game shows.</summary>
    private void Follow(int choice)
    {
        run.Advance(0.3);
        var shown = run.Newest<Guide>()!.Things;
        if (shown.Count > 0)
            Use(shown[choice % shown.Count].Get<Hotspot>()!);
        else
            run.Advance(1);
    }

    private void PlayAbout(Random chance, bool mayLoad)
    {
        switch (chance.Next(12))
        {
            case 0:
                Pass(run.Scenes.Current.Branch().SelectMany(thing => thing.Components).Where(part => LeadsTo(part) is not null).OrderBy(_ => chance.Next()).FirstOrDefault());
                break;
            case 1:
                run.Do(() => SaveSystem.Instance.Save(2));
                run.Advance(0.1);
                run.Disk.Finish();
                break;
            case 2 when mayLoad && run.Root.Find("Lesson") is { IsActive: false }: // no lesson has a way to older games
                run.Do(() => SaveSystem.Instance.TryLoad(2 * chance.Next(2)));
                Settle();
                break;
            case 3 when chance.Next(4) == 0: // the window is closed, whatever goes on
                run.End();
                run.Frame(0);
                run.Dispose();
                run = Begin();
                run.Until(() => run.Scenes.Current.Get<SceneSettings>() is not null);
                Settle();
                break;
            case 3:
                run.Do(run.Newest<BagBar>()!.PutAway);
                break;
            case 4 when run.Newest<Container>() is { IsDestroyed: false } cupboard:
                run.Do(cupboard.Open);
                run.Advance(0.2);
                if (cupboard.entries.Count > 0)
                    run.Do(() => cupboard.Take(cupboard.entries[chance.Next(cupboard.entries.Count)].id));
                run.Do(cupboard.Close);
                break;
            default:
                var things = run.Scenes.Current.FindAll<Hotspot>().Where(thing => thing.Enabled && !thing.Object.Name.StartsWith("MoonDoor")).ToList();
                if (things.Count > 0)
                    run.Do(things[chance.Next(things.Count)].Tap);
                run.Advance(chance.NextDouble() * 6); // he may be called away before he is there
                break;
        }

        if (chance.Next(2) == 0)
            Settle();
    }

    private void Use(Hotspot thing)
    {
        run.Do(thing.Tap);
        Settle();
        if (thing.Exists() && thing.Object.Get<Container>() is { IsOpen: true } cupboard)
        {
            run.Advance(0.3);
            run.Do(() => cupboard.Take(run.Newest<Guide>()!.WantedItem));
            run.Do(cupboard.Close);
        }
    }

    /// <summary>By the shortest way that he knows, as far as it is open.</summary>
    private void GoTo(string place)
    {
        for (var doors = 0; Here != place && doors < places.Length; doors++)
        {
            var next = FindNext(place);
            Pass(run.Scenes.Current.Branch().SelectMany(thing => thing.Components).First(part => LeadsTo(part) == next));
        }
    }

    private string FindNext(string place)
    {
        Queue<(string Place, string First)> open = new(ways[Here].Select(next => (next, next)));
        HashSet<string> seen = [Here];
        while (open.TryDequeue(out var way))
        {
            if (way.Place == place)
                return way.First;
            if (seen.Add(way.Place))
                ways[way.Place].ForEach(next => open.Enqueue((next, way.First)));
        }

        throw new InvalidOperationException($"No way leads from {Here} to {place}.");
    }

    private void Pass(Component? way)
    {
        if (way is null || !way.Object.IsActive)
            return;

        if (way.Object.Get<Hotspot>() is { } door)
            run.Do(door.Tap);
        else if (!ActionRunner.Instance.IsBlocked)
            run.Do(() => Knight.WalkTo(way.Object.WorldPosition));
        Settle();
    }

    /// <summary>A word is learned in a moment here; one that is known already is enough.</summary>
    internal static void Learn(Run run)
    {
        var lesson = run.Newest<SpellLearningTemplateUI>()!;
        if (lesson.CurrentSpellPanel == SpellLearningPanels.RedoSpellPanel)
        {
            run.Call("LearnAgainNo.Button.Click");
            return;
        }

        run.Do(() => lesson.CurrentSpellPanel = SpellLearningPanels.SealOfApprovalPanel);
        run.Advance(1.2);
        run.Call("LessonDone.Button.Click");
    }

    /// <summary>Leaves whatever there is to read, if it is open.</summary>
    internal static bool PutAway(Run run)
    {
        var open = new[] { "StoryCards", "HallCard", "WizardsTale", "SpellCasting", "Arcade", "Chat" }.Select(name => run.Root.Find(name)).FirstOrDefault(screen => screen is { IsActive: true });
        if (open is not null)
            run.Do(open.Get<Panel>()!.Close);
        return open is not null;
    }

    /// <summary>Waits, and skips what is said, until the knight stands free.</summary>
    private void Settle()
    {
        var calm = 0;
        for (var i = 0; calm < 5; i++)
        {
            Assert.True(i < 600, $"It doesn't come to rest. {Trouble()}");
            run.Advance(0.1);
            if (run.Newest<SubtitlePanel>() is { Current: not null } panel)
                run.Do(panel.Skip);
            if (run.Root.Find("AdventuresMenu") is { IsActive: true } book)
                run.Do(book.Get<Panel>()!.Close);
            if (run.Root.Find("AvatarScreen") is { IsActive: true })
                run.Call("LeaveMirror.Button.Click");
            if (run.Root.Find("Lesson") is { IsActive: true })
                Learn(run);
            if (run.Root.Find("Lock") is { IsActive: true })
                run.Do(run.Content.Template("lockOpened")!.Get<ActionList>()!.Play); // every lock has a test of its own
            if (run.Root.Find("Letters") is { IsActive: true })
                run.Call("LettersNext.Button.Click");
            if (run.Root.Find("Forage") is { IsActive: true })
                run.Call("LeaveForage.Button.Click");
            if (run.Scenes.Current.FindAll<ClickerLockButton>().Find(board => board is { correct: true, CanBeTapped: true }) is { } board)
                run.Do(board.clickerButton.Click);
            PutAway(run);
            calm = ActionRunner.Instance.IsBlocked || run.Newest<Player>() is { IsWalking: true, Object.IsActive: true } ? 0 : calm + 1;
        }
    }
}
