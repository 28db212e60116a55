using System.Reflection;
using Lumenwise.Adventure.Inventory;
using Lumenwise.Adventure.Lists;
using Lumenwise.Adventure.Saves;
using Lumenwise.Adventure.Speech;
using Lumenwise.Adventure.World;
using Lumenwise.Game;
using Lumenwise.Game.Accounts;
using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.MinigameHost;
using Lumenwise.Game.MinigameHost.Rewards;
using Lumenwise.Game.Playing;
using Lumenwise.Game.Reading.Dialogue;
using Lumenwise.Game.SpellLearning;
using Lumenwise.Game.Sync;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Tests;

/// <summary>
/// A child who can't read and plays the story: it taps what glows and whoever hops. It begins at any goal, with all before it done.
/// <code>
/// using var child = new StoryPlayer(24);
/// child.TalkToFriends(times: 3);                 // whoever is here
/// child.FollowTo(31);                            // taps only what is shown; fails if nothing leads on
/// child.GoTo("QEV_TheWell");                     // by the shortest way
/// child.TryEverything();                         // whatever can be tapped here, again and again
/// Assert.Empty(child.OpenTasks("QEV_TheWell"));
/// </code>
/// The first goals are really played, once for all tests, and saved. After those only the story remembers what was done: counts, words, pieces
/// (in the bag, and later counted as hung up), goals with their news, and which talks friends have behind them. Things in later places look as on the first day,
/// and their tasks are still to do: begin before whatever matters to you. It stands in the goal's place, if that exists,
/// and in the one before if coming there is all that the goal asks for.
/// </summary>
internal sealed class StoryPlayer : IDisposable
{
    private const string Mail = "mum@home.example";
    private const string Key = "garden42";

    /// <summary>Up to this goal the story is really played for whoever begins later.</summary>
    private const int LastPlayed = 18;

    /// <summary>The goal that puts up the last piece.</summary>
    private const int WholePicture = 50;

    // Below it he eats something.
    private const int Hungry = 30;

    private const double Patience = 1200; // real seconds of the run

    private const int FirstPiece = 24; // as an item
    private const int AllPieces = 25;

    // What each goal from there on has the child do, and the piece of the picture that lies about in its place.
    private static readonly (ActivityNames? Activity, int Count, int Piece)[] deeds =
    [
        (ActivityNames.FeedingStation, 1, 12), (ActivityNames.FixIt, 1, 16), (ActivityNames.GateWeeds, 3, 17), (ActivityNames.Weeds, 2, 0), (ActivityNames.PopTree, 1, 21), (ActivityNames.VeggieGather, 1, 22),
        (ActivityNames.WizardsTale, 1, 3), (ActivityNames.TouchMeNot, 1, 8), (null, 0, 0), (ActivityNames.WaterWell, 1, 23), (ActivityNames.StoneFountainStones, 3, 0), (ActivityNames.KeyAvailability, 1, 0), (ActivityNames.FeedPlant, 1, 13),
        (ActivityNames.FixIt, 1, 0), (ActivityNames.Child, 1, 0), (ActivityNames.GuardianTree, 1, 4), (ActivityNames.FishPond, 1, 5), (ActivityNames.CheckLights, 1, 0), (ActivityNames.Zavi, 1, 9),
        (ActivityNames.IGMPositive, 1, 0), (ActivityNames.GrandmaToffee, 1, 10), (ActivityNames.LanceActive, 1, 0), (ActivityNames.MrCubbs, 1, 14), (ActivityNames.OodHole, 1, 19), (ActivityNames.IGMPositive, 2, 15),
        (ActivityNames.ClearLeaves, 1, 24), (ActivityNames.FixIt, 1, 0), (ActivityNames.FixCart, 1, 0), (ActivityNames.SpellCaster, 1, 20), (ActivityNames.Duvuz, 3, 25), (ActivityNames.Smitty, 1, 0), (ActivityNames.RockGolem, 1, 18),
        (ActivityNames.Mural, 25, 0), (ActivityNames.Child, 2, 0),
    ];

    // The first piece hangs on the wall; these lie about where the story was really played.
    private static readonly int[] firstPieces = [2, 6, 7, 11];
    private static readonly Lazy<string> played = new(PlayFirstGoals);
    private static readonly Lazy<Dictionary<string, List<Door>>> ways = new(FindWays);

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly HashSet<string> seen = [];

