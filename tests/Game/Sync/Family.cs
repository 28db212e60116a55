using Lumenwise.Cloud;

namespace Lumenwise.Tests.Game;

/// <summary>A family from day to day. Each word is learned once, by one child, in one place: so it is known whose game is where, and what may be gone. After each day it is looked at.</summary>
internal sealed class Family : IDisposable
{
    /// <summary>The first words of their names.</summary>
    public static readonly string[] Children = ["Brave", "Quick", "Happy"];

    private const string Title = "QEV_Existence";
    private const string Beginning = "QEV_Introduction";
    private const string New = "new device";
    private const int Diary = 52; // the story's variable for the scene of a small game: none is played here

    // Something stands where the last step in that place has left it.
    private static readonly Dictionary<string, string> things = new() { ["QEV_PlayerHome"] = "Kettle", ["QEV_KnightsYard"] = "Pump" };

    private readonly Household home = new();
    private readonly string? key; // of their account, if they have one
    private readonly SortedDictionary<string, Run?> devices = new(StringComparer.Ordinal); // with the game that is open there
    private readonly Dictionary<string, List<Dictionary<string, byte[]>>> evenings = []; // what lay on a device then
    private readonly Dictionary<string, List<Trouble>> troubles = [];
    private readonly HashSet<string> offline = [];
    private readonly HashSet<string> reluctant = []; // there "Not now" is said
    private readonly HashSet<string> changed = []; // files were replaced beneath the open game: it sees them at its next start
    private readonly Dictionary<Spells, (string Child, string Place)> steps = [];
    private readonly HashSet<Spells> learned = []; // and not lost by anybody's fault but the game's
    private readonly HashSet<Spells> sent = []; // the account has had them
    private readonly HashSet<string> chosen = []; // older games that somebody has gone back to

    private Dictionary<string, byte[]>? lastMoment; // all disks, when the power failed
    private bool isShut; // a game can't be opened now

    /// <summary>Brave has played on the tablet, and perhaps has an account.</summary>
    public Family(bool hasAccount = true)
    {
        Play("tablet", Children[0], Spells.The, "QEV_PlayerHome");
        if (hasAccount)
        {
            devices["tablet"]!.SignUp(home);
            key = home.Key();
        }

        Close("tablet");
        evenings["tablet"] = [home.Take("tablet")];
    }

    public void Dispose()
    {
        foreach (var run in devices.Values)
            run?.Dispose();
        home.Dispose();
    }

    /// <summary>A child learns a word, and comes to his next goal. He goes on where the game is open, else from the title.</summary>
    public void Play(string device, string child, Spells word, string place) => Spend(device, child, word, run => run.Open(place));

    /// <summary>The same, in the last of his saved games.</summary>
    public void Choose(string device, string child, Spells word)
    {
        if (changed.Contains(device))
            Close(device); // he chooses on the title, where it is seen that other files have come

        Spend(device, child, word, run =>
        {
            var slot = 0;
            run.Do(() => slot = SaveSystem.Instance.Slots.LastOrDefault()?.slot ?? -1);
            if (slot < 0)
                return; // somebody has deleted all of them

            run.Load(slot);
            chosen.Add(run.Story.MinigameScene);
        });
    }

    /// <summary>The same, and the game of before is among the saved ones.</summary>
    public void Keep(string device, string child, Spells word) => Spend(device, child, word, run =>
    {
        run.Do(() => SaveSystem.Instance.SaveNew());
        run.Advance(0.1);
    });

    /// <summary>He plays while a file can't be opened. Then it is back, and he comes once more.</summary>
    public void PlayWithout(string device, string file, string child, Spells word)
    {
        Close(device);
        if (home.Shut(device, file) is not { } open)
            return;

        troubles.Remove(device);
        isShut = true;
        Play(device, child, word, "QEV_PlayerHome");
        Close(device);
        open();
        isShut = false;
        GoOn(device, child);
        learned.Add(word);
        Demand(FindLost() is [], $"{string.Join(' ', FindLost())} is lost");
    }

    public void Close(string device)
    {
        if (devices.GetValueOrDefault(device) is not { } run)
            return;

        devices[device] = null;
        changed.Remove(device);
        SaveSystem.SayGoodbye(run);
        run.Frame(0);
        run.Dispose();
    }

    /// <summary>The network goes, or comes back.</summary>
    public void Connect(string device, bool isOff)
    {
        if (isOff ? offline.Add(device) : offline.Remove(device))
            devices.GetValueOrDefault(device)?.Cloud.Connection.IsOff = isOff;
    }

