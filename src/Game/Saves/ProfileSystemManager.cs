namespace Lumenwise.Game.Saves;

/// <summary>The children who play on this device. A profile's number is its place in the list.</summary>
public sealed class ProfileSystemManager : Component
{
    /// <summary>Where the number of the one who plays is stored.</summary>
    public const string ActiveProfileKey = "AC_ActiveProfile";

    private List<ProfileElementsData> profileData = [];

    public static ref List<ProfileElementsData> ProfileElementsDataProperty => ref ProfileSystemManager.Instance.profileData;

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

    protected override void OnEnabled()
    {
        if (Run.Preferences.GetInt("IsFirstTime") != 0)
            PersistentEngineManager.LoadProfilesData();
        SaveFileManager.Instance.WelcomeOldPlayers();
    }
}

/// <summary>Stored: names and order stay.</summary>
public sealed class ProfileElementsData
{
    public string profileName = "";
    public int profileIconIndex;
}
