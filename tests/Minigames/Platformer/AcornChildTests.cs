using Lumenwise.Game.MinigameKit;
using Lumenwise.Platformer.Runner;
using Lumenwise.Platformer.Things;

namespace Lumenwise.Tests.Minigames;

/// <summary>A child of five plays. It sees what comes, but taps too early or too late, and once more when it sees that it will fall.</summary>
public sealed class AcornChildTests
{
    private const int Tries = 16;
    private const int Fair = Tries / 2;
    private const int Kind = Tries * 3 / 4; // in the first chapter

    private static readonly string[] levels = [.. from chapter in Enumerable.Range(0, 3) from level in Enumerable.Range(0, 8) select $"level_{chapter}_{level}"];

    [Fact]
    public void A_clumsy_child_often_reaches_the_flag()
    {
        var lost = levels.AsParallel().AsOrdered().WithDegreeOfParallelism(4).Select(Lost).ToList();

        var hard = levels.Zip(lost).Where(level => Tries - level.Second.Count < (level.First.StartsWith("level_0") ? Kind : Fair));
        Assert.True(!hard.Any(), $"Too hard:\n{string.Join('\n', hard.Select(level => $"{level.First}: of {Tries} tries {level.Second.Count} ended in column {string.Join(' ', level.Second)}"))}");
    }

    /// <summary>Where the tries ended that never came to the flag.</summary>
    private static List<int> Lost(string level)
    {
        using var game = new AcornGame(level, 25);
        var lost = new List<int>();
        for (var seed = 0; seed < Tries; seed++)
        {
            if (seed > 0)
                game.Open(level);
            var child = new ClumsyChild(game, level, new Random(seed));
            if (!child.Wins())
                lost.Add(child.Column);
        }

        lost.Sort();
        return lost;
    }

    private sealed class ClumsyChild
    {
        private const double Slip = 0.25; // seconds, by which it is early or late
        private const double Surprise = 0.4; // seconds, after a wall has turned the runner round
        private const double Patience = 150;
        private const float Speed = 4;
        private const float Gravity = 13.7f;
        private const float Half = 0.34f; // of the runner's width
        private const int Reach = 3; // cells that two jumps lead up
        private const int Sight = 9;
        private const float NearlyUp = 3; // units a second

        private readonly AcornGame game;
        private readonly Random random;
        private readonly char[][] map;
        private readonly List<(GameObject Thing, int X, int Y)> passing; // planks, and who can be stomped
        private readonly int flag;
        private double due = double.PositiveInfinity;
        private double surprised;
        private TQDirection seen = TQDirection.Right;

        public ClumsyChild(AcornGame game, string level, Random random)
        {
            (this.game, this.random) = (game, random);
            map = [.. game.Run.Content.Find<LevelMaps>("platformer")!.levels.Find(map => map.name == level)!.map.Select(row => row.ToCharArray())];
            flag = Array.FindIndex(map, row => row.Contains('F'));
            passing = [.. game.Run.Root.FindAll<TQWeakBlock>().Select(Place), .. game.Run.Root.FindAll<TQDestroyOnCollide>().Select(Place), .. game.Run.Root.FindAll<TQSlime>().Select(Place)];
            foreach (var row in map) // a burr's ditch is as bad as thorns
                for (var x = Array.IndexOf(row, 'g'); x >= 0; x = Array.IndexOf(row, 'g'))
                    FillDitch(row, x);

            static (GameObject, int, int) Place(Component thing) => (thing.Object, (int)thing.Object.Position.X, (int)-thing.Object.Position.Y);
        }

        public int Column { get; private set; }

        public bool Wins()
        {
            for (var end = game.Run.Clock.RealTime + Patience; game.Run.Clock.RealTime < end; game.Run.Frame(0.04))
            {
                if (game.IsOpen("GameCompleted"))
                    return true;
                if (game.IsOpen("GameOver"))
                    return false;
                if (game.Player is not { } player)
                    continue;

                Column = (int)player.Object.Position.X;
                var time = game.Run.Clock.GameTime;
                if (game.Rules.pause || !player.Started)
                {
                    if (game.Run.Input.Touches.Count == 0)
                        game.Tap();
                }
                else if (player.Direction != seen) // all is different now
                    (seen, due, surprised) = (player.Direction, double.PositiveInfinity, time + Surprise);
                else if (time >= due)
                {
                    game.Tap();
                    due = double.PositiveInfinity;
                }
                else if (double.IsPositiveInfinity(due))
                    due = time + Look(player);
            }

            return false;
        }

