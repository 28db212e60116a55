namespace Lumenwise.Game.Saves;

/// <summary>All that an account has: whole, and ready to take the place of what is on the device.</summary>
internal sealed record FetchedGame(List<ProfileElementsData> Children, string Current, List<KeyValue> Options, List<FetchedChild> Games)
{
    /// <summary>Wipes the device and puts this game on it. Done when its files are safe. If the task fails there was no room: then it has to be fetched again.</summary>
    public async Task Restore()
    {
        PersistentEngineManager.ResetAndDeleteAllData();
        FirestoreManager.NoteBehind(true);
        var (run, profiles, files) = (Run.Current, Profiles.Instance, SaveFileManager.Instance);
        Children.ForEach(ProfileSystemManager.AddProfileToList);
        PersistentEngineManager.SaveProfilesData(isFetchingLoginData: true);
        run.Preferences.Set(ProfileSystemManager.ActiveProfileKey, Math.Max(0, ProfileSystemManager.GetProfileID(Current)));

        // Only these: a key is a text from outside.
        foreach (var (number, child) in ProfileSystemManager.ProfileElementsDataProperty.Index())
            run.Preferences.Set(profiles.KeyOf(number), Options.Find(option => option.Key == profiles.KeyOf(number))?.Value ?? Profiles.ToText(new OptionsData { label = child.profileName }));

        var writing = new List<Task>();
        foreach (var child in Games)
        {
            run.Preferences.Set($"{child.Name}_0_IsAnyProfileDataExist", child.IsAnyProfileDataExist);
            files.ACSaveSlotDataList.Clear();
            files.ACSaveSlotDataList.AddRange(child.Slots.Values);
            writing.Add(files.CreateLocalSaveFiles(child.Name, [.. child.Slots.Keys.Select(SaveFileManager.NameOf)]));
        }

        files.ACSaveSlotDataList.Clear();
        profiles.ReadAgain();
        run.Story.ProfileName = ProfileSystemManager.NameOf(profiles.Active);
        PersistentEngineManager.LoadPersistentEngineData(0);
        await Task.WhenAll(writing);
        FirestoreManager.NoteBehind(false);
    }
}

/// <summary>A child's saved games, by slot.</summary>
internal sealed record FetchedChild(string Name, int IsAnyProfileDataExist, Dictionary<int, ACSaveSlotData> Slots);
