/*
 * Plays the shipped balloon levels and checks that the known taps win them and that the camera
 * shows them whole. FindFault plays one level in a game of its own and returns null, or a story of
 * where the balloons stood after each tap. The test joins these stories, so one run names all
 * levels that fail.
 */
using Lumenwise.Game.MinigameKit;
using Lumenwise.Minigames.Balloons.Levels;

namespace Lumenwise.Tests.Minigames;

public sealed class BalloonLevelTests
{
    /// <summary>With the taps that the helping hand knows.</summary>
    [Theory]
    [InlineData(25)]
    [InlineData(60)]
    [InlineData(144)]
    public void Every_level_is_won_by_its_known_way(double framesASecond)
    {
        using var first = new BalloonGame(1);
        var levels = first.Run.Content.Find<LevelMaps>("balloons")!.levels.Count;
        // The levels are played in parallel; AsOrdered keeps the faults in the order of the
        // levels, and OfType drops the nulls of those that were won.
        var faults = Enumerable.Range(1, levels).AsParallel().AsOrdered().Select(level => FindFault(level, framesASecond)).OfType<string>().ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>The camera comes near to small levels, but never so near that a cell would be beyond the picture or behind the signs.</summary>
    [Fact]
    public void Every_level_is_seen_whole()
    {
        const float signs = 90; // view points at the upper edge

        using var game = new BalloonGame(1);
        var maps = game.Run.Content.Find<LevelMaps>("balloons")!.levels;
        for (var level = 1; level <= maps.Count; level++)
        {
            game.Begin(level);
            var (holder, camera, map) = (GameObjectsHolder.Instance, game.Run.Stage.MainCamera!, maps[level - 1].map);
            for (var y = 0; y < map.Count; y++)
                for (var x = 0; x < map[y].Length; x++)
                {
                    // World y grows upwards but rows count downwards, so the cell in row y reaches
                    // from -y to -y - 1.
                    var (from, to) = (camera.ToView(holder.place.WorldPlace.Outward(new Vector2(x, -y))), camera.ToView(holder.place.WorldPlace.Outward(new Vector2(x + 1, -y - 1))));
                    Assert.True(map[y][x] == '.' || from.X >= 0 && from.Y >= signs && to.X <= camera.Size.X && to.Y <= camera.Size.Y, $"level {level}: {x}, {y} lies from {from} to {to}");
                }
        }
    }

    private static string? FindFault(int level, double framesASecond)
    {
        using var game = new BalloonGame(level, framesASecond);
        if (game.Run.Content.Find<TapWays>("balloons")!.ways.ElementAtOrDefault(level - 1) is not { } way)
            return $"level {level} has no way in ways/balloons.json";

        game.Rest();
        var story = $"level {level}: {game.Balloons()}";
        foreach (var cell in way)
        {
            // A win with taps left over is a fault too, for then the list holds more than is
            // needed.
            if (game.Level.IsWon)
                return $"level {level} is won before all is tapped";
            game.Tap(cell);
            game.Rest();
            story += $"\n   {cell.X},{cell.Y}: {game.Balloons()}";
        }

        // Rest may return before anybody has won or lost, so the outcome gets up to 14 more
        // seconds.
        return game.Watch() ? null : story;
    }
}
