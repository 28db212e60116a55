/*
 * Replays noted moves in each level, at 25, 60 and 144 frames a second, until the ball has won.
 * The moves are read once from ways/rings.json: a list for each level, and each move an array that
 * begins with its kind. The test hands them one by one to TryPlay, which rolls to the starting
 * place, then leaps, swims or steers for the noted times, and waits for rest. A move that can't
 * begin sends the test back by one; a lost life or too much game time fails it.
 */
using System.Text.Json;
using Lumenwise.Minigames.Bounce.Rings.Items;

namespace Lumenwise.Tests.Minigames;

/// <summary>Plays every level to its gate, by ways that are known to lead there.</summary>
public sealed class RingLevelTests
{
    /// <summary>
    /// TryRoll steers until half of this is left but accepts all of it, so a ball that rolls on a
    /// little still counts as arrived.
    /// </summary>
    private const float Near = 0.13f;
    private const double Patience = 240;

    private static readonly List<List<JsonElement[]>> ways = Read();

    /// <summary>
    /// Levels are counted from the map files, so a new map without a noted way fails in the test
    /// instead of being passed over.
    /// </summary>
    public static IEnumerable<object[]> Levels => from rate in (double[])[25, 60, 144] from level in Enumerable.Range(1, PlayedGame.CountLevels(@"bounce/levels/Level\d+\.tmx")) select new object[] { level, rate };

    [Theory]
    [MemberData(nameof(Levels))]
    public void Every_gate_can_be_reached(int level, double framesASecond)
    {
        Assert.True(level <= ways.Count, $"No way through level {level} is noted in ways/rings.json.");
        using var game = new RingGame(level, framesASecond);
        var (end, tries) = (game.Run.Clock.GameTime + Patience, 0);
        var (moves, next) = (ways[level - 1], 0);
        while (!game.HasWon)
        {
            Assert.True(game.Run.Clock.GameTime < end && next < moves.Count, $"No win: move {next} of {moves.Count}, {tries} more tries, {game.Rules.RingNumber} rings left, at {game.X:0.00} {game.Y:0.00}.");
            if (TryPlay(game, moves[next]))
                next++;
            else
            {
                // The move before is played again, since it has to bring the ball to where this
                // one begins.
                next = Math.Max(0, next - 1);
                tries++;
            }

            Assert.True(game.Rules.LifeNum >= 3, $"It has lost a life before move {next} of {moves.Count}, {string.Join(' ', moves[Math.Max(0, next - 1)])}.");
        }
    }

    /// <summary>False if the ball can't come to where the move begins.</summary>
    private static bool TryPlay(RingGame game, JsonElement[] move)
    {
        var kind = move[0].GetString();
        if (kind == "roll" && game.Ball.Up < 0)
        {
            TryRoll(game, move[1].GetSingle());
            game.Until(() => game.Ball.Up > 0); // it falls down from there
            ComeToRest(game);
            return true;
        }

        if (kind != "swim" && !TryRoll(game, move[1].GetSingle()))
            return false;
        if (kind == "roll")
            return true;

        // A jump may have six parts: kind, place, way, wait, hold and the number of the leap to
        // steer in. Its last part is then not the hold, which is why that is read again from place
        // 4 below.
        var (way, wait, hold) = (move[2].GetInt32(), kind == "off" ? 0 : move[3].GetDouble(), move[^1].GetDouble());
        if (kind == "jump")
            Leap(game, move.Length > 5 ? move[5].GetInt32() : 1);
        else if (kind == "swim")
        {
            if (!game.Ball.IsInWater && !TryRoll(game, move[1].GetSingle()))
                return false;
            Swim(game, move[1].GetSingle());
        }

        if (kind == "jump" && move.Length > 5)
            hold = move[4].GetDouble();
        var begun = game.Run.Clock.GameTime;
        game.WaitTo(begun + wait);
        game.Steer(way);
        game.WaitTo(begun + wait + hold);
        game.Steer(0);
        game.Jump(false);
        ComeToRest(game);
        return true;
    }