    /// <summary>Begins on the first morning, or where the story has come to this goal.</summary>
    public StoryPlayer(int goal = 0)
    {
        if (goal == 0)
        {
            Run = Begin();
            Run.Until(() => Here == "QEV_Introduction");
            Run.Advance(1);
            Run.Call("Skip.Button.Click");
            Run.Until(() => Here == "QEV_PlayerHome");
            Settle();
            return;
        }

        foreach (var file in Directory.GetFiles(Path.Combine(played.Value, $"{Math.Min(goal, LastPlayed)}")))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        Run = Begin();
        Run.Until(() => Run.Scenes.Current.Get<SceneSettings>() is not null);
        Settle();
        if (goal > LastPlayed)
            Skip(goal);
    }

    public Run Run { get; private set; }

    public int Goal => Run.Story.CurrentGoal;
    public string Here => Run.Scenes.Current.Name;
    public Player Knight => Run.Newest<Player>()!;

    /// <summary>All places that stand.</summary>
    public static IReadOnlyCollection<string> Places => ways.Value.Keys;

    public void Dispose()
    {
        Run.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>A parent makes an account for the child.</summary>
    public void SignUp()
    {
        Run.Do(() => Run.Cloud.Functions.Call("sendMail", new Dictionary<string, string> { ["mailType"] = "SecretKeyForNewUser", ["mailID"] = Mail, ["sKey"] = Key }));
        Run.Until(() => Run.Cloud.Local.LastMail is not null);
        Run.Do(() => FirebaseManager.CreateNewUserAccount(Mail, Key));
        Run.Until(() => FirebaseManager.IsLoginCompleted);
        Run.Do(Run.Root.Find("CloudSync")!.Get<Panel>()!.Close);
    }

    /// <summary>The game is closed, and the child goes on with his account on a device that is new to him.</summary>
    public void ChangeDevice()
    {
        var cloud = Path.Combine(folder, "cloud");
        Run.Do(SaveSystem.SaveAutoSave);
        Run.Advance(0.5);
        Run.Disk.Finish(); // it is sent when the file is safe
        Run.Advance(0.1);
        Run.Until(() => !FirestoreManager.IsBusy);
        Run.Dispose();

        Run = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = Directory.CreateDirectory(Path.Combine(folder, "other")).FullName };
        Run.Do(() => GameCloud.LiveIn(cloud));
        Run.Open("QEV_Existence");
        Run.Do(() => FirebaseManager.Login(Mail, Key));
        Run.Until(() => Run.Root.Find("OtherDevice") is { IsActive: true });
        Run.Call("OtherDevice.LoggedInAnotherDevicePanel.OnOkButtonClicked");
        Run.Until(() => FirebaseManager.IsLoginCompleted);
        Run.Advance(3);
        Run.PlayFromTitle();
        Run.Until(() => Run.Scenes.Current.Get<SceneSettings>() is not null);
        Settle();
    }

    /// <summary>What to tell of a story that doesn't go on.</summary>
    public string Trouble() => $"""
        Goal {Goal} ({AnnouncementManager.GoalAvailable}) in {Here}, carrying {string.Join(' ', RuntimeInventory.Instance.Carried.Select(item => item.id))}
        Open: {string.Join(' ', Run.Root.FindAll<Panel>().Select(panel => panel.Object.Name))}, blocked {ActionRunner.Instance.IsBlocked}, walks {Run.Newest<Player>()?.IsWalking}, held {Run.Clock.IsHeld}
        Shown: {string.Join(' ', Run.Newest<Guide>()!.Things.Select(thing => thing.Name))}
        {string.Join('\n', Run.Log.Lines.TakeLast(15))}
        """;

    /// <summary>Taps only what is shown, until the story has come to this goal. Before that he talks so often to each friend whom he meets.</summary>
    public void FollowTo(int goal, int talks = 0)
    {
        Run.Play(new Child(Run) { Talks = talks }.Follow(goal));
        Settle();
    }

    /// <summary>Until all of it is told.</summary>
    public void FollowToTheEnd() => Run.Play(new Child(Run).Follow(null));

