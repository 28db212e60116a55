/*
 * Plays twelve chance days of a household on three devices and checks that they end well. A seed
 * is drawn into a list of deeds, each with its own text and action; the list is played on a new
 * Family, and an exception from a deed or from the closing check counts as the fault. If there is
 * one, days are struck out and the rest is replayed, so that the message tells a short story. The
 * deeds hold all that was drawn, so a replay needs no Random here.
 */
namespace Lumenwise.Tests.Game;

/// <summary>
/// Families that live by chance; each eighth has no account. More of them: FAMILY="1-200" dotnet test tests/Game --filter FamilyTests
/// With "1-200 page twin" only these troubles come, with "1-200 none" none at all.
/// </summary>
public sealed class FamilyTests
{
    private const int Days = 12;
    private const string None = "none";

    private static readonly string[] asked = (Environment.GetEnvironmentVariable("FAMILY") ?? "1-8").Split(' ');
    /// <summary>
    /// The order matters: Pick takes the smaller of two draws, so of three the first comes in 5 of
    /// 9 cases, the second in 3 and the third in 1.
    /// </summary>
    private static readonly string[] devices = ["tablet", "laptop", "phone"];
    private static readonly string[] files = ["Lumenwise_0_0.savj", "Lumenwise_0_0.before", "Lumenwise_0_1.savj", "Lumenwise_1_0.savj", "preferences.json", "preferences.before", "device.txt"];

    /// <summary>All that can happen: which trouble it is, how it is told, and what is done.</summary>
    private static readonly (string Trouble, Func<Deed, string> Tell, Action<Family, Deed> Do)[] kinds =
    [
        (None, deed => $"{deed.Name} learns {deed.Word} at home", (family, deed) => family.Play(deed.Device, deed.Name, deed.Word, "QEV_PlayerHome")),
        (None, deed => $"{deed.Name} learns {deed.Word} in the yard", (family, deed) => family.Play(deed.Device, deed.Name, deed.Word, "QEV_KnightsYard")),
        (None, deed => $"{deed.Name} keeps his game, and learns {deed.Word}", (family, deed) => family.Keep(deed.Device, deed.Name, deed.Word)),
        (None, deed => deed.Number % 2 == 0 ? "the network goes" : "the network is back", (family, deed) => family.Connect(deed.Device, isOff: deed.Number % 2 == 0)),
        (None, _ => "the game is closed", (family, deed) => family.Close(deed.Device)),
        ("choice", deed => $"{deed.Name} chooses his last saved game, and learns {deed.Word}", (family, deed) => family.Choose(deed.Device, deed.Name, deed.Word)),
        ("later", _ => "from now on \"Not now\" is the answer", (family, deed) => family.Refuse(deed.Device)),
        ("sign-out", _ => "somebody signs out", (family, deed) => family.SignOut(deed.Device)),
        ("form", deed => $"a parent begins another account, and closes the form at step {deed.Number % 5}", (family, deed) => family.CloseForm(deed.Device, "dad@home.example", deed.Number % 5)),
        ("form", deed => $"a parent types the account's key, and closes the form at step {deed.Number % 5}", (family, deed) => family.CloseForm(deed.Device, Household.Mail, deed.Number % 5)),
        ("power", deed => $"next time the power fails, at call {deed.Number}", (family, deed) => family.Expect(deed.Device, deed.Number, null)),
        ("refused", deed => $"next time call {deed.Number} is refused", (family, deed) => family.Expect(deed.Device, deed.Number, (connection, call) => connection.Fail(1, call))),
        ("cut", deed => $"next time the answer to call {deed.Number} is lost", (family, deed) => family.Expect(deed.Device, deed.Number, (connection, call) => connection.CutOff(1, call))),
        ("slow", deed => $"next time call {deed.Number} takes 3 seconds", (family, deed) => family.Expect(deed.Device, deed.Number, (connection, call) => connection.Delay(1, call, TimeSpan.FromSeconds(3)))),
        ("page", deed => $"next time a page for people answers call {deed.Number}", (family, deed) => family.Expect(deed.Device, deed.Number, (connection, call) => connection.Intercept(1, call))),
        ("folder", deed => $"its folder is put back, as it was {deed.Evenings} evenings before", (family, deed) => family.PutBack(deed.Device, deed.Evenings)),
        ("file", deed => $"{deed.File} is put back, as it was {deed.Evenings} evenings before", (family, deed) => family.PutBack(deed.Device, deed.Evenings, deed.File)),
        ("deleted", deed => $"{deed.File} is deleted", (family, deed) => family.Delete(deed.Device, deed.File)),
        ("closed", deed => $"{deed.Name} learns {deed.Word} while {deed.Game} can't be opened", (family, deed) => family.PlayWithout(deed.Device, deed.Game, deed.Name, deed.Word)),
        ("twin", deed => $"it gets a copy of the {deed.Other}'s disk", (family, deed) => family.PutIn(deed.Device, deed.Other)),
        ("sync", deed => $"a service makes its folder the same as the {deed.Other}'s", (family, deed) => family.Sync(deed.Device, deed.Other)),
    ];

