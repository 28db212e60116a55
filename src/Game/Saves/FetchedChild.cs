using System.Globalization;
using System.Security.Cryptography;
using System.Text;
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

    /// <summary>The autosave came damaged, and its backup has taken its place: the cloud still has parts of the newer one.</summary>
    public bool IsOlder { get; init; }

    /// <summary>Two are the same if nobody has played in between.</summary>
    public string Mark => MarkOf(Slots.Select(slot => (slot.Key, TextOf(slot.Value))));

    /// <summary>The same, out of the texts of the slots' main records.</summary>
    public static string MarkOf(IEnumerable<(int Slot, string Main)> games) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', games.OrderBy(game => game.Slot)))));

    /// <summary>
    /// Takes in what the same child has played elsewhere. The game that has come further goes on. If both sides have played, the other one gets a slot of its own.
    /// What was learned and seen is there in each of them. False if there was nothing new.
    /// </summary>
    /// <param name="hasStood">Nobody has played on this side: so the other one goes on, however far it is, and each of its games takes its old place.</param>
    public bool TakeIn(FetchedChild other, List<SlotLabel> labels, List<SlotLabel> otherLabels, bool hasStood)
    {
        var (isNew, words, places, chart) = (false, AllIn<Spells>(WordList, other), AllIn<string>(PlaceList, other), FullerOfEach(AllIn<ChartSums>(ChartList, other))); // before a game makes room
        var (here, there) = (Slots.Values.Select(TextOf).ToList(), other.Slots.Values.Select(TextOf).ToHashSet());
        var goesOn = hasStood || !Slots.TryGetValue(Autosave, out var own) || other.Slots.TryGetValue(Autosave, out var their) && !IsFurther(own, their);
        foreach (var (slot, game) in other.Slots.OrderBy(slot => slot.Key))
        {
            var (label, before) = (LabelIn(otherLabels, slot), Slots.GetValueOrDefault(slot));
            if (hasStood ? before is not null && AreSame(before, game) : here.Contains(TextOf(game)) || slot == Backup && !goesOn)
                continue;
            if (slot == Autosave && !goesOn && GamePast.Of(game).LeadsTo(GamePast.Of(before!)))
                continue;

            isNew = true;
            if (slot == Autosave ? !goesOn : slot != Backup && before is not null && !hasStood)
            {
                Keep(game, label, labels, hasComeAlong: slot == Autosave);
                continue;
            }

            var labelBefore = LabelIn(labels, slot);
            Slots[slot] = game;
            Call(slot, label, labels);
            if (before is null)
                continue;

            here.Remove(TextOf(before)); // if the other side has it in another slot, it comes from there
            if (slot == Autosave && !hasStood && !there.Contains(TextOf(before)) && !GamePast.Of(before).LeadsTo(GamePast.Of(game)))
                Keep(before, labelBefore, labels, hasComeAlong: true);
        }

        return Learn(WordList, words) | Learn(PlaceList, places) | Learn(ChartList, chart) | isNew;
    }

    /// <summary>Whether two saved games are of the same moment.</summary>
    public static bool AreSame(ACSaveSlotData one, ACSaveSlotData other) => TextOf(one) == TextOf(other);

    private static string TextOf(ACSaveSlotData game) => Records.ToText(game.saveData.mainData);

    private static string LabelIn(List<SlotLabel> labels, int slot) => labels.Find(label => label.slot == slot)?.label ?? "";

    private static void Call(int slot, string label, List<SlotLabel> labels)
    {
        labels.RemoveAll(known => known.slot == slot);
        labels.Add(new SlotLabel { slot = slot, label = label });
    }

    private static List<T> ListIn<T>(string list, ACSaveSlotData game) => KeptList.ListOf<T>(game.saveData.progress?.GetValueOrDefault(list) ?? "");

    // Words can have come to the older state from elsewhere.
    private static bool IsFurther(ACSaveSlotData game, ACSaveSlotData than)
    {
        var (past, other) = (GamePast.Of(game), GamePast.Of(than));
        return other.LeadsTo(past) || !past.LeadsTo(other) && Reached(game).CompareTo(Reached(than)) > 0;
    }

    private static (int Goal, int Words, double Time) Reached(ACSaveSlotData game)
    {
        _ = int.TryParse(game.saveData.mainData.variables.ElementAtOrDefault(Goal), CultureInfo.InvariantCulture, out var goal);
        return (goal, ListIn<Spells>(WordList, game).Count, game.saveData.mainData.gameTime);
    }

    // Where one more game can lie among the player's own. What has come along from other devices gives way: at first an older state of any game that is here; if all places are
    // taken, an older game of the same device; then the one that has come least far. None if the child has put all of them there himself.
    private int? FindPlace(ACSaveSlotData game)
    {
        var (past, pasts) = (GamePast.Of(game), Slots.ToDictionary(slot => slot.Key, slot => GamePast.Of(slot.Value)));
        var own = Enumerable.Range(Backup + 1, SaveSystem.Instance.SlotsEnd - Backup - 1).ToList();
        var giving = own.Where(slot => pasts.GetValueOrDefault(slot) is { MayGiveWay: true }).OrderBy(slot => Reached(Slots[slot])).ToList();
        return giving.Where(slot => pasts.Values.Append(past).Any(pasts[slot].LeadsTo))
            .Concat(own.Where(slot => !Slots.ContainsKey(slot)))
            .Concat(giving.Where(slot => giving.Where(other => other != slot).Select(other => pasts[other]).Append(past).Any(pasts[slot].IsAkinTo)))
            .Concat(giving)
            .Select(slot => (int?)slot)
            .FirstOrDefault();
    }

    private void Keep(ACSaveSlotData game, string label, List<SlotLabel> labels, bool hasComeAlong)
    {
        if (FindPlace(game) is not { } slot)
            return;

        if (hasComeAlong)
            GamePast.NoteComing(game);
        Slots[slot] = game;
        Call(slot, PersistentEngineManager.GetKeptLabel(game, label), labels);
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