    /// <summary>Taps something that the game shows.</summary>
    public void Follow(int choice)
    {
        Run.Advance(0.3);
        var shown = Run.Newest<Guide>()!.Things;
        if (shown.Count > 0)
            Use(shown[choice % shown.Count].Get<Hotspot>()!);
        else
            Run.Advance(1);
    }

    public void Use(Hotspot thing)
    {
        Run.Do(thing.Tap);
        Settle();
        if (thing.Exists() && new Knacks(Run).Charge(thing.Object) is { } charging)
        {
            Run.Play(charging.Course);
            Settle();
        }

        if (thing.Exists() && thing.Object.Get<Container>() is { IsOpen: true } cupboard)
        {
            Run.Advance(0.3);
            Run.Do(() => cupboard.Take(Run.Newest<Guide>()!.WantedItem));
            Run.Do(cupboard.Close);
        }
    }

    /// <summary>Talks to each friend who stands here, so often.</summary>
    public void TalkToFriends(int times)
    {
        for (var talk = 0; talk < times; talk++)
            foreach (var friend in Run.Scenes.Current.FindAll<LinearDialogueSystem>())
                if (friend.Exists() && friend.Object is { IsActive: true } && friend.Object.Get<Hotspot>() is { Enabled: true } hotspot)
                    Use(hotspot);
    }

    /// <summary>Taps whatever is no way out, and what appears meanwhile, several times.</summary>
    public void TryEverything(int rounds = 6)
    {
        for (var round = 0; round < rounds; round++)
        {
            HashSet<Hotspot> tried = [];
            while (Run.Scenes.Current.FindAll<Hotspot>().Find(thing => thing.Enabled && thing.Object.Get<Way>() is null && thing.Object.Get<RewardCheck>() is null && !tried.Contains(thing)) is { } next)
            {
                tried.Add(next);
                Use(next);
            }
        }
    }

    /// <summary>The same in each of these places. Tells which of their tasks are still open then.</summary>
    public IEnumerable<string> TryEverythingIn(params IEnumerable<string> places)
    {
        foreach (var place in places)
        {
            GoTo(place);
            Assert.Equal(place, Here);
            TryEverything();
        }

        return OpenTasks(places);
    }

    /// <summary>The tasks of these places that are not done, such as "Find the socks 3/4".</summary>
    public IEnumerable<string> OpenTasks(params IEnumerable<string> of) =>
        from list in AnnouncementManager.TaskListInfo.Zip(AnnouncementManager.TaskListDataInfoList)
        where of.Contains(list.First.sceneName)
        from task in list.First.taskInfo.Zip(list.Second.taskDataInfo)
        where !task.First.alreadyExist && !task.Second.isTaskCompleted
        select $"{task.First.name} {task.Second.currentTaskCount}/{task.Second.totalTaskCount}";

    /// <summary>Does whatever comes to a child's mind: it tries out what it sees, goes where nobody sent it, comes back to older games, leaves in the middle.</summary>
    public void PlayAbout(Random chance, bool mayLoad)
    {
        switch (chance.Next(12))
        {
            case 0:
                Pass(Run.Scenes.Current.Branch().SelectMany(thing => thing.Components).Where(part => LeadsTo(part) is not null).OrderBy(_ => chance.Next()).FirstOrDefault());
                break;
            case 1:
                Run.Do(() => SaveSystem.Instance.Save(2));
                Run.Advance(0.1);
                Run.Disk.Finish();
                break;
            case 2 when mayLoad && Run.Root.Find("Lesson") is { IsActive: false }: // no lesson has a way to older games
                Run.Do(() => SaveSystem.Instance.TryLoad(2 * chance.Next(2)));
                Settle();
                break;
            case 3 when chance.Next(4) == 0:
                Restart();
                break;
            case 3:
                Run.Do(Run.Newest<BagBar>()!.PutAway);
                break;
            case 4 when Run.Newest<Container>() is { IsDestroyed: false } cupboard:
                Run.Do(cupboard.Open);
                Run.Advance(0.2);
                if (cupboard.entries.Count > 0)
                    Run.Do(() => cupboard.Take(cupboard.entries[chance.Next(cupboard.entries.Count)].id));
                Run.Do(cupboard.Close);
                break;
            default:
                var things = Run.Scenes.Current.FindAll<Hotspot>().Where(thing => thing.Enabled && thing.Object.Get<MiniGameLoader>() is null).ToList();
                if (things.Count > 0)
                    Run.Do(things[chance.Next(things.Count)].Tap);
                Run.Advance(chance.NextDouble() * 6); // he may be called away before he is there
                break;
        }

        if (chance.Next(2) == 0)
            Settle();
    }

