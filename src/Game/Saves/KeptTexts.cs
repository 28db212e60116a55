using System.Globalization;

namespace Lumenwise.Game.Saves;

/// <summary>The texts of the kept lists, by the keys that preferences have for them: "Ann_0_GoalData".</summary>
internal static class KeptTexts
{
    private static readonly PerRun<Dictionary<string, KeptList>> lists = new(() => PersistentEngineManager.All.ToDictionary(list => list.Name));

    /// <summary>As it is in the slot's file. None if that has none, or if this is another key.</summary>
    public static string? Find(string key) => Parse(key) is { } place ? SaveSystem.Instance.ProgressIn(place.Slot, place.Profile)?.GetValueOrDefault(place.List) : null;

    /// <summary>Whether all lists of a save can be read.</summary>
    public static bool AreWhole(SaveData game) => game.progress?.All(text => !lists.Value.TryGetValue(text.Key, out var list) || list.IsWhole(text.Value)) ?? true;

    /// <summary>Older versions had these texts in the preferences themselves, beside the saved games. They move into them.</summary>
    public static void TakeInOld()
    {
        var (run, saves) = (Run.Current, SaveSystem.Instance);
        var old = (from key in run.Preferences.KeysFrom("")
                   let place = Parse(key)
                   where place is not null
                   group (Key: key, place.Value.List) by saves.PathOf(place.Value.Slot, place.Value.Profile)).ToList();
        if (old is not [])
            run.Disk.Finish();
        foreach (var texts in old)
        {
            if (Disk.TryRead(texts.Key, SlotFile.Read) is not { } content)
                continue;

            content.Data.progress ??= texts.ToDictionary(text => text.List, text => run.Preferences.GetText(text.Key));
            var first = saves.Put(texts.Key, content.Data, content.Levels);
            var second = saves.Put(texts.Key, content.Data, content.Levels); // so that the file before it has them, too
            DeleteWhenDone([first, second], [.. texts.Select(text => text.Key)]);
        }
    }

    // On a full disk they stay where they are, until the next start.
    private static async void DeleteWhenDone(Task[] writing, string[] keys)
    {
        var preferences = Run.Current.Preferences;
        await Task.WhenAll(writing).ContinueWith(static _ => { }, TaskScheduler.Default);
        if (Array.TrueForAll(writing, task => task.IsCompletedSuccessfully))
            Array.ForEach(keys, preferences.Delete);
    }

    // A child's name may have any sign in it.
    private static (int Profile, int Slot, string List)? Parse(string key)
    {
        var end = key.LastIndexOf('_');
        var start = end <= 0 ? -1 : key.LastIndexOf('_', end - 1);
        if (start < 0 || !int.TryParse(key.AsSpan(start + 1, end - start - 1), NumberStyles.None, CultureInfo.InvariantCulture, out var slot) || !lists.Value.ContainsKey(key[(end + 1)..]))
            return null;

        var profile = ProfileSystemManager.FindByName(key[..start]);
        return profile < 0 ? null : (profile, slot, key[(end + 1)..]);
    }
}
