/*
 * Plays ten days by chance on two devices, with a bad network and power failures, and then looks
 * for each learned word in the account. A list of learned words is kept beside the play; at the
 * end both devices sign in once more, and a third one that has only the account must find them
 * all. At a power failure the household itself is replaced by a copy of its disks, on which the
 * next day goes on.
 */
using System.Text.Json.Nodes;
using Lumenwise.Cloud;

namespace Lumenwise.Tests.Game;

public sealed class PowerFailureTests : IDisposable
{
    private const int SlotsEnd = 10;

    private static readonly string[] devices = ["tablet", "laptop"];
    private static readonly string[] names = ["Ann", "Tom", "Zoe"];

    /// <summary>
    /// Not readonly: FailPower puts a copy in its place, and Dispose then closes the copy.
    /// </summary>
    private Household family = new();

    public void Dispose() => family.Dispose();

    /// <summary>
    /// Ten days with two devices. On some the network is away, or each fifth call fails; on every other one the power goes out, soon after somebody has chosen a saved
    /// game or has signed in. Each word is in one of the child's games afterwards.
    /// </summary>
    [Theory]
    [InlineData(19)]
    [InlineData(30)]
    [InlineData(46)]
    public void No_word_is_lost_though_the_power_fails_again_and_again(int seed)
    {
        var chance = new Random(seed);
        var learned = new Dictionary<string, HashSet<Spells>> { ["Ann"] = [Spells.The] };
        using (var first = family.Start("tablet"))
        {
            first.Join("Ann");
            first.Learn(Spells.The);
            first.SignUp(family);
        }

        for (var day = 0; day < 10; day++)
        {
            var (device, isOff, isBad) = (devices[chance.Next(devices.Length)], chance.Next(3) == 0, chance.Next(3) == 0);
            using var run = family.Start(device, connection => Listen(connection, isOff, isBad), isOnTitle: true);
            if (!isOff && run.Is(() => ProfileSystemManager.ProfileElementsDataProperty is []))
                run.SignIn(family.Key());
            if (chance.Next(2) == 0)
                run.TakeOver();
            var isPlaying = chance.Next(4) != 0;
            if (isPlaying)
                Play(run);
            if (chance.Next(2) == 0)
                FailPower(run, isPlaying);
        }

        foreach (var device in devices)
        {
            using var run = family.Start(device, isOnTitle: true);
            run.SignIn(family.Key());
            Assert.True(run.IsSignedIn());
        }

        using var elsewhere = family.Start("elsewhere");
        elsewhere.SignIn(family.Key());
        foreach (var (child, words) in learned)
            Assert.Empty(words.Except(FindWords(elsewhere, child)));

        void Listen(Connection connection, bool isOff, bool isBad)
        {
            connection.IsOff = isOff;
            connection.Called += call =>
            {
                // On a bad day each call has one chance in five of trouble, half of it a refusal,
                // half a lost answer. These draws come from the same chance as the days, so the
                // number of calls shifts what is drawn later.
                if (isBad && chance.Next(5) == 0)
                    (chance.Next(2) == 0 ? (Action<int, string>)connection.Fail : connection.CutOff)(1, call);
            };
        }

        void Play(Run run)
        {
            run.Open("QEV_PlayerHome");
            // Next(3) is 0 to 2 and the loop includes 0, so one to three words are learned.
            for (var words = chance.Next(3); words >= 0; words--)
            {
                var (child, word) = (names[chance.Next(names.Length)], (Spells)chance.Next(1, 36));
                run.Let(child);
                run.Learn(word);
                learned.TryAdd(child, []);
                learned[child].Add(word);
            }
        }

        void FailPower(Run run, bool isPlaying)
        {
            var signsIn = chance.Next(5) == 3 || !isPlaying;
            run.Do(() =>
            {
                if (signsIn)
                    FirebaseManager.Login(Household.Mail, family.Key());
                else if (SaveSystem.Instance.Slots is [.., var last])
                    SaveSystem.Instance.TryLoad(last.slot);
            });
            for (var frames = chance.Next(25); frames > 0; frames--)
            {
                run.Frame(0.02);
                if (chance.Next(2) == 0 && run.IsElsewhere() && run.Root.Find("OtherOk")!.IsActive)
                    run.Call("OtherOk.Button.Click");
            }

            // First the disk's work ends, then the copy is made, and only then is the run closed;
            // the other way round, closing could still write what a power failure would have lost.
            // The day's using disposes the run a second time.
            run.Disk.Finish();
            var next = family.Copy(); // as it lies on the disks now
            run.Dispose();
            family.Dispose();
            family = next;
        }
    }

    private static HashSet<Spells> FindWords(Run run, string child)
    {
        var found = new HashSet<Spells>();
        run.Do(() =>
        {
            // A missing entry gives {} and so no Items, which counts as no words. The ten slots
            // are joined, since a word may stand in any of the child's games.
            for (var slot = 0; slot < SlotsEnd; slot++)
                foreach (var word in JsonNode.Parse(run.Preferences.GetText($"{child}_{slot}_SpellsData", "{}"))!["Items"] as JsonArray ?? [])
                    found.Add((Spells)(int)word!);
        });
        return found;
    }
}
