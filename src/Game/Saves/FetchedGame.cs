namespace Lumenwise.Game.Saves;

/// <summary>All that a family has played: whole, and ready to take the place of what is on the device.</summary>
internal sealed record FetchedGame(List<ProfileElementsData> Children, string Current, List<KeyValue> Options, List<FetchedChild> Games)
{
    /// <summary>Who goes on when somebody taps "Play".</summary>
    public string Current { get; private set; } = Current;

    /// <summary>Who plays for the account in all tribes; an empty text if nobody was chosen.</summary>
    public string Star { get; init; } = "";

    /// <summary>The options of all who play here, as they are sent.</summary>
    public static List<KeyValue> OptionsOfAll =>
    [
        .. from profile in Profiles.Instance.All
           where profile != ProfileSystemManager.Newcomer
           let key = Profiles.Instance.KeyOf(profile)
           select new KeyValue { Key = key, Value = Run.Current.Preferences.GetText(key) },
    ];

    /// <summary>What lies on this device, in the same form.</summary>
    public static async Task<FetchedGame> ReadDevice()
    {
        SaveFileManager.Instance.ChangeSaveFilesFormat();
        return new FetchedGame([.. ProfileSystemManager.ProfileElementsDataProperty], ProfileSystemManager.NameOf(Profiles.Instance.Active), OptionsOfAll, await ReadGames());
    }

    /// <summary>The games of the children who play here, in their order.</summary>
    public static async Task<List<FetchedChild>> ReadGames() =>
        [.. await Task.WhenAll(ProfileSystemManager.ProfileElementsDataProperty.Select((child, profile) => Run.Current.Disk.ReadInTurn(FetchedChild.Reader(child.profileName, profile))))];

    /// <summary>Those of a device who have the name of a child here, though their games have never been the same. Only a person knows whether they are one child.</summary>
    public List<(FetchedChild Child, FetchedChild Known)> FindNamesakes(FetchedGame device) =>
    [
        .. from child in device.Games
           join known in Games on child.Name equals known.Name
           where child.Slots.Count > 0 && known.Slots.Count > 0 && !child.HasBegunAs(known)
           select (child, known),
    ];

    /// <summary>A child who is about to join others gets a name that none of them has; and another picture, if one of them has his.</summary>
    public void Rename(string name, string newName, FetchedGame others)
    {
        var place = Children.FindIndex(child => child.profileName == name);
        Children[place] = Joining(newName, Children[place].profileIconIndex, others.Children.Concat(Children.Where((_, other) => other != place)));
        Games[place] = Games[place].Renamed(newName);
        if (Current == name)
            Current = newName;
    }

    /// <summary>
    /// Takes in what was played on a device meanwhile. A child whom this game doesn't know joins the others; each of the others goes on where he has come further, with
    /// all that he has learned on both sides. Gives those of whom this game has lacked something.
    /// </summary>
    public List<FetchedChild> TakeIn(FetchedGame device)
    {
        var changed = new List<FetchedChild>();
        if (device.Children is not [])
            Current = device.Current; // on another device a brother may have played last
        foreach (var (place, child) in device.Children.Index())
        {
            var (played, options) = (device.Games[place], device.OptionsOf(place));
            var (number, known) = (Children.FindIndex(one => one.profileName == child.profileName), Games.Find(games => games.Name == child.profileName));
            if (number < 0)
            {
                Children.Add(Joining(child.profileName, child.profileIconIndex, Children));
                number = Children.Count - 1;
            }

            if (known is null)
                Games.Add(played);
            else
            {
                var (own, isStanding) = (OptionsOf(number), played.HasAllOf(known.States));
                if (!known.TakeIn(played, own.slots, options.slots))
                    continue;

                own.TakeLaterChoice(options);
                (options, played) = (isStanding ? options : own, known);
                options.slots = own.slots;
            }

            options.label = child.profileName;
            var key = Profiles.Instance.KeyOf(number);
            Options.RemoveAll(option => option.Key == key);
            Options.Add(new KeyValue { Key = key, Value = Profiles.ToText(options) });
            changed.Add(played);
        }

        return changed;
    }

    /// <summary>
    /// Puts this game on the device, where there is none any more. Done when its files are safe. If the task fails there was no room: then it has to be fetched again.
    /// </summary>
    public async Task Restore()
    {
        var (run, profiles, files) = (Run.Current, Profiles.Instance, SaveFileManager.Instance);
        Children.ForEach(ProfileSystemManager.AddProfileToList);
        PersistentEngineManager.SaveProfilesData(isFetchingLoginData: true);
        run.Preferences.Set(ProfileSystemManager.ActiveProfileKey, Math.Max(0, ProfileSystemManager.GetProfileID(Current)));
        run.Preferences.Set(ProfileSystemManager.StarKey, Star);

        // Only these: a key is a text from outside.
        foreach (var number in Enumerable.Range(0, ProfileSystemManager.ProfileElementsDataProperty.Count))
            run.Preferences.Set(profiles.KeyOf(number), Profiles.ToText(OptionsOf(number)));

        foreach (var child in Games)
            run.Preferences.Set($"{child.Name}_0_IsAnyProfileDataExist", child.IsAnyProfileDataExist);

        run.Preferences.Save(); // whose games they are stands there before the first of them
        var writing = new List<Task>();
        foreach (var child in Games)
        {
            files.ACSaveSlotDataList.Clear();
            var slots = child.Slots.OrderByDescending(slot => slot.Key).ToList(); // the autosave comes last: whoever has it has all of them
            files.ACSaveSlotDataList.AddRange(slots.Select(slot => slot.Value));
            writing.Add(files.CreateLocalSaveFiles(child.Name, [.. slots.Select(slot => SaveFileManager.NameOf(slot.Key))]));
        }

        files.ACSaveSlotDataList.Clear();
        profiles.ReadAgain();
        run.Story.ProfileName = ProfileSystemManager.NameOf(profiles.Active);
        PersistentEngineManager.LoadPersistentEngineData(0);
        await Task.WhenAll(writing);
    }

    // Who can't read finds himself by his picture: so he gets a free one if another child has his.
    private static ProfileElementsData Joining(string name, int picture, IEnumerable<ProfileElementsData> others)
    {
        var taken = others.Select(child => child.profileIconIndex).ToHashSet();
        return new() { profileName = name, profileIconIndex = taken.Contains(picture) ? Enumerable.Range(0, taken.Count + 1).Except(taken).First() : picture };
    }

    private OptionsData OptionsOf(int number) =>
        Profiles.Parse(Options.Find(option => option.Key == Profiles.Instance.KeyOf(number))?.Value ?? "") ?? new OptionsData { label = Children[number].profileName };
}

/// <summary>How the players' document lists options. Stored: names stay.</summary>
internal sealed class KeyValue
{
    public string Key = "";
    public string Value = "";
}