    /// <summary>Something happens to one of the device's next calls. None: its power fails then, or else in the evening.</summary>
    public void Expect(string device, int call, Action<Connection, string>? trouble)
    {
        troubles.TryAdd(device, []);
        troubles[device].Add(new Trouble(call, trouble));
    }

    /// <summary>From now on nobody here wants to take the account over.</summary>
    public void Refuse(string device) => reluctant.Add(device);

    public void SignOut(string device)
    {
        if (devices.GetValueOrDefault(device) is not { } run)
            return;

        run.Do(FirebaseManager.SignOutUser);
        run.Rest();
    }

    /// <summary>A parent begins to enter an account, and closes the form: after its address, the question, the key, or some frames later.</summary>
    public void CloseForm(string device, string address, int step)
    {
        if (devices.GetValueOrDefault(device) is not { } run || offline.Contains(device) || key is null && address == Household.Mail)
            return;
        if (key is not null && address != Household.Mail && !run.Preferences.Has("CredentialInfo"))
            return; // a device's first account is made all the same, and they have one

        LeaveForm(run);
        run.Do(() => run.Root.Find("SignIn")!.Get<Panel>()!.Open());
        run.Get<InputLine>("SignInMail").Text = address;
        run.Press("SignInNext");
        if (step > 0 && run.Root.Find("SignInQuestion")!.IsActive)
            run.Press(run.Root.Find("LeaveThem")!.IsActive ? "LeaveThem" : "NewGame");
        if (step > 1 && run.Root.Find("SignInKey")!.IsActive)
        {
            run.Get<InputLine>("SignInKey").Text = address == Household.Mail ? key! : home.Key();
            run.Get<Toggle>("Conditions").IsOn = true;
            run.Call(run.Root.Find("NewAccount")!.IsActive ? "NewAccount.Button.Click" : "SignInButton.Button.Click");
            for (var frame = 2; frame < step; frame++)
                run.Frame(0.02);
        }

        run.Call("SignIn.UserAuthenticationUI.DisableUserAuthenticationUI");
        run.Advance(2);
        run.Until(() => !run.Is(() => FirebaseManager.IsBusy));
    }

    /// <summary>What lay on the device some evenings before is put back: all of it, or one file.</summary>
    public void PutBack(string device, int evening, string file = "")
    {
        if (!evenings.TryGetValue(device, out var all) || all[Math.Max(0, all.Count - 1 - evening)] is not { } old || file.Length > 0 && !old.ContainsKey(file))
            return;

        Close(device);
        Replace(device, file.Length == 0 ? old : new(home.Take(device)) { [file] = old[file] });
    }

    public void Delete(string device, string file)
    {
        Close(device);
        Replace(device, new(home.Take(device).Where(known => known.Key != file)));
    }

    /// <summary>The device gets a copy of another one's disk, on which all lies where it belongs.</summary>
    public void PutIn(string device, string other)
    {
        const string id = "device.txt"; // in its second line stands the place

        Close(device);
        var disk = Take(other);
        if (disk.TryGetValue(id, out var known))
            disk[id] = [.. known.TakeWhile(letter => letter != '\n')];
        Replace(device, disk);
    }

    /// <summary>A service makes its folder the same as another device's, though the game may be open.</summary>
    public void Sync(string device, string other)
    {
        if (!devices.ContainsKey(other))
            return;

        if (devices.GetValueOrDefault(device) is { } run)
        {
            run.Disk.Finish();
            changed.Add(device);
        }

        Replace(device, Take(other));
    }

    /// <summary>One after the other, all devices meet the account.</summary>
    public void End(Spells word)
    {
        offline.Clear();
        reluctant.Clear();
        troubles.Clear();
        foreach (var device in devices.Keys.ToList())
            Close(device);
        foreach (var device in devices.Keys.ToList())
        {
            Play(device, Children[0], word++, "QEV_PlayerHome");
            Demand(key is null || devices[device]!.IsSignedIn(), $"{device}: nobody gets into the account");
            Close(device);
        }
    }

    /// <summary>What lies where.</summary>
    public override string ToString() => string.Join('\n', devices.Keys.SelectMany(device => home.Games(device).Select(game => Tell(device, game))));

    private static string Tell(string place, SavedGame game) => $"{place}, slot {game.Slot}: {NameOf(game.Child)} has played{DiaryOf(game)}, and knows {string.Join(' ', game.Words)}";
    private static string DiaryOf(SavedGame game) => game.Data.mainData.variables[Diary] ?? "";
    private static string NameOf(string child) => child.Split(' ')[0];
    private static void Demand(bool isSo, string fault) => Assert.True(isSo, fault);

