namespace Lumenwise.Game.Saves;

/// <summary>The children who play on this device. A profile's number is its place in the list.</summary>
public sealed class ProfileSystemManager : Component
{
    /// <summary>Where the number of the one who plays is stored.</summary>
    public const string ActiveProfileKey = "AC_ActiveProfile";

    private const string NewcomerKey = "AC_Newcomer"; // his name
    private const string BeforeNewcomerKey = "AC_BeforeNewcomer"; // the number of the one who played until then

    /// <summary>Who plays for the account in all tribes. Nobody, as long as the star was neither given to a child nor has any of them a tribe.</summary>
    internal const string StarKey = "StarProfile";

    private static readonly PerRun<Action?> joined = new();

    private List<ProfileElementsData> profileData = [];

    public static ref List<ProfileElementsData> ProfileElementsDataProperty => ref ProfileSystemManager.Instance.profileData;

    /// <summary>Somebody has joined the children who play here, at the end of their list.</summary>
    internal static ref Action? Joined => ref joined.Value;

    /// <summary>
    /// The number of a child who is still being told how it all began, while somebody else has a game here; -1 if there is none. Perhaps a finger has only slipped: so the
    /// cloud doesn't know him yet, and if the game ends before he comes to the village, he is forgotten.
    /// </summary>
    internal static int Newcomer => Run.Current.Preferences.GetText(NewcomerKey) is { Length: > 0 } name ? GetProfileID(name) : -1;

    /// <summary>Who plays, as far as the cloud knows them.</summary>
    internal static string CurrentName => NameOf(Profiles.Instance.Active == Newcomer ? Run.Current.Preferences.GetInt(BeforeNewcomerKey) : Profiles.Instance.Active);

    /// <summary>All who play here, as one says it: "Ann, Tom and Zoe".</summary>
    internal static string AllNames =>
        ProfileElementsDataProperty.ConvertAll(static child => child.profileName) is [_, _, ..] names ? $"{string.Join(", ", names[..^1])} and {names[^1]}" : CurrentName;

    /// <summary>Does nothing if there is one of this name.</summary>
    public static void AddProfileToList(ProfileElementsData profileData)
    {
        if (GetProfileID(profileData.profileName) < 0)
            ProfileElementsDataProperty.Add(profileData);
    }

    /// <summary>-1 if there is none of this name.</summary>
    public static int GetProfileID(string profileName) => ProfileElementsDataProperty.FindIndex(profile => profile.profileName == profileName);

    /// <summary>By which name the keys of a profile begin. One that the list doesn't know has its label alone.</summary>
    internal static string NameOf(int profile) => ProfileElementsDataProperty.ElementAtOrDefault(profile)?.profileName ?? Profiles.Instance.LabelOf(profile);

    /// <summary>The profile with such keys, the active one first. -1 if there is none.</summary>
    internal static int FindByName(string name) => Profiles.Instance.All.Prepend(Profiles.Instance.Active).FirstOrDefault(profile => NameOf(profile) == name, -1);

    public static int GetProfileIconIndexByProfileName(string profileName)
    {
        foreach (var profile in ProfileElementsDataProperty) // the title asks in each frame: so it leaves no garbage
            if (profile.profileName == profileName)
                return profile.profileIconIndex;

        return 0;
    }

    /// <summary>What was played before anybody had a name gets this one: its keys begin with it from now on.</summary>
    public static void NameNobody(string name)
    {
        var preferences = Run.Current.Preferences;
        foreach (var key in preferences.KeysFrom("_"))
        {
            if (preferences.Has(name + key) || key.Length < 3 || !char.IsAsciiDigit(key[1]))
                continue;
            if (preferences.GetText(key) is { Length: > 0 } text)
                preferences.Set(name + key, text);
            else
                preferences.Set(name + key, preferences.GetInt(key));
            preferences.Delete(key);
        }
    }

    /// <summary>A child has another name from now on: what small games keep for him here goes with him.</summary>
    internal static void MoveKept(string name, string newName)
    {
        var run = Run.Current;
        foreach (var key in run.Preferences.KeysFrom($"{name} ").Concat(run.Preferences.KeysFrom($"{name}_")))
            run.Preferences.Move(key, newName + key[name.Length..]);
        foreach (var path in Disk.Find(run.DataFolder, $"{name}_*"))
            _ = run.Disk.Rename(path, Path.Combine(run.DataFolder, newName + Path.GetFileName(path)[name.Length..]));
    }

