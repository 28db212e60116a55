/*
 * Measures how long pilots of differing skill stay in the air, to keep the game neither too hard
 * nor too easy. Fly lets one kind of pilot make 200 flights, spread over eight games that run side
 * by side, and returns the times in rising order. The test then compares the middle times and
 * counts the flights that ended within ten seconds. Chance is seeded with the number of the
 * flight, so the limits are not judged on new luck at each run.
 */
using Xunit.Abstractions;

namespace Lumenwise.Tests.Minigames;

public sealed class PlanePilotTests(ITestOutputHelper output)
{
    private const int Flights = 200;
    private const double Longest = 120;

    /// <summary>Nobody flies for ever, and nobody falls at once.</summary>
    [Fact]
    public void A_clumsy_pilot_flies_for_half_a_minute_and_a_good_one_for_a_minute()
    {
        var clumsy = Fly("clumsy", PlanePilot.Clumsy);
        var practised = Fly("practised", PlanePilot.Practised);
        var good = Fly("good", PlanePilot.Good);

        var asleep = Fly("asleep", PlanePilot.Asleep);
        var playful = Fly("playful", PlanePilot.Playful);

        Assert.True(Middle(clumsy) >= 30);
        Assert.True(Middle(good) >= 60);
        Assert.True(Middle(practised) > Middle(clumsy));
        Assert.True(Middle(asleep) < Middle(clumsy));
        // Up to 33 of 200 flights may end early for the playful pilot, but only 20 for the three
        // below.
        Assert.InRange(playful.Count(static time => time < 10), 0, Flights / 6);
        foreach (var pilots in (double[][])[clumsy, practised, good])
            Assert.InRange(pilots.Count(static time => time < 10), 0, Flights / 10);
    }

    /// <summary>
    /// The times must be sorted and not empty. Of 200 it takes the one at index 100, the upper of
    /// the two in the middle.
    /// </summary>
    private static double Middle(double[] times) => times[times.Length / 2];

    /// <summary>How long each flight lasted, the shortest first.</summary>
    private double[] Fly(string name, Func<int, PlanePilot> train)
    {
        const int skies = 8;
        var times = new double[Flights];
        Parallel.For(0, skies, sky =>
        {
            using var game = new PlaneGame();
            // Sky 3 flies 3, 11, 19 and so on up to 195. No two skies share an index, so they can
            // write into one array without a lock.
            for (var flight = sky; flight < Flights; flight += skies)
            {
                // Set before Begin, so that the opening of the sky already draws from the flight's
                // own seed, whichever thread flies it.
                game.Run.Random = new Random(flight);
                game.Begin();
                times[flight] = train(flight).Fly(game, Longest);
            }
        });
        // Middle and the quarters below pick by index and mean nothing without this order.
        Array.Sort(times);
        output.WriteLine($"{name}: {times.Count(static time => time < 10)} of {Flights} under 10 s; a quarter under {times[Flights / 4]:0} s, half under {Middle(times):0} s, three quarters under {times[Flights * 3 / 4]:0} s");
        return times;
    }
}