    /// <summary>
    /// The first word of FAMILY is a range with both ends in it: "1-8" gives Range(1, 8 - 1 + 1),
    /// the seeds 1 to 8. A lone "5" has no end, so first stands in for it and only seed 5 is
    /// played. Text that is no number makes int.Parse throw.
    /// </summary>
    public static TheoryData<int> Seeds() => asked[0].Split('-') is [var first, .. var last] ? [.. Enumerable.Range(int.Parse(first), int.Parse(last is [var end] ? end : first) - int.Parse(first) + 1)] : [];

    [Theory, MemberData(nameof(Seeds))]
    public void Whatever_happens_each_child_goes_on_in_his_newest_game_with_all_that_he_has_learned(int seed)
    {
        var (deeds, hasAccount) = (Draw(seed), seed % 8 != 0);
        if (FindFault(deeds, hasAccount) is not { } fault)
            return;

        // Pieces of the story are left out, first the whole of it, then halves: 12, 6, 3, 1. If
        // the rest still fails, it becomes the story and start stays, because the next deeds have
        // moved up to that place; otherwise start goes past the piece. Any fault counts, so the
        // last one may differ from the first.
        for (var length = deeds.Count; length > 0; length /= 2)
            for (var start = 0; start < deeds.Count;)
                if (deeds.Where((_, place) => place < start || place >= start + length).ToList() is var fewer && FindFault(fewer, hasAccount) is { } same)
                    (deeds, fault) = (fewer, same);
                else
                    start += length;
        Assert.Fail($"{(hasAccount ? "" : "They have no account.\n")}{string.Join('\n', deeds)}\n{fault}");
    }

    private static List<Deed> Draw(int seed)
    {
        var chance = new Random(seed);
        // A range alone lets in all troubles; further words let in only those they name. "none"
        // leaves the list empty, and the check of Count below then skips a draw, so one seed gives
        // other days when the choice of troubles changes.
        var (usual, troubles) = (kinds.Where(kind => kind.Trouble == None).ToList(), kinds.Where(kind => kind.Trouble != None && (asked is [_] || asked.Contains(kind.Trouble))).ToList());
        return
        [
            .. from day in Enumerable.Range(1, Days)
               let kind = troubles.Count > 0 && chance.Next(2) == 0 ? troubles[chance.Next(troubles.Count)] : Pick(usual)
               select new Deed(kind.Tell, kind.Do, Pick(devices), Pick(Family.Children), (Spells)day, chance.Next(1, 16)),
        ];

        // The first ones come more often: where much happens to the same game, more goes wrong.
        T Pick<T>(IReadOnlyList<T> among) => among[Math.Min(chance.Next(among.Count), chance.Next(among.Count))];
    }

    private static string? FindFault(List<Deed> deeds, bool hasAccount)
    {
        // Made outside the try: what its constructor throws is no fault of the story and ends the
        // test directly.
        using var family = new Family(hasAccount);
        try
        {
            deeds.ForEach(deed => deed.Do(family, deed));
            family.End((Spells)(Days + 1));
            return null;
        }
        catch (Exception fault)
        {
            // A failed check speaks for itself; another exception needs its stack trace. The
            // family is still open here, as using closes it after the text is made.
            return $"{fault.Message}{(fault is Xunit.Sdk.XunitException ? "" : fault.StackTrace)}\n{family}";
        }
    }

    private sealed record Deed(Func<Deed, string> Tell, Action<Family, Deed> Do, string Device, string Name, Spells Word, int Number)
    {
        /// <summary>
        /// Not the device itself: a tablet gets the laptop, a laptop or a phone the tablet.
        /// </summary>
        public string Other => Device == "tablet" ? "laptop" : "tablet";
        public int Evenings => 1 + Number % 3;
        public string File => files[Number % files.Length];
        /// <summary>
        /// Number runs from 1 to 15, so 3, 6, 9, 12 and 15 take the second game and the other ten
        /// the first.
        /// </summary>
        public string Game => Number % 3 == 0 ? "Lumenwise_0_1.savj" : "Lumenwise_0_0.savj";

        public override string ToString() => $"{Device}: {Tell(this)}";
    }
}