    /// <summary>The window is closed, whatever goes on, and the game is started again.</summary>
    public void Restart()
    {
        SaveSystem.SayGoodbye(Run);
        Run.Frame(0);
        Run.Dispose();
        Run = Begin();
        Run.Until(() => Run.Scenes.Current.Get<SceneSettings>() is not null);
        Settle();
    }

    /// <summary>By the shortest way that he knows, as far as it is open.</summary>
    public void GoTo(string place)
    {
        for (var doors = 0; Here != place && doors < Places.Count; doors++)
        {
            var next = FindNext(place);
            Pass(Run.Scenes.Current.Branch().SelectMany(thing => thing.Components).First(part => LeadsTo(part) == next));
        }
    }

    /// <summary>Waits until the knight stands free. Whatever comes up meanwhile he plays, reads or listens to.</summary>
    public void Settle()
    {
        var (calm, end) = (0, Run.Clock.RealTime + Patience);
        var (child, done) = (new Child(Run), new List<string>());
        while (calm < 5)
        {
            Assert.True(Run.Clock.RealTime < end, $"It doesn't come to rest after {string.Join(' ', done.TakeLast(12))}. {Trouble()}");
            if (child.Answer() is { } deed)
            {
                done.Add(deed.Name);
                Run.Play(deed.Course);
            }

            Run.Advance(0.1);
            Run.Story.Energy = Math.Max(Run.Story.Energy, Hungry);
            calm = ActionRunner.Instance.IsBlocked || Run.Scenes.Current.Get<SceneSettings>() is null || Run.Newest<SubtitlePanel>()?.Current is not null || Run.Newest<Player>() is { IsWalking: true, Object.IsActive: true } ? 0 : calm + 1;
        }
    }

    /// <summary>Leaves whatever there is to read, if it is open.</summary>
    public static bool PutAway(Run run)
    {
        var open = new[] { "StoryCards", "HallCard", "WizardsTale", "SpellCasting", "Arcade", "Chat" }.Select(name => run.Root.Find(name)).FirstOrDefault(screen => screen is { IsActive: true });
        if (open is not null)
            run.Do(open.Get<Panel>()!.Close);
        return open is not null;
    }

    private static string PlayFirstGoals()
    {
        var saved = Directory.CreateTempSubdirectory().FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(saved, recursive: true);
        using var child = new StoryPlayer();
        for (var goal = 1; goal <= LastPlayed; goal++)
        {
            child.FollowTo(goal);
            var isSafe = false;
            child.Run.Do(() => SaveSystem.SaveAutoSave(() => isSafe = true));
            child.Run.Until(() => isSafe);
            var copy = Directory.CreateDirectory(Path.Combine(saved, $"{goal}")).FullName;
            foreach (var file in Directory.GetFiles(child.folder))
                File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        }

        return saved;
    }

    private static Dictionary<string, List<Door>> FindWays()
    {
        var data = Directory.CreateTempSubdirectory().FullName;
        Dictionary<string, List<Door>> found = [];
        using (var tour = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = data })
        {
            tour.Open("QEV_PlayerHome");
            foreach (var place in ActivityManager.SceneData.Select(record => record.sceneName).Where(tour.Content.HasScene).ToList())
            {
                tour.Open(place);
                found[place] = [.. from part in tour.Scenes.Current.Branch().SelectMany(thing => thing.Components) where LeadsTo(part) is not null select new Door(LeadsTo(part)!, part.Object.Parent?.Get<FromGoal>())];
            }
        }