    private void Spend(string device, string child, Spells word, Action<Run> begin)
    {
        lastMoment = null; // another day's: what others have played since then would be gone
        var run = GoOn(device, child);
        begin(run);
        run.Do(() =>
        {
            run.Story.MinigameScene += $" {word}";
            ActivityManager.IncrementActivityCount(ActivityNames.MakeTea);
            run.Root.Find(things[run.Scenes.Current.Name])!.Position = new Vector3((int)word, 0, 0);
            AnnouncementManager.AnnounceGoalAvailable(true, run.Story.CurrentGoal + 1);
        });
        run.Learn(word);
        steps[word] = (child, run.Scenes.Current.Name);
        if (isShut)
            return;

        var isCalm = !troubles.Remove(device, out var expected);
        if (expected?.Exists(trouble => trouble.Do is null) == true)
            FailPower(device, run);
        else
            Demand(WordsOn(device).Contains(word), $"{device}: {word} isn't saved");
        if (WordsOn(device).Contains(word))
            learned.Add(word);

        evenings.TryAdd(device, []);
        evenings[device].Add(Take(device));
        Demand(FindLost() is [], $"{string.Join(' ', FindLost())} is lost");
        if (isCalm && (key is null || !offline.Contains(device) && run.IsSignedIn()))
            Compare(device);
    }

    private Run GoOn(string device, string child)
    {
        if (devices.GetValueOrDefault(device) is { } open)
        {
            LeaveForm(open);
            if (NameOf(open.Story.ProfileName) == child && open.Scenes.Current.Name != Title)
                return open;

            Close(device); // the way to another child's game begins at the title
        }

        var run = devices[device] = home.Start(device, connection => Listen(device, connection), isOnTitle: true);
        run.WaitForSignIn();
        if (run.IsElsewhere() && !reluctant.Contains(device))
            run.TakeOver();
        else if (key is not null && !run.IsElsewhere() && !run.IsSignedIn() && !offline.Contains(device))
            run.SignIn(key);
        Enter(run, child);
        return run;
    }

    /// <summary>It says something, or asks, or has failed. While it is open the game stands still.</summary>
    private static void LeaveForm(Run run)
    {
        if (run.IsElsewhere())
            run.Press(run.Root.Find("OtherPlayOn")!.IsActive ? "OtherPlayOn" : "OtherLater");
        else if (run.Root.Find("SignIn") is { Shown: true })
            run.Call("SignIn.UserAuthenticationUI.DisableUserAuthenticationUI");
    }

    // The game may be replaced just as he taps "Play". Then he is on the title again.
    private static void Enter(Run run, string child)
    {
        run.Open(Title);
        for (var tries = 0; run.Scenes.Current.Name == Title; tries++)
        {
            Demand(tries < 3, $"\"Play\" doesn't lead {child} into his game");
            if (!run.IsSignedIn())
                run.WaitForSignIn();
            LeaveForm(run);
            run.Advance(0.6);
            if (run.Scenes.Current.Name == Title) // else his game has begun behind the question
                TapPlay(run, child);
            for (var waits = 0; waits < 10 && run.Scenes.Current.Name == Title; waits++)
                run.Advance(0.2);
        }

        if (run.Scenes.Current.Name == Beginning)
        {
            run.Advance(1);
            run.Press("Skip");
            run.Until(() => run.Scenes.Current.Name != Beginning);
            run.Advance(1); // the clock rings
        }

        run.Until(() => things.ContainsKey(run.Scenes.Current.Name) && !run.Is(() => ActionRunner.Instance.IsBlocked));
        run.Advance(0.1);
    }

    private static void TapPlay(Run run, string child)
    {
        var number = -1;
        run.Do(() => number = ProfileSystemManager.ProfileElementsDataProperty.FindIndex(known => NameOf(known.profileName) == child));
        if (number >= 0)
        {
            run.Press("Play");
            if (run.Root.Find("Profiles")!.Shown)
                run.PressFace(number);
            return;
        }

        if (run.Is(() => ProfileSystemManager.ProfileElementsDataProperty is []))
            run.Press("Play");
        else
        {
            run.Press("WhoPlays");
            if (run.Root.Find("NewKnight") is not { IsActive: true })
                return; // the game has just been replaced
            run.Press("NewKnight");
        }

        foreach (var wheel in new[] { "WordWheel", "ColourWheel", "FruitWheel" })
            run.Do(() => run.Get<Wheel>(wheel).Value = Array.IndexOf(Children, child));
        if (run.Root.Find("Start") is { IsActive: true }) // else the game has just been replaced
            run.Press("Start");
    }

