/*
 * Replays recorded moves from a JSON file in each level listed there, at three frame rates, and
 * expects three treasures at the end. Before each frame the loop asks IsDue whether the runner has
 * reached the place of the next move, then taps at once or a counted time later. Places decide and
 * not times since the start, so the same moves fit all three rates.
 */
using System.Text.Json;
using Lumenwise.Game.MinigameKit;
using Lumenwise.Platformer.Runner;

namespace Lumenwise.Tests.Minigames;

/// <summary>Plays every level with taps that are known to lead to all its treasure.</summary>
public sealed class AcornLevelTests
{
    private const double Step = 0.02; // seconds, in which the taps are counted

    private static readonly Dictionary<string, List<JsonElement[]>> ways = Read();

    public static IEnumerable<object[]> Levels => from rate in (double[])[25, 60, 144] from level in ways.Keys select new object[] { level, rate };

    [Theory]
    [MemberData(nameof(Levels))]
    public void All_treasure_of_a_level_can_be_found(string level, double framesASecond)
    {
        using var game = new AcornGame(level, framesASecond);
        var height = game.Run.Content.Find<LevelMaps>("platformer")!.levels.Find(map => map.name == level)!.map.Count;
        var (taps, later, jumped) = (new Queue<JsonElement[]>(ways[level]), double.PositiveInfinity, 0.0);
        Vector2? edge = null;

        // Allows 120 seconds of game time at any rate, which is 3000 frames at 25. The frame runs
        // in the loop header, so continue moves time on as well.
        for (var patience = 120 * framesASecond; !game.IsOpen("GameCompleted"); game.Run.Frame(1 / framesASecond))
        {
            Assert.True(patience-- > 0, $"{level} never ends.");
            Assert.False(game.IsOpen("GameOver"), $"It fell, with {taps.Count} moves to go: {string.Join(' ', taps.FirstOrDefault([]))}. It was at {last}.");
            if (game.Player is not { } player)
                continue;

            if (game.Rules.pause || !player.Started) // somebody teaches him, or it begins
            {
                if (game.Run.Input.Touches.Count == 0)
                    game.Tap();
                continue;
            }

            if (game.Rules.checkpoint != flower)
            {
                flower = game.Rules.checkpoint;
                Assert.Equal(player.Direction, flower.direction); // who comes back to it runs on, not back
            }

            var time = game.Run.Clock.GameTime;
            // Height counts from the bottom of the map: in one of 3 rows he stands on the lowest
            // at -1.5, which gives 1.
            var at = new Vector2(player.Object.Position.X, player.Object.Position.Y - 0.5f + height);
            last = at;
            // A frame up to 0.01 seconds early will do. While this tap is pending, no further move
            // is looked at.
            if (time >= later - Step / 2)
            {
                game.Tap();
                later = double.PositiveInfinity;
            }
            else if (double.IsPositiveInfinity(later) && taps.TryPeek(out var next) && IsDue(next, at, player, ref edge))
            {
                // An edge only starts the clock: 5 steps after it mean a tap 0.1 seconds later.
                taps.Dequeue();
                if (edge is null)
                    game.Tap();
                edge = null;
                if (next.Length > 4)
                    later = time + next[4].GetInt32() * Step;
            }
        }

        Assert.Equal(3, game.Settings.currTreasure);
    }

    private TQCheckpointData flower;
    private Vector2 last;

    // ["run", x, y, way], ["edge", x, y, way, steps after it], ["wall", x, y, way]
    private static bool IsDue(JsonElement[] tap, Vector2 at, TQPlayer player, ref Vector2? edge)
    {
        var (kind, x, y, way) = (tap[0].GetString(), tap[1].GetSingle(), tap[2].GetSingle(), tap[3].GetInt32());
        if ((int)player.Direction != way || MathF.Abs(at.X - x) > 1.5f)
            return false;

        // Any height below y will do here, as long as he is sinking.
        if (kind == "wall")
            return MathF.Abs(at.X - x) < 0.1f && at.Y <= y + 0.02f && player.Object.Get<Body>()!.Velocity.Y < 0;

        // Times way, "not there yet" is negative in both directions: with way -1 and x 10 he is
        // too early at 10.5 and due at 10.01.
        if (MathF.Abs(at.Y - y) > 0.1f || (at.X - x) * way < -0.02f)
            return false;

        if (kind == "edge")
            edge = at;
        return true;
    }

    private static Dictionary<string, List<JsonElement[]>> Read()
    {
        // The parts are cloned because they outlive the document, which is disposed on return.
        using var file = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(TestRun.ContentFolder(), "../tests/Minigames/ways/acorn.json")));
        return file.RootElement.EnumerateArray().ToDictionary(
            level => level.GetProperty("name").GetString()!,
            level => level.GetProperty("taps").EnumerateArray().Select(tap => tap.EnumerateArray().Select(part => part.Clone()).ToArray()).ToList());
    }
}
