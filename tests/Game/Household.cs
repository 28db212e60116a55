using System.Text.Json.Nodes;
using Lumenwise.Cloud;

namespace Lumenwise.Tests.Game;

/// <summary>A family with one cloud and several devices, each with files of its own.</summary>
internal sealed class Household : IDisposable
{
    public const string Mail = "mum@home.example";

    private const int SlotsEnd = 10;

    private readonly string folder = Directory.CreateTempSubdirectory("family-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>All files of a device, or of the cloud, by their names.</summary>
    public string[] Files(string name) => Directory.Exists(Path.Combine(folder, name)) ? Directory.GetFiles(Path.Combine(folder, name), "*", SearchOption.AllDirectories) : [];

    /// <summary>All that lies on a device, as one text.</summary>
    public string OnDisk(string device) => string.Join('\n', Files(device).Order(StringComparer.Ordinal).Select(file => $"{file}: {File.ReadAllText(file)}"));

    /// <summary>The key of the last mail.</summary>
    public string Key() => File.ReadLines(Files("cloud/outbox").MaxBy(File.GetLastWriteTimeUtc)!).First(line => line.StartsWith("    ", StringComparison.Ordinal)).Trim();

    /// <summary>What the cloud's event log has.</summary>
    public List<JsonNode> Events() => [.. File.ReadLines(Files("cloud").Single(file => file.EndsWith("events.jsonl", StringComparison.Ordinal))).Select(line => JsonNode.Parse(line)!.AsObject().Single().Value!)];

    /// <summary>The same family in another world, where things can go otherwise. If devices are on, it is as if their power failed now.</summary>
    public Household Copy()
    {
        var copy = new Household();
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            var path = Path.Combine(copy.folder, Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            if (Path.GetFileName(file) == "device.txt")
                File.WriteAllText(path, File.ReadLines(file).First()); // in that world it lies where it belongs
            else if (Path.GetExtension(file) != ".new")
                File.Copy(file, path);
        }

        return copy;
    }

    /// <summary>All that a device has, or the cloud, as it lies on the disk now. An empty name: all of them.</summary>
    public Dictionary<string, byte[]> Take(string name) => Files(name).ToDictionary(file => Path.GetRelativePath(Path.Combine(folder, name), file), File.ReadAllBytes);

    /// <summary>From now on it has this, and nothing else.</summary>
    public void Put(string name, Dictionary<string, byte[]> files)
    {
        var now = Take(name);
        foreach (var file in now.Keys.Except(files.Keys))
            File.Delete(Path.Combine(folder, name, file));
        foreach (var (file, content) in files)
        {
            if (now.TryGetValue(file, out var known) && known.AsSpan().SequenceEqual(content))
                continue; // the last mail is told by its time

            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, name, file))!);
            File.WriteAllBytes(Path.Combine(folder, name, file), content);
        }
    }

    /// <summary>The saved games of all children, as they lie on a device's disk. Whoever isn't in the list there is known by his game.</summary>
    public List<SavedGame> Games(string device)
    {
        const int owner = 18; // the story's variable

        var known = Read(Path.Combine(folder, device, "preferences.json"), text => JsonNode.Parse(text)?["ProfileData"]?.ToString()) ?? "{}";
        var names = (JsonNode.Parse(known)!["Items"] as JsonArray ?? []).Select(child => $"{child!["profileName"]}").ToList();
        return
        [
            .. from number in Enumerable.Range(0, SlotsEnd)
               from slot in Enumerable.Range(0, SlotsEnd)
               let game = Read(Path.Combine(folder, device, $"Lumenwise_{slot}_{number}.savj"), SlotFile.Read)
               where game is not null
               select new SavedGame(names.ElementAtOrDefault(number) ?? game.Data.mainData.variables[owner]!, slot, game.Data),
        ];

        static T? Read<T>(string path, Func<string, T?> parse) where T : class => Disk.TryRead(path, parse) ?? Disk.TryRead(Path.ChangeExtension(path, ".before"), parse);
    }

    /// <summary>A file can't be opened until the answer is called: it has other rights, or its drive is away. None if there is no such file.</summary>
    public Action? Shut(string device, string file)
    {
        var (path, aside) = (Path.Combine(folder, device, file), Path.Combine(folder, "aside"));
        if (!File.Exists(path))
            return null;

        File.Move(path, aside);
        File.CreateSymbolicLink(path, "/proc/self/mem");
        return () => File.Move(aside, Files(device).Single(known => new FileInfo(known).LinkTarget is not null), overwrite: true); // the game may have moved it
    }

    /// <summary>Settings of a real cloud, on a device that nobody has switched on yet.</summary>
    public void Set(string device, string settings) => File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(folder, device)).FullName, "cloud.json"), settings);

    /// <summary>Somebody copies all that a device has to another one.</summary>
    public void CopyDevice(string from, string to)
    {
        Directory.CreateDirectory(Path.Combine(folder, to));
        foreach (var file in Directory.GetFiles(Path.Combine(folder, from)))
            File.Copy(file, Path.Combine(folder, to, Path.GetFileName(file)));
    }

    /// <summary>What each child knows, as somebody sees who signs in on a device that nobody has used.</summary>
    public string KnownElsewhere()
    {
        using var run = Start("elsewhere");
        run.SignIn(Key());
        Assert.True(run.IsSignedIn());
        return run.Known();
    }

    /// <summary>Switches a device on. Who played there before is signed in, if he has an account.</summary>
    /// <param name="isOnTitle">He waits there, as everybody does who has just started the game. Else he is at home already.</param>
    public Run Start(string device, Action<Connection>? listen = null, bool isOnTitle = false)
    {
        var run = Story.StartIn(
            Path.Combine(folder, device),
            _ =>
            {
                GameCloud.LiveIn(Path.Combine(folder, "cloud"));
                listen?.Invoke(Run.Current.Cloud.Connection);
                Run.Current.Scenes.Built += () => Run.Current.Newest<FirebaseManager>()!.pause = 1;
            },
            isOnTitle ? "QEV_Existence" : "QEV_PlayerHome",
            [("QEV_PlayerHome", """{ "name": "Kettle", "id": 81, "Hotspot": { "label": "Tea" }, "RememberTransform": {} }, { "name": "BedMarker", "Marker": {} }"""), ("QEV_KnightsYard", """{ "name": "Pump", "id": 82, "RememberTransform": {} }""")]);
        run.Until(() => !run.Is(() => FirebaseManager.IsBusy));
        if (!isOnTitle)
            run.GoOn();
        return run;
    }
}

