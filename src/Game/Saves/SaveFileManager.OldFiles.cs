using System.Collections.Frozen;
using System.Text;
using Lumenwise.Engine.Storage.Binary;
using Lumenwise.Game.Journal;
using Lumenwise.Game.WorldState.Timers;

namespace Lumenwise.Game.Saves;

// Games that were saved by older versions, in binary form. They are taken over once, and stay as they are.
public sealed partial class SaveFileManager
{
    private const string OldMethod = "Binary";
    private const string Separator = "||";

    /// <summary>Whoever has played an older version goes on where he was.</summary>
    internal void WelcomeOldPlayers()
    {
        if (Profiles.Instance.All.Exists(IsOld))
            ChangeSaveFilesFormat();
    }

    /// <summary>Takes over all games of older versions that no newer save has replaced. One that can't be read is left out.</summary>
    public void ChangeSaveFilesFormat()
    {
        Run.Log.Write("Changing save file format...");
        var writing = new List<Task>();
        foreach (var old in Disk.Find(Run.DataFolder, $"{Saves.saveFileName}_*.save"))
        {
            var path = Path.ChangeExtension(old, ".savj");
            if (File.Exists(path) || !IsOld(int.TryParse(Path.GetFileNameWithoutExtension(old).Split('_')[^1], out var profile) ? profile : -1))
                continue;
            if (Disk.TryRead(old, ReadOld) is { } slot)
            {
                ChangeDateTimeFormatForNonCloudUser(Path.GetFileNameWithoutExtension(old)[(Saves.saveFileName.Length + 1)..]);
                writing.Add(Saves.Put(path, slot.saveData, slot.levelData));
                UnsentNotes.NoteAll(profile);
            }
            else
                Run.Log.Write($"Cannot convert the save file format to .savj : {Path.GetFileName(old)}", LogType.Warning);
        }

        Run.Disk.Finish();
        if (writing.Find(static task => task.IsFaulted) is { } failed)
        {
            Run.Log.Write($"Cannot convert the save file format to .savj : {failed.Exception!.InnerException!.Message}", LogType.Warning);
            return; // as long as the options are old, it is tried again at each start
        }

        foreach (var profile in Profiles.Instance.All)
            ConvertOptions(Profiles.Instance.KeyOf(profile));
        Profiles.Instance.ReadAgain();
        KeptTexts.TakeInOld();
    }

    // Children of this version have nothing to do with a game that somebody before them has left here.
    private bool IsOld(int profile) => Run.Preferences.GetText(Profiles.Instance.KeyOf(profile)) is { Length: > 0 } options
        ? options.StartsWith(OldMethod, StringComparison.Ordinal)
        : ProfileSystemManager.ProfileElementsDataProperty.ElementAtOrDefault(profile) is not null;

    private void ConvertOptions(string key)
    {
        var text = Run.Preferences.GetText(key);
        if (text.StartsWith(OldMethod, StringComparison.Ordinal) && Decode(text[OldMethod.Length..]) is { } data && BinaryRecords.Read<OptionsData>(data) is { } options)
            Run.Preferences.Set(key, Profiles.ToText(options));
    }

    /// <summary>In older saves an event began at a date. Stores that of one slot as milliseconds.</summary>
    /// <param name="ids">The slot and the profile's number, as in "0_2".</param>
    private static void ChangeDateTimeFormatForNonCloudUser(string ids)
    {
        var run = Run.Current;
        run.Log.Write("Converting timedEventDateTime format...");
        if (ids.Split('_') is not [var slot, var number]
            || !int.TryParse(number, out var profile)
            || ProfileSystemManager.ProfileElementsDataProperty.ElementAtOrDefault(profile) is not { } child)
            return;

        var key = $"{child.profileName}_{slot}_TimedEventData";
        if (run.Preferences.GetText(key) is { Length: > 0 } text)
        {
            run.Log.Write("timedEventData not empty !");
            var events = KeptList.ListOf<TimedEventInfo>(text);
            events.ForEach(one => one.startTime = Util.ToUnixMilliseconds(Util.ToUtc(one.startTime)));
            run.Preferences.Set(key, KeptList.TextOf(events));
        }

        run.Log.Write($"Converted timedEventDateTime format for {key}");
    }

    private static ACSaveSlotData? ReadOld(string text)
    {
        if (!text.StartsWith(OldMethod, StringComparison.Ordinal) || text[OldMethod.Length..].Split(Separator, 2) is not [var record, var scenes])
            return null;
        if (Decode(record) is not { } data || BinaryRecords.Read<SaveData>(data) is not { } save || Decode(scenes) is not { } rooms || BinaryRecords.Read<List<SingleLevelData>>(rooms) is not { } levels)
            return null;

        foreach (var level in levels)
            level.records = [.. level.records.Select(Convert).OfType<ScriptData>()];
        PutHeldIntoBag(save.mainData);
        return new ACSaveSlotData { saveData = save, levelData = levels };
    }

    /// <summary>What the knight held was in no bag then: only the story's variables knew it.</summary>
    private static void PutHeldIntoBag(MainData game)
    {
        const int isItemInHand = 22, itemInHand = 23;

        if (!bool.TryParse(game.variables.ElementAtOrDefault(isItemInHand), out var isHolding) || !isHolding || !int.TryParse(game.variables.ElementAtOrDefault(itemInHand), out var held))
            return;

        if (game.items.Find(item => item.id == held) is { } more)
            more.count++;
        else
            game.items.Add(new ItemCount { id = held, count = 1 });
    }

    private static ScriptData? Convert(ScriptData old)
    {
        if (Decode(old.data) is not { } data || BinaryRecords.Read(data, Writers.ByRecord.Keys) is not RememberData record)
            return null;

        record.component = Writers.ByRecord[record.GetType()];
        if (record is ActivityReadinessData readiness)
            readiness.timeToReset = $"{Util.GetUnixMillisecondsFromDateTimeString(readiness.timeToReset)}";
        return new ScriptData { objectID = old.objectID, data = SlotFile.ToText(record) };
    }

    private static byte[]? Decode(string text)
    {
        var data = new byte[Encoding.ASCII.GetMaxByteCount(text.Length)];
        return System.Convert.TryFromBase64String(text, data, out var length) ? data[..length] : null;
    }

    // Which component wrote a record: old ones don't say. Where several write the same kind, nobody can tell. To find out takes a while, and few have such games.
    private static class Writers
    {
        public static readonly FrozenDictionary<Type, string> ByRecord = new[] { typeof(Remember).Assembly, typeof(SaveFileManager).Assembly }
            .SelectMany(project => project.GetTypes())
            .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Remember)))
            .GroupBy(RecordOf)
            .Where(writers => writers.Count() == 1)
            .ToFrozenDictionary(writers => writers.Key, writers => writers.Single().Name);

        private static Type RecordOf(Type writer) =>
            writer.BaseType is { IsGenericType: true } above && above.GetGenericTypeDefinition() == typeof(Remember<>) ? above.GenericTypeArguments[0] : RecordOf(writer.BaseType!);
    }
}