        /// <summary>So many seconds until it wants to tap.</summary>
        private double Look(TQPlayer player)
        {
            var (at, velocity, way) = (player.Object.Position, player.Object.Get<Body>()!.Velocity, (int)player.Direction);
            var (x, feet) = (at.X, -at.Y + 0.5f);
            var row = (int)(feet - 0.5f);
            if (velocity.X == 0 && velocity.Y < -1) // it glides down a wall
                return IsChimney((int)x, row, way) || !IsSafeBelow((int)x, row) ? random.NextDouble() * 2 * Slip : double.PositiveInfinity;
            if (velocity.Y is < NearlyUp and not 0 && !IsGround((int)x, row + 1))
                return LandsWell(x, feet, velocity) ? double.PositiveInfinity : random.NextDouble() * Slip;
            if (MathF.Abs(velocity.Y) > 0.1f || velocity.X == 0 || feet - row < 0.9f || game.Run.Clock.GameTime < surprised)
                return double.PositiveInfinity;

            var far = FreeWay(x, row, way);
            return far > 2 * Slip * Speed ? double.PositiveInfinity : Math.Max(0, (far / Speed) - Slip + ((random.NextDouble() * 2 - 1) * Slip));
        }

        /// <summary>So far it can run before it has to jump. Less than nothing: it is late.</summary>
        private float FreeWay(float x, int row, int way)
        {
            for (var (column, steps) = ((int)x, 0); steps < Sight; column += way, steps++)
            {
                var far = MathF.Max(0, way > 0 ? column - x : x - column - 1);
                if (IsGround(column, row) && HeightOf(column, row) is var height)
                {
                    if (height > Reach)
                        return IsChimney(column - way, row, -way) ? far - 0.5f : float.PositiveInfinity;
                    return IsBack(x, row, way) ? float.PositiveInfinity : far - 0.4f - 0.9f * height; // a high step wants both jumps
                }

                if (IsBad(column, row) || this[column, row] is 'b' or 's')
                    return far - 0.8f;
                if (IsGround(column, row + 1))
                    continue;
                if (!IsSafeBelow(column, row))
                    return far;
                if (!IsGround(column, row + 2))
                    return float.PositiveInfinity; // what comes below it sees when it is there
                row++;
            }

            return float.PositiveInfinity;
        }

        /// <summary>Without a further jump it comes down where it can run on.</summary>
        private bool LandsWell(float x, float feet, Vector2 velocity)
        {
            const float step = 0.02f;
            var from = (int)feet;
            for (var (along, down) = (velocity.X, -velocity.Y); feet < map.Length; down += Gravity * step)
            {
                (x, feet) = (x + along * step, feet + down * step);
                var (front, row) = ((int)(x + MathF.Sign(along) * Half), (int)(feet - 0.3f));
                if (along != 0 && IsGround(front, row))
                {
                    if (HeightOf(front, row) <= Reach)
                        return false;
                    (x, along) = (x - along * step, 0);
                }

                if (IsBad((int)x, (int)feet))
                    return false;
                if (this[(int)x, (int)feet] is 'b' or 's' || IsGround((int)(x - Half), (int)feet) || IsGround((int)(x + Half), (int)feet))
                    return !IsAway(from, (int)feet);
            }

            return false;
        }

        /// <summary>Not far across there is a wall or a ledge, too high to jump on from below: it could leap over there.</summary>
        private bool IsChimney(int x, int row, int way)
        {
            var below = row;
            while (below < map.Length && !IsGround(x, below))
                below++;
            return Enumerable.Range(1, 4).Any(far => x + far * way is var across && across > 0 && across < map[0].Length - 1
                && Enumerable.Range(row - 2, Math.Max(0, below - row)).Any(y => IsGround(across, y)));
        }

        private int HeightOf(int x, int row)
        {
            var height = 0;
            while (IsGround(x, row - height) && height < map.Length)
                height++;
            return height;
        }

        private bool IsSafeBelow(int x, int row)
        {
            var from = row;
            while (row < map.Length && !IsGround(x, row) && !IsBad(x, row))
                row++;
            return row < map.Length && IsGround(x, row) && !IsAway(from, row);
        }

        /// <summary>The flag is on this floor, and behind him: a wall may turn it.</summary>
        private bool IsBack(float x, int row, int way) => Math.Abs(row - flag) <= Reach + 1 && (Array.IndexOf(map[flag], 'F') - x) * way < 0;

        /// <summary>A floor further down, and the flag is above it.</summary>
        private bool IsAway(int from, int to) => to - from > Reach + 1 && to > flag + 1;

        private bool IsGround(int x, int y) => this[x, y] is '#' or 'w';
        private bool IsBad(int x, int y) => this[x, y] == '^';

        private char this[int x, int y] =>
            x < 0 || x >= map[0].Length ? '#' : y < 0 || y >= map.Length ? '.' :
            map[y][x] is 'w' or 'b' or 's' && !passing.Exists(one => one.X == x && one.Y == y && one.Thing.Exists()) ? '.' : map[y][x];

        private static void FillDitch(char[] row, int x)
        {
            var from = Array.LastIndexOf(row, '#', x) + 1;
            row.AsSpan(from, Array.IndexOf(row, '#', x) - from).Fill('^');
        }
    }
}