        Directory.Delete(data, recursive: true);
        return found;
    }

    private static string? LeadsTo(Component component) => component switch
    {
        Way way => way.leadsTo,
        Trigger { with: [string place, ..] } => place,
        _ => null,
    };

    private Run Begin()
    {
        var begun = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = folder };
        begun.Open("QEV_Existence");
        begun.Advance(3);
        begun.PlayFromTitle();
        return begun;
    }

    // All that the story remembers of the goals before this one.
    private void Skip(int goal)
    {
        for (var next = LastPlayed + 1; next <= goal; next++)
        {
            Run.Do(() =>
            {
                var (activity, count, piece) = deeds[next - 1 - LastPlayed];
                if (activity is { } done)
                    Count(PlaceOf(next - 1), done, count);
                if (piece > 0)
                    Carry(piece);
                foreach (var lesson in Run.Get<SpellLearningTemplateUI>("Lesson").ListOfSpells)
                    if (lesson.goalIndexToAnnounce <= next)
                        ActivityManager.AddSpellToList(lesson.spell);
                AnnouncementManager.AnnounceGoalAvailable(true, next);
            });
            Run.Advance(0.1);
        }

        Run.Do(() =>
        {
            var pieces = RuntimeInventory.Instance.Carried.Where(item => item.id is >= FirstPiece and < FirstPiece + AllPieces).Select(item => item.id).ToList();
            if (goal > WholePicture)
                pieces.ForEach(piece => RuntimeInventory.Instance.Remove(piece));
            else
                Array.ForEach(firstPieces, Carry);
            AnnouncementManager.Instance.SetTaskCount(30, 0, goal > WholePicture ? AllPieces : pieces.Union(firstPieces.Select(piece => FirstPiece - 1 + piece)).Count() + 1);
        });

        Run.Scenes.Loaded += RemindFriends;
        var place = deeds.ElementAtOrDefault(goal - LastPlayed) is (null, 0, 0) && goal - LastPlayed < deeds.Length ? PlaceOf(goal - 1) : PlaceOf(goal);
        if (Run.Content.HasScene(place))
            Run.Open(place);
        Settle();
    }

    private static string PlaceOf(int goal) => AnnouncementManager.Goals[goal].sceneName;

    private static void Count(string place, ActivityNames activity, int count)
    {
        if (ActivityManager.SceneData.Find(record => record.sceneName == place) is not { } record)
            return;

        record.totalActivityCount += count;
        typeof(SceneData).GetProperty("Item", BindingFlags.Instance | BindingFlags.Public)!.SetValue(record, count, [activity]);
    }

    private static void Carry(int piece)
    {
        if (RuntimeInventory.Instance.Count(FirstPiece - 1 + piece) == 0)
            RuntimeInventory.Instance.Add(FirstPiece - 1 + piece);
    }

    // A talk that has led to an older goal, or has woken a stone whose word is known, was held.
    private void RemindFriends()
    {
        if (!seen.Add(Here))
            return;

        foreach (var friend in Run.Scenes.Current.FindAll<LinearDialogueSystem>())
            if (friend.dialogueData.FindLastIndex(talk => talk is { announceGoalAfterConversation: 1 } && talk.goalToAnnounce <= Goal || talk.messagesToBroadcast.Exists(HasTaught)) is >= 0 and var held && friend.ConversationDataIndex <= held)
                friend.ConversationDataIndex = held + 1;
    }

    private static bool HasTaught(string message) => ActivityManager.CompletedSpells.Exists(word => message.Contains($"/nTablet{word}/"));

    private IEnumerable<string> OpenFrom(string place) => ways.Value[place].Where(door => door.Time is null || Goal >= door.Time.goal && Goal < door.Time.until).Select(door => door.Place);

    private string FindNext(string place)
    {
        Queue<(string Place, string First)> open = new(OpenFrom(Here).Select(next => (next, next)));
        HashSet<string> known = [Here];
        while (open.TryDequeue(out var way))
        {
            if (way.Place == place)
                return way.First;
            if (known.Add(way.Place))
                foreach (var next in OpenFrom(way.Place))
                    open.Enqueue((next, way.First));
        }

        throw new InvalidOperationException($"No way leads from {Here} to {place}.");
    }

    private void Pass(Component? way)
    {
        if (way is null || !way.Object.IsActive)
            return;

        if (way.Object.Get<Hotspot>() is { } door)
            Run.Do(door.Tap);
        else if (!ActionRunner.Instance.IsBlocked)
            Run.Do(() => Knight.WalkTo(way.Object.WorldPosition));
        Settle();
    }

    private sealed record Door(string Place, FromGoal? Time);
}