/// <summary>A child's saved game. Slot 0 is the one that he goes on in.</summary>
internal sealed record SavedGame(string Child, int Slot, SaveData Data)
{
    public HashSet<Spells> Words => [.. (JsonNode.Parse(Data.progress?.GetValueOrDefault("SpellsData") ?? "{}")!["Items"] as JsonArray ?? []).Select(word => (Spells)(int)word!)];
}

internal static class Living
{
    /// <summary>A new child begins to play.</summary>
    public static void Join(this Run run, string name)
    {
        run.Do(() =>
        {
            if (Profiles.Instance.Options.label.Length == 0)
                ProfileSystemManager.NameNobody(name);
            ProfileSystemManager.AddProfileToList(new() { profileName = name });
            run.Preferences.Set("IsFirstTime", 1);
            Profiles.Instance.Switch(Profiles.Instance.Create(name));
            PersistentEngineManager.SaveProfilesData(isFetchingLoginData: false);
        });
        run.Advance(0.3);
    }

    /// <summary>This child plays now, from wherever he was. Perhaps he is new.</summary>
    public static void Let(this Run run, string name)
    {
        var number = -1;
        run.Do(() => number = ProfileSystemManager.GetProfileID(name));
        if (number < 0)
            run.Join(name);
        else
            run.Do(() => Profiles.Instance.Switch(number));
        run.GoOn();
    }

    /// <summary>The child who plays goes on where he was.</summary>
    public static void GoOn(this Run run)
    {
        run.Do(() => SaveSystem.Instance.TryLoad(0));
        run.Advance(0.2);
    }

    /// <summary>The child who plays learns a word. Then the game is saved.</summary>
    public static void Learn(this Run run, Spells spell, int slot = 0)
    {
        run.Do(() => ActivityManager.AddSpellToList(spell));
        run.Save(slot);
        run.Rest();
    }

    /// <summary>Until nothing is under way any more.</summary>
    public static void Rest(this Run run)
    {
        run.Advance(0.1);
        run.Until(() => !run.Is(() => FirestoreManager.IsBusy));
    }

    /// <summary>What each child knows, as his own saved game has it.</summary>
    public static string Known(this Run run)
    {
        var texts = new List<string>();
        run.Do(() =>
        {
            run.Disk.Finish();
            foreach (var (number, child) in ProfileSystemManager.ProfileElementsDataProperty.Index())
                texts.Add($"{child.profileName}: {string.Join(' ', Words(run.Preferences.GetText($"{child.profileName}_0_SpellsData", "{}")))}");
        });
        return string.Join(", ", texts);

        static IEnumerable<Spells> Words(string text) => (JsonNode.Parse(text)!["Items"] as JsonArray ?? []).Select(word => (Spells)(int)word!);
    }