    /// <summary>
    /// For the first leap the key is let go at once. For a later one it stays down, so that the
    /// ball leaps again at each landing, until TryPlay lets go after steering.
    /// </summary>
    private static void Leap(RingGame game, int bounce)
    {
        var count = 0;
        void Count() => count++;
        game.Ball.Jumped += Count;
        game.Jump();
        game.Until(() => count >= bounce || game.HasWon, 30);
        game.Ball.Jumped -= Count;
        if (bounce == 1)
            game.Jump(false);
    }

    // Below the place first; then up, until it is in the air.
    private static void Swim(RingGame game, float x)
    {
        TryRoll(game, x);
        game.Jump();
        game.Until(() => game.Ball.IsInWater, 10);
        game.Until(() => !game.Ball.IsInWater && game.Speed.Y > 4 || game.HasWon, 20);
    }

    // Whoever has rolled too far rolls back a little.
    private static bool TryRoll(RingGame game, float x)
    {
        for (var tries = 0; tries < 4 && !game.HasWon && MathF.Abs(x - game.X) > Near / 2; tries++)
        {
            AwaitThorns(game, x);
            var (way, up, last, movedAt) = (MathF.Sign(x - game.X), game.Ball.Up, game.X, game.Run.Clock.GameTime);
            game.Steer(way);
            game.Until(() =>
            {
                if (MathF.Abs(game.X - last) > 0.02f)
                    (last, movedAt) = (game.X, game.Run.Clock.GameTime);
                // Ends on a win, at the goal, after 0.6 seconds without progress, or when gravity
                // turns. Multiplied by the way, the distance left shrinks in both directions and
                // is negative once the ball is past.
                return game.HasWon || (x - game.X) * way <= Near / 2 || game.Run.Clock.GameTime > movedAt + 0.6 || game.Ball.Up != up;
            }, 30);
            game.Steer(0);
            ComeToRest(game);
        }

        return game.HasWon || MathF.Abs(game.X - x) <= Near;
    }

    /// <summary>Lets a walking thorn go up before it rolls below it.</summary>
    private static void AwaitThorns(RingGame game, float x)
    {
        // Takes the thorns between ball and goal and one unit beyond: from 3 to 7 the middle is 5
        // and the half 2, so those between 2 and 8.
        foreach (var thorn in game.Run.Root.FindAll<ItemMapDThorn1>().Select(thorn => thorn.Object))
            if (MathF.Abs(thorn.WorldPosition.X - (game.X + x) / 2) < MathF.Abs(game.X - x) / 2 + 1)
            {
                var before = float.PositiveInfinity;
                game.Until(() =>
                {
                    var (now, last) = (thorn.WorldPosition.Y, before);
                    before = now;
                    return now > last && now > game.Y + 1.5f;
                }, 60);
            }
    }

    private static void ComeToRest(RingGame game)
    {
        // Counts quiet looks in a row, and any motion sets it back to 0; a ball at the top of its
        // leap is slow only for a moment.
        var quiet = 0;
        game.Until(() => game.HasWon || (quiet = game.IsAtRest || game.Ball.IsInWater && game.Speed.Length() < 1.5f ? quiet + 1 : 0) > 6, 30);
    }

    private static List<List<JsonElement[]>> Read()
    {
        using var file = JsonDocument.Parse(
            File.ReadAllBytes(Path.Combine(TestRun.ContentFolder(), "../tests/Minigames/ways/rings.json")), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip });
        // Cloned, because the elements of a JsonDocument can't be read once it is disposed, and it
        // is at the end of this method.
        return [.. file.RootElement.EnumerateArray().Select(level =>
            level.GetProperty("moves").EnumerateArray().Select(move => move.EnumerateArray().Select(part => part.Clone()).ToArray()).ToList())];
    }
}
