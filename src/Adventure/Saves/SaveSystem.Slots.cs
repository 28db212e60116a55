using System.Collections.Immutable;
using System.Globalization;

namespace Lumenwise.Adventure.Saves;

/// <summary>The slots of the active profile, as the player sees them.</summary>
public sealed partial class SaveSystem
{
    /// <summary>How many slots of his own a player can fill.</summary>
    public int maximumSaves = 8;

    private const int FirstOwnSlot = 2;

    // The game itself goes last: it must not come back from what is kept to mend it.
    private static readonly ImmutableArray<string> endings = [".new", Disk.Moving, ".before", ".damaged", ".savj"];

    /// <summary>Slots that hold a game, with their labels.</summary>
    public List<SlotLabel> Slots => [.. Numbers.Select(slot => new SlotLabel { slot = slot, label = FindLabel(slot)?.label ?? "" })];

    /// <summary>One more than the last slot's number.</summary>
    public int SlotsEnd => FirstOwnSlot + maximumSaves;

    /// <summary>The player's lowest free slot. None if all are full.</summary>
    public int? FreeSlot => Enumerable.Range(FirstOwnSlot, maximumSaves).Where(number => !HasSave(number) && !asked.Contains(number)).Select(number => (int?)number).FirstOrDefault();

    /// <summary>The player has a game, but it can't be opened now.</summary>
    public bool IsClosed => Disk.IsClosed(PathOf(0));

    private List<int> Numbers => [.. Enumerable.Range(0, SlotsEnd).Where(HasSave)];

    /// <summary>Where a profile's slot lies on the disk.</summary>
    public string PathOf(int slot, int profile) => Path.Combine(Run.DataFolder, $"{saveFileName}_{slot}_{profile}.savj");

    public bool HasSave(int slot) => File.Exists(PathOf(slot)) || !writing.IsCompleted && PathOf(slot) == writtenPath;

    /// <summary>Asks for a save in the player's lowest free slot. False if all are full.</summary>
    public bool SaveNew()
    {
        if (FreeSlot is not { } slot)
            return false;

        Save(slot);
        return true;
    }

    public void Rename(int slot, string label)
    {
        if (Run.Newest<Profiles>() is not { } profiles)
            return;

        if (FindLabel(slot) is { } known)
            known.label = label;
        else
            profiles.Options.slots.Add(new SlotLabel { slot = slot, label = label });
        profiles.StoreLabels();
    }

    /// <summary>The autosave and one of the player's own games change places. A slot that has none gets a copy.</summary>
    public void Exchange(int slot)
    {
        var (own, other) = (ProgressIn(0), ProgressIn(slot));
        progress[PathOf(slot)] = own;
        if (File.Exists(PathOf(slot)))
        {
            progress[PathOf(0)] = other;
            Run.Disk.Exchange(PathOf(0), PathOf(slot));
        }
        else
            Run.Disk.Copy(PathOf(0), PathOf(slot)); // also if it was damaged, and came out of what was left of it
    }

    /// <summary>Deletes the saved game, with all that was kept to mend it.</summary>
    public void Delete(int slot)
    {
        Run.Disk.Finish();
        progress.Remove(PathOf(slot));
        foreach (var ending in endings)
            Disk.Delete(Path.ChangeExtension(PathOf(slot), ending));
        if (FindLabel(slot) is { } label)
        {
            Profiles.Instance.Options.slots.Remove(label);
            Profiles.Instance.StoreLabels();
        }
    }

    /// <summary>Deletes the saved games of all profiles. What lies apart stays, and so does a game that can't be opened now: nobody knows what is in it.</summary>
    public void DeleteAll()
    {
        foreach (var (path, _, _) in FindFiles(".savj").Where(static file => Disk.IsClosed(file.Path)))
            Run.Disk.SetApart(path);
        Run.Disk.Finish();
        progress.Clear();
        foreach (var file in Disk.Find(Run.DataFolder, $"{saveFileName}_*").Where(file => endings.Contains(Path.GetExtension(file))))
            Disk.Delete(file);
    }

    /// <summary>Puts a game beside its place, with all that was kept to mend it: as if nobody had ever played there.</summary>
    public void SetApart(int slot, int profile)
    {
        progress[PathOf(slot, profile)] = null;
        foreach (var ending in new[] { ".savj", ".before", ".damaged" })
            if (Path.ChangeExtension(PathOf(slot, profile), ending) is var path && File.Exists(path))
                Run.Disk.SetApart(path);
    }

    /// <summary>All files of saved games with this ending.</summary>
    public List<(string Path, int Slot, int Profile)> FindFiles(string ending)
    {
        var found = new List<(string, int, int)>();
        foreach (var path in Disk.Find(Run.DataFolder, $"{saveFileName}_*{ending}"))
            if (Path.GetFileName(path)[(saveFileName.Length + 1)..].Split('.')[0].Split('_') is [var first, var second]
                && int.TryParse(first, NumberStyles.None, CultureInfo.InvariantCulture, out var slot) && int.TryParse(second, NumberStyles.None, CultureInfo.InvariantCulture, out var profile))
                found.Add((path, slot, profile));
        return found;
    }

    // The power may have failed while two games changed places.
    private void EndExchanges()
    {
        foreach (var (_, slot, profile) in FindFiles(Disk.Moving))
            Disk.EndExchange(PathOf(0, profile), PathOf(slot, profile));
    }

    private SlotLabel? FindLabel(int slot) => Run.Newest<Profiles>()?.Options.slots.Find(known => known.slot == slot);

    private string PathOf(int slot) => PathOf(slot, Profile);
}
