using System.Globalization;
using Lumenwise.Game.Avatar;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Saves;

/// <summary>A child's saved games, by slot.</summary>
internal sealed record FetchedChild(string Name, int IsAnyProfileDataExist, Dictionary<int, ACSaveSlotData> Slots)
{
    private const int Autosave = 0;
    private const int Backup = 1;
    private const int Goal = 12; // the story's variable
    private const string WordList = "SpellsData";
    private const string PlaceList = "UnlockedScenesData";
    private const string ChartList = "KnightChartData";
    private const string FaceList = "AvatarData";

    /// <summary>The autosave came damaged, and its backup has taken its place: the cloud still has parts of the newer one.</summary>
    public bool IsOlder { get; init; }

    /// <summary>Games that have found no place when two devices met. They wait on the device until there is one.</summary>
    public List<ACSaveSlotData> Waiting { get; } = [];

    /// <summary>Which states his games are in, in short: the same text if both sides have the same.</summary>
    public string States => string.Join(',', Slots.OrderBy(slot => slot.Key).Select(slot => $"{slot.Key}:{GamePast.Of(slot.Value.saveData).State}"));

    /// <summary>As he has made it before the mirror.</summary>
    public AvatarData Face => Slots.OrderBy(slot => slot.Key).SelectMany(slot => ListIn<AvatarData>(FaceList, slot.Value)).FirstOrDefault(new AvatarData());

    /// <summary>How many words he has learned.</summary>
    public int WordCount => Slots.Values.Max(static game => ListIn<Spells>(WordList, game).Count);

    /// <summary>Reads what lies on the device. Done in turn with what the disk writes. Fails if a game can't be opened now: nobody knows what is in it.</summary>
    public static Func<FetchedChild> Reader(string name, int profile)
    {
        var saves = SaveSystem.Instance;
        var exists = Run.Current.Preferences.GetInt($"{name}_0_IsAnyProfileDataExist");
        var paths = Enumerable.Range(0, saves.SlotsEnd).ToDictionary(slot => slot, slot => saves.PathOf(slot, profile));
        return () =>
        {
            var slots = new Dictionary<int, ACSaveSlotData>();
            foreach (var (slot, path) in paths)
                if (Disk.IsClosed(path))
                    throw new IOException($"{path} can't be opened now.");
                else if (SaveSystem.TryRead(path) is { } game)
                    slots[slot] = new ACSaveSlotData { saveData = game.Data, levelData = game.Levels };
            return new FetchedChild(name, exists, slots);
        };
    }

    /// <summary>
    /// Whether each game that is in one of these states was played on here, or is here as it is, and whether no slot has lost its game. A backup is only an older state
    /// of the autosave.
    /// </summary>
    public bool HasAllOf(string states)
    {
        var pasts = Slots.Values.Select(PastOf).ToList();
        return states.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(state => state.Split(':'))
            .All(state => state is [var slot, var game] && (slot == $"{Backup}" || Slots.Keys.Any(own => slot == $"{own}") && pasts.Exists(past => past.Has(game))));
    }

    /// <summary>
    /// Takes in what the same child has played elsewhere. The game that has come further goes on. If both sides have played, the other one gets a slot of its own.
    /// What was learned and seen is there in each of them. False if it is all here already.
    /// </summary>
    public bool TakeIn(FetchedChild other, List<SlotLabel> labels, List<SlotLabel> otherLabels)
    {
        if (HasAllOf(other.States))
            return false;

        if (other.HasAllOf(States))
        {
            // Nobody has played on this side: so the other one goes on, however far it is.
            foreach (var (slot, game) in other.Slots)
                Put(slot, game, LabelIn(otherLabels, slot), labels);
            return true;
        }

        var (words, places, chart) = (AllIn<Spells>(WordList, other), AllIn<string>(PlaceList, other), FullerOfEach(AllIn<ChartSums>(ChartList, other))); // before a game makes room
        var (own, their) = (Slots.GetValueOrDefault(Autosave), other.Slots.GetValueOrDefault(Autosave));
        var goesOn = own is null || their is not null && !IsFurther(own, their);
        var (resting, label) = goesOn ? (own, LabelIn(labels, Autosave)) : (their, LabelIn(otherLabels, Autosave));
        foreach (var (slot, game) in other.Slots.OrderBy(slot => slot.Key))
        {
            if (slot <= Backup ? !goesOn : Slots.Values.Any(known => AreSame(known, game)))
                continue;

            if (slot <= Backup || !Slots.ContainsKey(slot))
                Put(slot, game, LabelIn(otherLabels, slot), labels);
            else
                Keep(game, LabelIn(otherLabels, slot), labels, hasComeAlong: false);
        }

        if (resting is not null && !Has(resting))
            Keep(resting, label, labels, hasComeAlong: true);

        if (Learn(WordList, words) | Learn(PlaceList, places) | Learn(ChartList, chart))
            foreach (var game in Slots.Values)
                GamePast.NoteMeeting(game.saveData);
        return true;
    }

