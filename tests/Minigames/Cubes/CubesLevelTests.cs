/*
 * Plays the cubes levels in two ways. The noted solution of each level is swiped at three frame
 * rates and must win with its last stroke, leaving the same cubes in the same cells. A random
 * child then plays from Level 1 for a fixed time, mixing wild strokes with what Heed reads from
 * the hand, and has to win neither too seldom nor too often.
 */
using Lumenwise.Game.MinigameKit;

namespace Lumenwise.Tests.Minigames;

public sealed class CubesLevelTests
{
    private const int ChildMinutes = 5;

    public static TheoryData<int> Levels => [.. Enumerable.Range(1, PlayedGame.CountLevels(@"cubes/scenes/Level \d+\.json"))];

    /// <summary>However many pictures a device shows in a second, the cubes end in the same places.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void Every_board_can_be_won(int number)
    {
        var level = $"Level {number}";
        var way = new KnownWays("cubes").Find(level);
        Assert.True(way is not null, $"No way through {level} is noted in ways/cubes.txt.");

        // Nothing is played yet: the games, with the assertions inside, run when Distinct is read
        // below.
        var ends = new[] { 25, 60, 144 }.Select(framesASecond =>
        {
            using var game = new CubesGame(level, framesASecond);
            // All strokes but the last one come first, so a noted way with a needless stroke at
            // its end fails.
            game.Swipe(way[..^1]);
            Assert.False(game.Board.IsWon, $"{level} is won sooner.");
            game.Swipe(way[^1..]);
            Assert.True(game.Board.IsWon, $"{level} is not won by {way}.");
            game.Until(() => game.Run.Get<DropPanel>("Won").IsOpen);
            return string.Join("; ", game.Standing);
        });

        Assert.Single(ends.Distinct());
    }

    /// <summary>A child of five swipes here and there, slanted too, and does now and then what the hand shows.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void A_clumsy_child_wins_now_and_then(int seed)
    {
        using var game = new CubesGame(framesASecond: 25);
        var (random, won) = (new Random(seed), 0);

        while (game.Run.Clock.RealTime < ChildMinutes * 60)
        {
            game.Wait(0.5 + random.NextDouble());
            if (game.Run.Get<DropPanel>("Won").IsOpen)
            {
                var (before, next) = (game.Scene, game.Run.Root.Find("Next")!);
                game.Wait(1);
                game.Tap("Next");
                // After a win either another scene comes or the button of the old one goes away;
                // waiting for the scene alone might never end.
                game.Until(() => game.Scene != before || !next.IsActive);
                game.Wait(1);
                won++;
            }
            else if (random.Next(4) == 0)
                Heed(game);
            else
                game.Stroke(Vector2.Transform(new Vector2(20 + random.Next(200), 0), Matrix.CreateRotationZ(random.NextSingle() * MathHelper.TwoPi)));
        }

        // Both ends count: 4 and 29 wins still pass.
        Assert.InRange(won, 4, 29);
        Assert.DoesNotContain(game.Run.Log.Lines, line => line.Contains("rror"));
    }

    /// <summary>It waits until the hand has come, and does the same.</summary>
    private static void Heed(CubesGame game)
    {
        var (hand, board) = (game.Run.Root.Find("Hand")!, game.Board);
        if (board.IsWon)
            return;

        game.Until(() => hand.Shown || board.IsWon, 20);
        var from = hand.WorldPosition;
        game.Wait(1);
        // A hand that stays in place for a second points at the button for a new beginning; one
        // that moves shows a swipe.
        if (hand.WorldPosition == from)
        {
            game.Tap("Again");
            game.Wait(2);
            return;
        }

        var way = hand.WorldPosition - from;
        // The world counts y upwards and the screen downwards, hence the minus. A hand that went
        // one unit up gives the stroke (0, -60).
        game.Stroke(new Vector2(way.X, -way.Y) * 60);
    }
}
