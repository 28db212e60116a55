/*
 * Plays 25 random steps of a family's game beside a simple model, the lists in `known`, and
 * compares the two after each step. A step may add a child, switch, restart, wait for the sign-in,
 * sign out or learn a word. A listener on each connection breaks some calls while the weather is
 * bad. Then the game starts once more in calm weather, and must match the model and be signed in.
 */
using Lumenwise.Cloud;

namespace Lumenwise.Tests.Game;

public sealed class CloudWeatherTests : IDisposable
{
    private static readonly string[] names = ["Ann", "Ben", "Cem"];

    /// <summary>
    /// xUnit makes a new instance for each row of data, so no row meets what another has left.
    /// </summary>
    private readonly Household family = new();

    public void Dispose() => family.Dispose();

    /// <summary>In bad weather one device is used, and each fourth call goes wrong. In good weather they take turns with another one.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(2, true)]
    [InlineData(3, true)]
    [InlineData(1, false)]
    [InlineData(2, false)]
    public void Whatever_comes_together_all_children_keep_what_they_know(int seed, bool isStormy)
    {
        // In a storm the calls draw from these numbers too, so one call more or less changes all
        // later steps of a seed.
        var chance = new Random(seed);
        var known = new Dictionary<string, List<Spells>> { ["Ann"] = [] };
        var (badWeather, device) = (false, "tablet");
        var run = family.Start(device, Listen);
        run.Join("Ann");
        run.SignUp(family);
        // Set only after joining and signing up, which need calm. The listener reads the variable
        // at each call, so the open connection feels it too.
        badWeather = isStormy;
        for (var step = 0; step < 25; step++)
        {
            var who = "";
            run.Do(() => who = ProfileSystemManager.ProfileElementsDataProperty[Profiles.Instance.Active].profileName);
            switch (chance.Next(8))
            {
                // Once all three have joined, a 0 falls through to the default and a word is
                // learned.
                case 0 when known.Count < names.Length:
                    who = names[known.Count];
                    known[who] = [];
                    run.Join(who);
                    run.Open("QEV_PlayerHome");
                    run.Learn(Spells.The);
                    known[who].Add(Spells.The);
                    break;
                case 1:
                    run.Do(() => Profiles.Instance.Switch(chance.Next(known.Count)));
                    run.GoOn();
                    break;
                case 2:
                    run.Dispose();
                    device = isStormy ? device : chance.Next(2) == 0 ? "tablet" : "laptop";
                    run = family.Start(device, Listen);
                    if (!run.IsSignedIn() && !isStormy)
                        run.SignIn(family.Key());
                    run.GoOn();
                    break;
                case 3:
                    run.WaitForSignIn();
                    break;
                case 4 when chance.Next(3) == 0:
                    run.Do(FirebaseManager.SignOutUser);
                    run.Advance(0.2);
                    break;
                default:
                    // The count gives the next word: after three words comes (Spells)3.
                    var word = (Spells)known[who].Count;
                    run.Learn(word);
                    known[who].Add(word);
                    break;
            }

            Assert.Equal(Text(known), run.Known());
        }

        badWeather = false;
        run.Dispose();
        run = family.Start(device, Listen);
        run.WaitForSignIn();
        Assert.Equal((Text(known), true), (run.Known(), run.IsSignedIn()));
        run.Dispose();
        Assert.Equal(Text(known), family.KnownElsewhere());

        void Listen(Connection connection) => connection.Called += call =>
        {
            // On average one stormy call in eight fails, and one in eight is cut off.
            if (!badWeather || chance.Next(4) != 0)
                return;
            if (chance.Next(2) == 0)
                connection.Fail(1, call);
            else
                connection.CutOff(1, call);
        };
    }

    /// <summary>
    /// The order of words counts in the comparison, not just which are there.
    /// </summary>
    private static string Text(Dictionary<string, List<Spells>> known) => string.Join(", ", known.Select(child => $"{child.Key}: {string.Join(' ', child.Value)}"));
}