    private void Listen(string device, Connection connection)
    {
        var run = Run.Current;
        connection.IsOff = offline.Contains(device);
        connection.Called += call =>
        {
            if (!troubles.TryGetValue(device, out var expected) || !call.Contains("accounts") && !call.Contains("documents"))
                return;

            foreach (var trouble in expected.Where(trouble => --trouble.CallsLeft == 0))
                if (trouble.Do is not null)
                    trouble.Do(connection, call);
                else
                {
                    run.Disk.Finish();
                    lastMoment ??= home.Take("");
                }
        };
    }

    private void FailPower(string device, Run run)
    {
        run.Disk.Finish();
        var disks = lastMoment ?? home.Take("");
        devices[device] = null;
        run.Dispose();
        home.Put("", disks);
    }

    private Dictionary<string, byte[]> Take(string device)
    {
        devices.GetValueOrDefault(device)?.Disk.Finish();
        return home.Take(device);
    }

    // What lay there alone, and was never in the account, may be gone.
    private void Replace(string device, Dictionary<string, byte[]> files)
    {
        devices.TryAdd(device, null);
        home.Put(device, files);
        learned.ExceptWith(FindLost());
    }

    private HashSet<Spells> WordsOn(string device) => [.. home.Games(device).SelectMany(game => game.Words)];

    private List<Spells> FindLost() => [.. learned.Except(sent).Except(devices.Keys.SelectMany(WordsOn))];

    /// <summary>This device and the account are the same now. So is a new device that signs in; or, without an account, that gets a copy of the disk.</summary>
    private void Compare(string device)
    {
        using var world = home.Copy();
        if (key is null)
            world.CopyDevice(device, New);
        using var run = world.Start(New, isOnTitle: true);
        if (key is not null)
        {
            run.SignIn(key);
            Demand(run.IsSignedIn(), "A new device doesn't get into the account");
        }

        run.Disk.Finish();
        var (here, there) = (home.Games(device), world.Games(New));
        if (key is not null)
            sent.UnionWith(there.SelectMany(game => game.Words));
        var all = here.Select(game => (Place: device, Game: game)).Concat(there.Select(game => (Place: New, Game: game))).ToLookup(one => NameOf(one.Game.Child));
        string[] places = changed.Contains(device) ? [New] : [device, New];
        foreach (var child in sent.Union(places is [New] ? [] : WordsOn(device)).Where(learned.Contains).GroupBy(word => steps[word].Child))
        {
            foreach (var place in places)
            {
                var own = all[child.Key].Where(one => one.Place == place).Select(one => one.Game).ToList();
                Demand(own is [{ Slot: 0 }, ..], $"{place}: {child.Key} is gone");
                var (newest, lost) = (DiaryOf(own[0]), child.Except(own.SelectMany(game => game.Words)).ToList());
                Demand(lost is [], $"{place}: {child.Key} has lost {string.Join(' ', lost)}");
                Demand(chosen.Contains(newest) || all[child.Key].All(one => !DiaryOf(one.Game).StartsWith($"{newest} ", StringComparison.Ordinal)), $"{place}: {child.Key} goes on after{newest}, and was further already");
            }

            Enter(run, child.Key);
            LookAround(run, child.Key);
        }
    }

    /// <summary>All that the child has done is his own, and of one game.</summary>
    private void LookAround(Run run, string child)
    {
        var diary = run.Story.MinigameScene.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Enum.Parse<Spells>).ToList();
        Demand(diary.TrueForAll(word => steps[word].Child == child), $"{child} goes on in another one's game: {string.Join(' ', diary)}");
        var teas = 0;
        run.Do(() => teas = ActivityManager.SceneData.Sum(place => place[ActivityNames.MakeTea]));
        Demand(teas == diary.Count, $"{child}'s game is a mixture: {teas} teas after {string.Join(' ', diary)}");
        foreach (var (place, thing) in things)
        {
            run.Open(place);
            var (last, seen) = (diary.LastOrDefault(word => steps[word].Place == place), (Spells)(int)run.Root.Find(thing)!.Position.X);
            Demand(seen == last, $"{child}'s game is a mixture: the {thing} is as after {seen}, though he has played {string.Join(' ', diary)}");
        }
    }

    private sealed record Trouble(int Call, Action<Connection, string>? Do)
    {
        public int CallsLeft { get; set; } = Call;
    }
}
