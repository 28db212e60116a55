namespace Lumenwise.Game.Saves;

/// <summary>
/// Games that don't lie where their children would find them: another computer has brought them while the game was on, or they could not be opened for a while. Where
/// nobody plays they come home.
/// </summary>
internal static class StrayGames
{
    private const int CreatedProfile = 18; // the story's variable: whose game it is
    private const int Start = 4 << 10; // bytes of a file in which it stands
    private const int Backup = 1;

    private static readonly PerRun<bool> haveCome = new();

    /// <summary>One has been found since somebody was last on the title. Until it is home nobody knows which game goes on: so none goes to the account.</summary>
    public static ref bool HaveCome => ref haveCome.Value;

    /// <summary>Each game knows whose it is. So an older list of children, or one from another computer, neither loses anybody nor gives his game to somebody else.</summary>
    public static void FindOwners()
    {
        var files = SaveSystem.Instance.FindFiles(".savj").OrderBy(file => file.Profile).ThenBy(file => file.Slot).ToList();
        var children = files.DistinctBy(file => file.Profile).Count();
        foreach (var (path, slot, number) in files)
            if (!IsInPlace(path, number, children))
                SaveSystem.Instance.SetApart(slot, number);
        ProfileSystemManager.CheckOptions();
    }

    /// <summary>
    /// What lies apart comes together with the other games of its child, as when two devices meet. What can't be opened now waits, and so does
    /// one for which there is no room. The power can fail at any moment of it: then all of it is done once more.
    /// </summary>
    public static void TakeIn()
    {
        var saves = SaveSystem.Instance;
        HaveCome = false;
        FindNewer();
        var found = from file in saves.FindFiles(Disk.Apart)
                    let game = saves.TryReadWhole(file.Path)
                    where game is not null
                    let owner = NameIn(game.Data.mainData.variables.ElementAtOrDefault(CreatedProfile), file.Profile)
                    where owner.Length > 0
                    group (file.Path, Slot: file.Slot == Backup ? 0 : file.Slot, Game: new ACSaveSlotData { saveData = game.Data, levelData = game.Levels }) by owner;
        foreach (var child in found.ToList())
            TakeIn(child.Key, ProfileSystemManager.WelcomeBack(child.Key), [.. child]);
    }

    /// <summary>Whether a game lies apart: no account has it.</summary>
    public static bool AreWaiting => SaveSystem.Instance.FindFiles(Disk.Apart) is not [];

    /// <summary>What has found no place when this device met the account waits here from now on. To be done before anything takes its place.</summary>
    public static Task Keep(FetchedGame game)
    {
        var (saves, known, writing) = (SaveSystem.Instance, new HashSet<string>(), new List<Task>());
        if (game.Games.Exists(static child => child.Waiting is not []))
            known = [.. saves.FindFiles(Disk.Apart).Select(file => saves.TryReadWhole(file.Path)).OfType<SlotContent>().Select(static content => GamePast.Of(content.Data).State)];
        foreach (var child in game.Games)
            foreach (var one in child.Waiting.Where(one => !child.Has(one) && known.Add(GamePast.Of(one.saveData).State)))
            {
                NoteOwner(one.saveData, child.Name);
                writing.Add(saves.PutApart(WaitingPlace(Math.Max(0, game.Children.FindIndex(known => known.profileName == child.Name))), one.saveData, one.levelData));
            }

        return Task.WhenAll(writing);
    }

    /// <summary>The game is this child's from now on.</summary>
    internal static void NoteOwner(SaveData game, string name)
    {
        if (game.mainData.variables.Count > CreatedProfile)
            game.mainData.variables[CreatedProfile] = name;
    }

    // Beside a place of the child's own: it comes home there, and never instead of the game that goes on by then.
    private static string WaitingPlace(int number) => SaveSystem.Instance.PathOf(Backup + 1, number);