    /// <summary>A parent makes an account; or signs in, if he finds that it is there already.</summary>
    public static void SignUp(this Run run, Household family)
    {
        var mails = family.Files("cloud/outbox").Length;
        if (family.Files("cloud/accounts").Length > 1) // the other file is the cloud's own
        {
            run.SignIn(family.Key());
            return;
        }

        run.Do(() =>
        {
            run.Root.Find("SignIn")!.Get<Panel>()!.Open();
            FirebaseFunctionsManager.SendMailForRegistration(Household.Mail);
        });
        run.Until(() => run.Get<Label>("SignInAnswer").text is { } answer && (!answer.StartsWith("Sending", StringComparison.Ordinal) || answer.EndsWith("failed", StringComparison.Ordinal)));
        if (family.Files("cloud/outbox").Length > mails)
            run.Do(() => FirebaseManager.CreateNewUserAccount(Household.Mail, family.Key()));
        run.Until(() => !run.Is(() => FirebaseManager.IsBusy));
    }

    /// <summary>A parent who has got a mail with this key makes an account.</summary>
    public static void Register(this Run run, string mail, string key = "garden42", bool makesRoom = false)
    {
        Task mailed = null!;
        run.Do(() => mailed = run.Cloud.Functions.Call("sendMail", new Dictionary<string, string> { ["mailType"] = "SecretKeyForNewUser", ["mailID"] = mail, ["sKey"] = key }));
        run.Until(() => mailed.IsCompletedSuccessfully);
        run.Do(() => FirebaseManager.CreateNewUserAccount(mail, key, makesRoom));
    }

    /// <summary>A parent reads the mail that the lock for grown-ups sends her, and types its key.</summary>
    public static void Unlock(this Run run, Household family)
    {
        Assert.True(run.Root.Find("GrownUpLock")!.IsActive);
        run.Call("LockKey/SendKey.Button.Click");
        run.Until(() => run.Get<Label>("LockAnswer/AnswerText").text is { } answer && answer.StartsWith("Mail sent to", StringComparison.Ordinal));
        run.Get<InputLine>("LockKey/TypedKey").Text = family.Key();
        run.Call("LockKey/ConfirmKey.Button.Click");
    }

    /// <summary>A parent signs in, and wants to go on here if the account is in use elsewhere.</summary>
    public static void SignIn(this Run run, string key)
    {
        run.Do(() => FirebaseManager.Login(Household.Mail, key));
        run.TakeOver();
    }

    /// <summary>Wants to go on here, if the account is in use elsewhere. Names tell who is who. In the middle of the game nobody is asked: only on the title.</summary>
    public static void TakeOver(this Run run)
    {
        run.Until(() => !run.Is(() => FirebaseManager.IsBusy));
        if (!run.IsElsewhere())
            return;

        if (!run.Root.Find("OtherOk")!.IsActive)
        {
            run.Call("OtherPlayOn.Button.Click");
            run.Open("QEV_Existence");
            run.Until(run.IsElsewhere);
        }

        run.Call("OtherOk.Button.Click");
        run.Until(() => run.IsAskedWhoIsWho() || !run.Is(() => FirebaseManager.IsBusy));
        while (run.IsAskedWhoIsWho())
        {
            run.Press("SameChild");
            run.Until(() => run.IsAskedWhoIsWho() || !run.Is(() => FirebaseManager.IsBusy));
        }

        run.Advance(0.1);
    }

    /// <summary>Who has been signed in here before is so again, as soon as that can be.</summary>
    public static void WaitForSignIn(this Run run)
    {
        run.Advance(1.1);
        run.Until(() => !run.Is(() => FirebaseManager.IsBusy));
    }

    /// <summary>Whether the player is told that his account is in use on another device.</summary>
    public static bool IsElsewhere(this Run run) => run.Root.Find("SignIn") is { Shown: true } && run.Root.Find("OtherDevice")!.IsActive;

    /// <summary>Whether a parent is asked about a child whose name somebody in the account has.</summary>
    public static bool IsAskedWhoIsWho(this Run run) => run.Root.Find("SameChild") is { IsActive: true };

    public static bool DeleteAccount(this Run run)
    {
        Task<bool> work = null!;
        run.Do(() => work = FirebaseManager.DeleteUserAccount());
        run.Until(() => work.IsCompleted);
        return work.Result;
    }

    public static bool IsSignedIn(this Run run) => run.Is(() => FirebaseManager.IsLoginCompleted);

    /// <summary>Asks this run, while others live beside it.</summary>
    public static bool Is(this Run run, Func<bool> question)
    {
        var answer = false;
        run.Do(() => answer = question());
        return answer;
    }
}