    /// <summary>
    /// Where one more game can lie among the player's own. An older state gives way, if it has come along from another device, and so does a finger's slip; if all places are
    /// taken, a game from another device for one that the same device has played further. None if there are eight games to keep.
    /// </summary>
    public int? FindPlace(ACSaveSlotData game)
    {
        var (past, pasts) = (PastOf(game), Slots.ToDictionary(slot => slot.Key, slot => PastOf(slot.Value)));
        var own = Enumerable.Range(Backup + 1, SaveSystem.Instance.SlotsEnd - Backup - 1).ToList();
        var giving = own.Where(slot => pasts.GetValueOrDefault(slot) is { MayGiveWay: true }).OrderBy(slot => Reached(Slots[slot])).ToList();
        return giving.Where(slot => pasts.Values.Append(past).Any(pasts[slot].LeadsTo))
            .Concat(own.Where(slot => !Slots.ContainsKey(slot)))
            .Concat(giving.Where(slot => pasts[slot].hasSlipped))
            .Concat(giving.Where(slot => giving.Select(other => Slots[other]).Append(game).Any(other => pasts[slot].IsAkinTo(PastOf(other)) && Reached(other).CompareTo(Reached(Slots[slot])) > 0)))
            .Select(slot => (int?)slot)
            .FirstOrDefault();
    }

    /// <summary>Whether any of their games was once the same: then they are one child. Else he may have begun on two devices, or be another one.</summary>
    public bool HasBegunAs(FetchedChild other) => Slots.Values.Select(PastOf).Any(past => other.Slots.Values.Any(game => PastOf(game).HasBegunAs(past)));

    /// <summary>The same child under another name. Each of his games knows whose it is.</summary>
    public FetchedChild Renamed(string name)
    {
        foreach (var game in Slots.Values)
        {
            GamePast.NoteItself(game.saveData);
            StrayGames.NoteOwner(game.saveData, name);
        }

        return this with { Name = name };
    }

    /// <summary>Whether this game is here, or one that was played on from it.</summary>
    public bool Has(ACSaveSlotData game) => PastOf(game).State is var state && Slots.Values.Any(known => PastOf(known).Has(state));

    /// <summary>Whether two saved games are of the same moment.</summary>
    public static bool AreSame(ACSaveSlotData one, ACSaveSlotData other) => TextOf(one) == TextOf(other);

    private static GamePast PastOf(ACSaveSlotData game) => GamePast.Of(game.saveData);

    private static string TextOf(ACSaveSlotData game) => Records.ToText(game.saveData.mainData);

    private static string LabelIn(List<SlotLabel> labels, int slot) => labels.Find(label => label.slot == slot)?.label ?? "";

    private void Put(int slot, ACSaveSlotData game, string label, List<SlotLabel> labels)
    {
        Slots[slot] = game;
        labels.RemoveAll(known => known.slot == slot);
        labels.Add(new SlotLabel { slot = slot, label = label });
    }

    private static List<T> ListIn<T>(string list, ACSaveSlotData game) => KeptList.ListOf<T>(game.saveData.progress?.GetValueOrDefault(list) ?? "");

    // Words can have come to the older state from elsewhere.
    private static bool IsFurther(ACSaveSlotData game, ACSaveSlotData than)
    {
        var (past, other) = (PastOf(game), PastOf(than));
        return other.LeadsTo(past) || !past.LeadsTo(other) && Reached(game).CompareTo(Reached(than)) > 0;
    }

    private static (int Goal, int Words, double Time) Reached(ACSaveSlotData game)
    {
        _ = int.TryParse(game.saveData.mainData.variables.ElementAtOrDefault(Goal), CultureInfo.InvariantCulture, out var goal);
        return (goal, ListIn<Spells>(WordList, game).Count, game.saveData.mainData.gameTime);
    }

    private void Keep(ACSaveSlotData game, string label, List<SlotLabel> labels, bool hasComeAlong)
    {
        if (hasComeAlong)
            GamePast.NoteComing(game.saveData);
        if (FindPlace(game) is { } slot)
            Put(slot, game, PersistentEngineManager.GetKeptLabel(game, label), labels);
        else
            Waiting.Add(game);
    }

    /// <summary>What stands in any of his games, here or there.</summary>
    private List<T> AllIn<T>(string list, FetchedChild other) => [.. Slots.Concat(other.Slots).OrderBy(slot => slot.Key).SelectMany(slot => ListIn<T>(list, slot.Value)).Distinct()];

    /// <summary>Whichever game he goes on with, he knows what he knows.</summary>
    private bool Learn<T>(string list, List<T> all)
    {
        var isNew = false;
        foreach (var game in Slots.Values)
        {
            var known = ListIn<T>(list, game);
            if (all.TrueForAll(known.Contains))
                continue;

            isNew = true;
            (game.saveData.progress ??= [])[list] = KeptList.TextOf<T>([.. known.Where(all.Contains).Union(all)]);
        }

        return isNew;
    }

    // The knight's chart has a row of sums for each kind of activity: the fuller one stays.
    private static List<ChartSums> FullerOfEach(List<ChartSums> all) =>
        [.. all.GroupBy(sums => sums.activityName).Select(same => same.MaxBy(sums => sums.numberOfTimesActivityDone)!)];
}