    // Somebody may have put back an older autosave. What was played on from it lies only where the next save replaces it, then: so it is set apart.
    private static void FindNewer()
    {
        var (disk, saves) = (Run.Current.Disk, SaveSystem.Instance);
        foreach (var games in saves.FindFiles(".savj").ToLookup(file => file.Profile, file => file.Path))
        {
            var played = saves.PathOf(0, games.Key);
            foreach (var path in new[] { Path.ChangeExtension(played, ".before"), saves.PathOf(Backup, games.Key) })
                if (TimeIn(path) > TimeIn(played) && PastIn(path) is { } newer && PastIn(played)?.LeadsTo(newer) == true && !games.Any(game => game != path && PastIn(game)?.Has(newer.State) == true))
                    disk.SetApart(path);
        }

        disk.Finish();

        static double? TimeIn(string path) => SlotFile.FindTime(Disk.TryReadStart(path, Start));
        GamePast? PastIn(string path) => saves.TryReadWhole(path) is { } game ? GamePast.Of(game.Data) : null;
    }

    private static void TakeIn(string name, int number, List<(string Path, int Slot, ACSaveSlotData Game)> strays)
    {
        var (run, saves, profiles) = (Run.Current, SaveSystem.Instance, Profiles.Instance);
        if (TryRead(name, number) is not { } child)
            return;

        child.Slots.Remove(Backup); // the next save replaces it: what lies there alone would be lost
        var (options, states, own, writing) = (profiles.OptionsOf(number), child.States, child.Slots.GetValueOrDefault(0), new List<Task>());
        foreach (var (path, slot, game) in strays.OrderBy(stray => stray.Slot))
        {
            var label = PersistentEngineManager.GetAutosaveLabel(File.GetLastWriteTimeUtc(path));
            if (slot > 0)
                label = PersistentEngineManager.GetKeptLabel(game, label);
            child.TakeIn(new FetchedChild(name, 0, new() { [slot] = game }), options.slots, [new SlotLabel { slot = slot, label = label }]);
        }

        if (child.States != states)
        {
            run.Preferences.Set(profiles.KeyOf(number), Profiles.ToText(options));
            profiles.ReadAgain();
            UnsentNotes.NoteAll(number);
            run.Preferences.Save();
            if (own is not null && !child.Has(own))
                run.Disk.SetApart(saves.PathOf(0, number), WaitingPlace(number));
            foreach (var (slot, game) in child.Slots.OrderByDescending(slot => slot.Key)) // the autosave comes last: as long as it isn't there, nothing has changed for the child
                writing.Add(saves.Put(saves.PathOf(slot, number), game.saveData, game.levelData));
        }

        var home = strays.FindAll(stray => child.Has(stray.Game));
        foreach (var (path, _, _) in strays.Except(home).Where(static stray => stray.Slot == 0))
            run.Disk.SetApart(path, WaitingPlace(number));
        _ = run.Disk.ReadInTurn(() =>
        {
            if (writing.TrueForAll(static task => task.IsCompletedSuccessfully))
                home.ForEach(static stray => Disk.Delete(stray.Path));
            return home.Count;
        });
    }

    private static FetchedChild? TryRead(string name, int number)
    {
        try
        {
            return FetchedChild.Reader(name, number)();
        }
        catch (IOException)
        {
            return null; // one of his games can't be opened now: it can't come together with others
        }
    }

    private static bool IsInPlace(string path, int number, int children)
    {
        var start = Disk.TryReadStart(path, Start);
        var owner = NameIn(SlotFile.FindVariable(start, CreatedProfile), number);
        return owner.Length > 0 ? ProfileSystemManager.WelcomeBack(owner) == number : children == 1 && start is not null; // in older versions nobody had a name
    }

    // Older versions didn't write it into each game.
    private static string NameIn(string? createdProfile, int number) => createdProfile is { Length: > 0 } ? createdProfile : ProfileSystemManager.NameOf(number);
}
