/*
 * Plays the digging game as a child with slow hands. Each call of Play may think once and then
 * lets a frame pass. Think either presses the button decided on earlier or asks Choose for a new
 * way and sets the time to press it. The choice comes from Plan, which values the visible cells
 * column by column from the far end back to the digger.
 */
namespace Lumenwise.Tests.Minigames;

/// <summary>Looks a few columns ahead, decides for a row, and presses late.</summary>
internal sealed class DigChild(int seed, double soonest = 0.3, double latest = 0.6)
{
    private const int Sees = 8;
    private const int Top = 4;
    /// <summary>
    /// Marks a cell from which no way leads on. Small costs are taken off it too, so it is compared
    /// by half its value.
    /// </summary>
    private const float Never = -1e9f;

    private readonly Random chance = new(seed);
    /// <summary>
    /// 1 is up, -1 down, and 0 means that no press is due. A decision isn't reconsidered before it
    /// is pressed.
    /// </summary>
    private int way;
    private double when;

    /// <summary>Plays one frame. The digger may be gone afterwards.</summary>
    public void Play(DigGame game)
    {
        if (game.Digger is { } digger && !game.Shell.isBusy && game.Run.Clock.GameTime >= when)
            Think(game, digger);
        game.Frame();
    }

    private void Think(DigGame game, Delvework.Player digger)
    {
        var now = game.Run.Clock.GameTime;
        if (way != 0)
        {
            game.Tap(way > 0 ? "UpButton" : "DownButton");
            (way, when) = (0, now + 0.15);
            return;
        }

        way = Choose(game, digger);
        when = now + (way == 0 ? 0.1 : soonest + chance.NextDouble() * (latest - soonest));
    }

    // It knows how long a turn takes it. If there is no time left, it tries all the same.
    private static int Choose(DigGame game, Delvework.Player digger)
    {
        // The columns a turn takes, at least one: a speed of 4 gives 2.2, so 2.
        var (value, best) = Plan(game, digger, Math.Max(1, (int)MathF.Round(0.55f * game.Level.speed)));
        return value > Never / 2 ? best : Plan(game, digger, 1).Way;
    }

    /// <summary>The best way through what it sees, from the far end to the digger.</summary>
    private static (float Value, int Way) Plan(DigGame game, Delvework.Player digger, int turn)
    {
        var at = digger.Object.WorldPosition;
        var here = Math.Max(0, (int)MathF.Round(at.X));
        var end = Math.Min(Math.Min(game.Level.End - 1, here + Sees), (int)(game.Run.Stage.MainCamera!.WorldBounds.Max.X - 0.5f));
        if (here >= end)
            return (0, 0);

        // The cost of one row up or down on the spot: at speed 3 it is 1 without a mole and 3.5
        // with one.
        var wait = 1.5f / game.Level.speed + (game.Mole is null ? 0.5f : 3);
        var best = new (float Value, int Way)[end - here + 1, 2 * Top + 1];
        for (var x = end; x >= here; x--)
        {
            for (var y = -Top; y <= Top; y++)
                Best(x, y) = (x == end && IsSafe(x, y) ? 0 : Never, 0);
            for (var y = 1 - Top; x < end && y < Top; y++)
                if (IsSafe(x, y))
                    Best(x, y) = GoOn(x, y);
            // Rows are visited upwards, so a value climbs through all of them in one pass but
            // sinks by one row a pass. Three passes let it sink three rows.
            for (var again = 0; again < 3; again++) // at a wall it can go up and down
                for (var y = 1 - Top; y < Top; y++)
                    foreach (var side in (int[])[1, -1])
                        if (IsSafe(x, y) && IsSafe(x, y + side) && Best(x, y + side).Value - wait > Best(x, y).Value)
                            Best(x, y) = (Best(x, y + side).Value - wait, side);
            // This comes after the moves on the spot, so it weighs on the columns further left.
            // Something solid right ahead costs 0.6, another danger 2.4; three columns ahead it is
            // 0.2 and 0.8.
            for (var y = 1 - Top; y < Top; y++)
                if (Best(x, y).Value > Never / 2) // it doesn't leave a turn to the last moment
                    for (var ahead = 1; ahead <= 3 && x + ahead <= end; ahead++)
                        if (!IsSafe(x + ahead, y))
                            Best(x, y).Value -= (IsSolid(game.At(x + ahead, y)) ? 0.2f : 0.8f) * (4 - ahead);
        }

        return Best(here, (int)MathF.Round(at.Y));

        ref (float Value, int Way) Best(int x, int y) => ref best[x - here, y + Top];

        bool IsSafe(int x, int y) => !IsSolid(game.At(x, y)) && !Bursts(game.At(x, y)) && (y == Top || !IsHeavy(game.At(x, y + 1)));

        (float, int) GoOn(int x, int y)
        {
            var chosen = (Best(x + 1, y).Value, 0);
            var last = Math.Min(x + turn, end);
            foreach (var side in (int[])[1, -1])
            {
                var isFree = IsSafe(x, y + side);
                // The new row must be free up to the end of the turn, the old one until the column
                // before it.
                for (var i = x + 1; i <= last; i++)
                    isFree &= IsSafe(i, y + side) && (i == last || IsSafe(i, y));
                // Later turns cost slightly more, so of two equally good ones the earlier wins.
                var value = Best(last, y + side).Value - 0.3f - 0.02f * (x - here);
                if (isFree && value > chosen.Item1)
                    chosen = (value, side);
            }

            return chosen;
        }
    }

    private static bool IsSolid(string? thing) => thing is "block" or "turf" or "rock" or "rock-falling";

    private static bool Bursts(string? thing) => thing is "firenut" or "firenut-falling";

    private static bool IsHeavy(string? thing) => thing is "rock" or "rock-falling" || Bursts(thing);
}