    /// <summary>Whether a preference belongs to the children's story, and goes when another one takes its place.</summary>
    internal static bool IsOfStory(string key) => key == StarKey || key.StartsWith("AC_", StringComparison.Ordinal);

    /// <summary>A child of this name is about to join those who have played here.</summary>
    public static void ExpectNewcomer(string name)
    {
        Run.Current.Preferences.Set(NewcomerKey, name);
        Run.Current.Preferences.Set(BeforeNewcomerKey, Profiles.Instance.Active);
    }

    /// <summary>Somebody has come to a place of the village. If he is the newcomer, he belongs to the others from now on.</summary>
    internal static void WelcomeNewcomer()
    {
        if (Newcomer != Profiles.Instance.Active)
            return;

        Run.Current.Preferences.Delete(NewcomerKey);
        Joined?.Invoke();
    }

    /// <summary>The number of the child of this name. If the list doesn't know him he joins the others again: his game is here, and the list must be an older one.</summary>
    internal static int WelcomeBack(string name)
    {
        if (GetProfileID(name) is >= 0 and var known)
            return known;

        var (run, children, number) = (Run.Current, ProfileElementsDataProperty, ProfileElementsDataProperty.Count);
        children.Add(new ProfileElementsData { profileName = name, profileIconIndex = Enumerable.Range(0, number + 1).Except(children.ConvertAll(child => child.profileIconIndex)).First() });
        PersistentEngineManager.SaveProfilesData(isFetchingLoginData: true);
        run.Preferences.Set("IsFirstTime", 1);
        CheckOptions();
        UnsentNotes.NoteAll(number);
        run.Log.Write($"{name} is back: there is a game of this child.");
        return number;
    }

    /// <summary>Gives each child his own options. Where the list and the options come from two computers, they can be missing, or lie in another child's place.</summary>
    internal static void CheckOptions()
    {
        var (preferences, profiles) = (Run.Current.Preferences, Profiles.Instance);
        var all = profiles.All.ConvertAll(profiles.OptionsOf);
        foreach (var (number, child) in ProfileElementsDataProperty.Index())
            if (preferences.GetText(profiles.KeyOf(number)) is var text && (text.Length == 0 || Profiles.Parse(text) is { } there && there.label != child.profileName))
                preferences.Set(profiles.KeyOf(number), Profiles.ToText(all.Find(known => known.label == child.profileName) ?? new OptionsData { label = child.profileName }));
        profiles.ReadAgain();
    }

    protected override void OnEnabled()
    {
        if (Run.Preferences.GetInt("IsFirstTime") != 0)
            PersistentEngineManager.LoadProfilesData();
        if (Newcomer is >= 0 and var newcomer)
            Forget(newcomer);
        SaveFileManager.Instance.WelcomeOldPlayers();
    }

    // Whoever played before him goes on. A number is a place in the list: so only the last one can go.
    private void Forget(int newcomer)
    {
        Run.Preferences.Delete(NewcomerKey);
        if (newcomer != profileData.Count - 1 || File.Exists(SaveSystem.Instance.PathOf(0, newcomer)))
            return;

        var name = profileData[newcomer].profileName;
        profileData.RemoveAt(newcomer);
        PersistentEngineManager.SaveProfilesData(isFetchingLoginData: true);
        if (Profiles.Instance.Active == newcomer)
            Run.Preferences.Set(ActiveProfileKey, Run.Preferences.GetInt(BeforeNewcomerKey));
        foreach (var key in Run.Preferences.KeysFrom(""))
            if (key.StartsWith($"{name}_", StringComparison.Ordinal) || IsOfStory(key) && key.EndsWith($"_{newcomer}", StringComparison.Ordinal))
                Run.Preferences.Delete(key);
        Profiles.Instance.ReadAgain();
    }
}

/// <summary>Stored: names and order stay.</summary>
public sealed class ProfileElementsData
{
    public string profileName = "";
    public int profileIconIndex;
}
