namespace Lumenwise.Game.Saves;

/// <summary>
/// Games that don't lie where their children would find them: another computer has brought them while the game was on, or they could not be opened for a while. Where
/// nobody plays they come home.
/// </summary>
internal static class StrayGames
{
    private const int CreatedProfile = 18; // the story's variable: whose game it is
    private const int Start = 4 << 10; // bytes of a file in which it stands

    /// <summary>Each game knows whose it is. So an older list of children, or one from another computer, neither loses anybody nor gives his game to somebody else.</summary>
    public static void FindOwners()
    {
        foreach (var child in SaveSystem.Instance.FindFiles(".savj").OrderBy(file => file.Slot).GroupBy(file => file.Profile).OrderBy(child => child.Key))
            if (!IsInPlace(child.First().Path, child.Key))
                foreach (var (path, slot, number) in child)
                    if (!IsInPlace(path, number))
                        SaveSystem.Instance.SetApart(slot, number);
    }

    /// <summary>
    /// What lies apart comes together with the other games of its child, as when two devices meet. What can't be opened now waits. The power can fail at any moment of it:
    /// then all of it is done once more.
    /// </summary>
    public static void TakeIn()
    {
        var saves = SaveSystem.Instance;
        var found = from file in saves.FindFiles(Disk.Apart)
                    let game = saves.TryReadWhole(file.Path)
                    where game is not null
                    let owner = game.Data.mainData.variables.ElementAtOrDefault(CreatedProfile) is { Length: > 0 } name ? name : ProfileSystemManager.NameOf(file.Profile)
                    where owner.Length > 0
                    group (file.Path, file.Slot, Game: new ACSaveSlotData { saveData = game.Data, levelData = game.Levels }) by owner;
        foreach (var child in found.ToList())
            TakeIn(child.Key, ProfileSystemManager.WelcomeBack(child.Key), [.. child]);
    }

    private static void TakeIn(string name, int number, List<(string Path, int Slot, ACSaveSlotData Game)> strays)
    {
        var (run, saves, profiles) = (Run.Current, SaveSystem.Instance, Profiles.Instance);
        if (ReadGames(number) is not { } games)
            return;

        var (child, options, slots, isNew) = (new FetchedChild(name, 0, games), profiles.OptionsOf(number), games.Keys.ToList(), false);
        foreach (var (path, slot, game) in strays)
        {
            var label = PersistentEngineManager.GetAutosaveLabel(File.GetLastWriteTimeUtc(path));
            if (slot > 0)
                label = PersistentEngineManager.GetKeptLabel(game, label);
            isNew |= child.TakeIn(new FetchedChild(name, 0, new() { [slot] = game }), options.slots, [new SlotLabel { slot = slot, label = label }]);
        }

        // It may have got its place already when the power failed.
        foreach (var slot in games.Keys.Except(slots).ToList())
            if (games.Any(other => other.Key > 1 && other.Key != slot && FetchedChild.AreSame(other.Value, games[slot])))
                games.Remove(slot);

        List<Task> writing = [];
        if (isNew)
        {
            run.Preferences.Set(profiles.KeyOf(number), Profiles.ToText(options));
            profiles.ReadAgain();
            FirestoreManager.NoteAll(number);
            run.Preferences.Save();
            foreach (var (slot, game) in games.OrderByDescending(slot => slot.Key)) // the autosave comes last: as long as it isn't there, nothing has changed for the child
                writing.Add(saves.Put(saves.PathOf(slot, number), game.saveData, game.levelData));
        }

        _ = run.Disk.ReadInTurn(() =>
        {
            if (writing.TrueForAll(static task => task.IsCompletedSuccessfully))
                strays.ForEach(static stray => Disk.Delete(stray.Path));
            return strays.Count;
        });
    }

    /// <summary>None if one of them can't be opened now: then they can't come together with others.</summary>
    private static Dictionary<int, ACSaveSlotData>? ReadGames(int number)
    {
        var (run, saves, games) = (Run.Current, SaveSystem.Instance, new Dictionary<int, ACSaveSlotData>());
        for (var slot = 0; slot < saves.SlotsEnd; slot++)
        {
            if (SaveFileManager.Instance.GetACSaveSlotData(slot, number) is { } game)
                games[slot] = game;
            if (!run.Disk.Knows(saves.PathOf(slot, number)))
                return null;
        }

        return games;
    }

    private static bool IsInPlace(string path, int number)
    {
        var (start, children) = (Disk.TryReadStart(path, Start), ProfileSystemManager.ProfileElementsDataProperty);
        return SlotFile.FindVariable(start, CreatedProfile) is { Length: > 0 } owner ? ProfileSystemManager.WelcomeBack(owner) == number
            : number < children.Count || children is [] && start is not null; // in older versions nobody had a name
    }
}
