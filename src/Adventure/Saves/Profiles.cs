namespace Lumenwise.Adventure.Saves;

/// <summary>The children who play on this device. Each has saves and options of his own.</summary>
public sealed class Profiles : Component
{
    private const string ActiveKey = "AC_ActiveProfile";
    private const string Method = "Json";

    private OptionsData? options;

    /// <summary>Another child is about to begin. All is still as this one leaves it.</summary>
    public event Action? Leaving;

    /// <summary>Another profile is active, and its options are read: its label.</summary>
    public event Action<string>? Switching;

    /// <summary>The switch is done, and the profile's slots are known.</summary>
    public event Action<int>? ProfileSwitched;

    /// <summary>A row of the profiles menu was tapped: the profile's place in the list.</summary>
    public event Action<int>? Tapped;

    public int Active => Run.Preferences.GetInt(ActiveKey);

    /// <summary>Those of the active profile. After a change call <see cref="StoreOptions"/>.</summary>
    public OptionsData Options => options ??= Read(Active) ?? new OptionsData();

    /// <summary>The ids of all profiles, in their order.</summary>
    public List<int> All =>
        [.. Run.Preferences.KeysFrom(KeyStart).Select(key => int.TryParse(key[KeyStart.Length..], out var id) ? id : -1).Where(id => id >= 0).Order()];

    private string KeyStart => $"AC_{SaveSystem.Instance.saveFileName.Replace(' ', '_')}_";

    /// <summary>Where a profile's options stand in the preferences.</summary>
    public string KeyOf(int id) => KeyStart + id;

    /// <summary>How options stand there.</summary>
    public static string ToText(OptionsData options) => Method + Records.ToText(options);

    /// <summary>None if it is no such text.</summary>
    public static OptionsData? Parse(string text) => text.StartsWith(Method, StringComparison.Ordinal) ? Records.Read<OptionsData>(text[Method.Length..]) : null;

    public string LabelOf(int id) => id == Active ? Options.label : Read(id)?.label ?? "";

    /// <summary>A copy of any profile's options.</summary>
    public OptionsData OptionsOf(int id) => Read(id) ?? new OptionsData();

    /// <summary>Makes a profile, and gives back its id. The active one stays active. Whoever has played without a name gets the first one, and keeps all that is his.</summary>
    public int Create(string label)
    {
        var all = All;
        var nameless = all.FindIndex(known => LabelOf(known).Length == 0);
        var id = nameless >= 0 ? all[nameless] : all is [.., var last] ? last + 1 : 0;
        // As loud as it is now: perhaps a baby sleeps. But never without a voice: whoever has switched it off can read.
        var created = Read(id) ?? new OptionsData { musicVolume = Options.musicVolume, effectsVolume = Options.effectsVolume, speechVolume = Options.speechVolume > 0 ? Options.speechVolume : 1 };
        created.label = label;
        Write(id, created);
        if (id == Active)
            ReadAgain();
        return id;
    }

    /// <summary>
    /// Nothing that another one has played stays in memory; a saved game is not loaded by this. False, and nothing changes, if there is no such profile.
    /// </summary>
    public bool Switch(int id)
    {
        if (!Run.Preferences.Has(KeyOf(id)))
        {
            Run.Log.Write($"Cannot switch to profile ID {id}, as it has not been created.", LogType.Warning);
            return false;
        }

        var isOther = id != Active;
        if (isOther)
            Leaving?.Invoke();
        Run.Preferences.Set(ActiveKey, id);
        ReadAgain();
        if (isOther)
            Run.Newest<SaveSystem>()?.BeginAnew();
        Switching?.Invoke(Options.label);
        Run.Log.Write($"Switched to profile {id}: '{Options.label}'");
        ProfileSwitched?.Invoke(id);
        return true;
    }

    /// <summary>Takes over what now stands in the preferences, after a sign-in for instance.</summary>
    public void ReadAgain()
    {
        options = Read(Active);
        Apply();
    }

    /// <summary>Keeps how loud the active profile likes things. That can be kept without being heard yet.</summary>
    public void StoreOptions(bool applies = true)
    {
        Options.changes++;
        Options.chosen = Math.Max(Run.Clock.UtcNow.Ticks, Options.chosen + 1);
        Write(Active, Options);
        if (applies)
            Apply();
    }

    /// <summary>What slots are called changes with every save: nothing is lost if it is written later.</summary>
    internal void StoreLabels()
    {
        Options.changes++;
        Run.Preferences.SetLater(KeyOf(Active), ToText(Options));
    }

    internal void Tap(int row) => Tapped?.Invoke(row);

    // Where nobody plays whom the device knows, his game would seem to be gone.
    protected override void OnCreated()
    {
        if (!Run.Preferences.Has(KeyOf(Active)) && All is [var first, ..])
            Run.Preferences.Set(ActiveKey, first);
    }

    protected override void OnFirstFrame() => Apply();

    private void Apply() => (Run.Sound.MusicVolume, Run.Sound.EffectsVolume, Run.Sound.SpeechVolume) =
        (Options.musicVolume, Options.effectsVolume, Options.speechVolume);

    private OptionsData? Read(int id) => Parse(Run.Preferences.GetText(KeyOf(id)));

    private void Write(int id, OptionsData written) => Run.Preferences.Set(KeyOf(id), ToText(written));
}
