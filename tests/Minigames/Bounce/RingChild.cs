/*
 * Plays a ring level as an unsteady player would, so that a test can see whether it can be won and
 * where lives are lost. The constructor reads ground, thorns, rings and gate once. Wins then waits
 * until the ball rests, lets Choose search the cheapest way, and has Do carry out just its first
 * move, with random slips. Choose gets its moves from MovesFrom, which plays them through in Try,
 * a small model of the ball's motion. Since a slip may lead elsewhere, each choice starts from
 * where the ball really is.
 */
using Lumenwise.Minigames.Bounce.Maps;
using Lumenwise.Minigames.Bounce.Rings;
using Lumenwise.Minigames.Bounce.Rings.Items;

namespace Lumenwise.Tests.Minigames;

/// <summary>
/// A child of five steers the small ball. It sees where it could go, and takes the way that looks safe, but it presses and lets go too early or too late.
/// </summary>
internal sealed class RingChild
{
    private const double Slip = 0.25; // seconds, by which it is early or late
    private const double Patience = 180;
    private const float Speed = 3;
    private const float Radius = 0.375f;
    private const float Middle = 0.5f;

    private readonly RingGame game;
    private readonly Random random;
    private readonly int width, height;
    private readonly bool[] ground;
    private readonly List<Box> thorns;
    private readonly List<(ItemMapRing Ring, Vector2 At)> rings;
    private readonly Vector2 gate;
    /// <summary>
    /// Moves found for a cell stay valid while the gate keeps its state; a closed gate is solid in
    /// Try, so Choose empties this when it opens.
    /// </summary>
    private readonly Dictionary<(int, int), List<Move>> known = [];
    private bool wasOpen;

    public RingChild(RingGame game, Random random)
    {
        (this.game, this.random) = (game, random);
        var map = game.Run.Newest<tmxMapReader>()!;
        (width, height) = ((int)(map.maxX - map.minX), (int)(map.maxY - map.minY));
        // Row after row from the top, so the tile of column x in row y is at y * width + x.
        ground = [.. map.Layers["ground"].tiles.Select(tile => tile != 0)];
        thorns = [.. game.Run.Root.FindAll<ItemMapThorn>().Select(thorn => thorn.Object.Get<BoxCollider>()).OfType<BoxCollider>().Select(thorn => thorn.Bounds)];
        rings = [.. game.Run.Root.FindAll<ItemMapRing>().Select(ring => (ring, Place(ring)))];
        gate = Place(game.Run.Newest<ItemMapGate>()!);

        static Vector2 Place(Component thing) => thing.Object.Get<BoxCollider>()!.Bounds.Middle;
    }

    /// <summary>Where it has lost lives.</summary>
    public List<int> Lost { get; } = [];

    private bool IsOpen => game.Rules.RingNumber <= 0;

    /// <summary>False if it has lost its last life, or doesn't want to go on.</summary>
    public bool Wins()
    {
        var (end, lives) = (game.Run.Clock.GameTime + Patience, game.Rules.LifeNum);
        while (game.Run.Clock.GameTime < end && game.Rules.LifeNum > 0 && !game.HasWon)
        {
            if (game.Rules.LifeNum < lives)
                Lost.Add((int)game.X);
            lives = game.Rules.LifeNum;
            if (IsBusy)
                game.Wait(0.1);
            else
            {
                game.Wait(0.1 + 0.4 * random.NextDouble()); // it looks
                // Asked again, because the ball may have been lost or moved while the child was
                // looking.
                if (!IsBusy)
                    Do(Choose());
            }
        }

        LetGo();
        return game.HasWon && game.Rules.LifeNum > 0;
    }

    private bool IsBusy => game.Ball.playerStatus != PlayerStatus.LIVE || !game.Ball.IsGrounded || !game.IsAtRest;

    private void Do(Move move)
    {
        // Jump first, then the pause, then steering: Try plays it in the same order, so a change
        // here needs one there.
        if (move.Jumps)
        {
            game.Jump();
            game.Wait(move.Pause + Slip * random.NextDouble());
        }

        // The target is missed by up to 0.25 s * 3 = 0.75 units to either side.
        var (to, last, movedAt) = (move.To + (random.NextDouble() * 2 - 1) * Slip * Speed, game.X, game.Run.Clock.GameTime);
        game.Steer(move.Way);
        var letsGo = movedAt + Slip;
        game.Until(() =>
        {
            if (game.Run.Clock.GameTime > letsGo)
                game.Jump(false);
            if (MathF.Abs(game.X - last) > 0.02f)
                (last, movedAt) = (game.X, game.Run.Clock.GameTime);
            // Ends when the ball is lost, has reached or passed the target, or has been stuck on
            // the ground for 0.6 seconds, as before a wall.
            return game.Ball.playerStatus != PlayerStatus.LIVE || (to - game.X) * move.Way <= 0 || game.Run.Clock.GameTime > movedAt + 0.6 && game.Ball.IsGrounded;
        }, 30);
        LetGo();
    }

    private void LetGo()
    {
        game.Steer(0);
        game.Jump(false);
    }

    /// <summary>The first move of the way that looks best to the next ring, or into the open gate.</summary>
    private Move Choose()
    {
        if (IsOpen != wasOpen)
            known.Clear();
        wasOpen = IsOpen;

        var start = ((int)game.X, (int)-game.Y);
        // A search by least cost. A ring is passed during a move and not at its end, so such a
        // move gets an entry of its own, marked as there. It wins only when it comes out of the
        // queue as the cheapest.
        var (costs, queue) = (new Dictionary<(int, int), float> { [start] = 0 }, new PriorityQueue<((int, int) At, Move? First, bool IsThere), float>([((start, null, false), 0)]));
        while (queue.TryDequeue(out var next, out var cost))
        {
            if (next.IsThere)
                return next.First!;
            // A cheaper way to this cell was found after this entry was queued.
            if (cost > costs[next.At])
                continue;
            foreach (var move in MovesFrom(next.At))
            {
                var (sum, isThere) = (cost + move.Cost, move.Passes.Exists(IsWanted));
                // A move that passes something wanted is queued even if its end cell is already
                // reached more cheaply, for that cheaper way passes nothing.
                if (!isThere && sum >= costs.GetValueOrDefault(move.End, float.PositiveInfinity))
                    continue;
                if (!isThere)
                    costs[move.End] = sum;
                queue.Enqueue((move.End, next.First ?? move, isThere), sum);
            }
        }

        throw new InvalidOperationException($"No way leads on from {start}.");
    }

    /// <summary>
    /// A ring is worth a visit while one of its pictures is still white, and the gate (-1) once it
    /// is open.
    /// </summary>
    private bool IsWanted(int ring) => ring < 0 ? IsOpen : rings[ring].Ring.AllSpriteRender.Exists(picture => picture.colour == Color.White);

    private List<Move> MovesFrom((int X, int Y) cell)
    {
        if (known.TryGetValue(cell, out var moves))
            return moves;

        moves = known[cell] = [];
        for (var far = 1; far <= 12; far++)
            foreach (var way in (int[])[-1, 1])
                foreach (var pause in (double[])[-1, 0, 0.5]) // -1: it rolls
                    if ((pause < 0 || far <= 6) && cell.X + far * way > 0 && cell.X + far * way < width)
                    {
                        var to = cell.X + Middle + far * way;
                        var (end, passes) = Try(cell.X + Middle, cell.Y, way, pause, to);
                        if (end is not { } there)
                            continue;

                        // A little aside it should be as good.
                        var risk = (from start in (float[])[-0.4f, 0.4f] from slip in (float[])[-0.5f, 0.5f] select Try(cell.X + Middle + start, cell.Y, way, pause, to + slip).End)
                            .Sum(other => other is null ? 10 : other.Value.Y != there.Y ? 1 : 0);
                        // Each of the four slips adds 10 if it finds no rest and 1 if it ends in
                        // another row. One of each makes 1 + 10 + 1 = 12, so up to eleven sure
                        // moves are preferred to it.
                        moves.Add(new Move(pause >= 0, way, Math.Max(0, pause), to, there, passes, 1 + risk));
                    }

        return moves;
    }

    /// <summary>Where it comes to rest, and what it passes before: rings, or -1 for the gate. Nowhere, if thorns are in its way.</summary>
    private ((int X, int Y)? End, List<int> Passes) Try(float x, int row, int way, double pause, float to)
    {
        const float step = 0.02f;
        const float gravity = 15;
        const float push = 8;
        const float leap = 12.5f;

        var passes = new List<int>();
        // The middle of a ball that lies on the floor of its cell: in row 2 that is -3 + 0.375 =
        // -2.625.
        var (y, rise, speed) = (-row - 1 + Radius, pause >= 0 ? leap : 0, 0f);
        for (var time = 0f; time < 8; time += step)
        {
            var steers = time >= pause && (to - x) * way > 0;
            // Full speed is reached after 3 / 8 = 0.375 seconds; without steering the ball stops
            // at once.
            speed = steers ? MathF.Min(Speed, speed + push * step) : 0;
            var next = x + speed * way * step;
            // Felt at two heights beside the ball; a wall holds it where it was.
            if (IsGround(next + way * Radius, y + 0.15f) || IsGround(next + way * Radius, y - 0.25f))
                (next, speed) = (x, 0);
            var before = new Vector2(x, y);
            x = next;

            rise -= gravity * step;
            // Two feet, 0.25 to either side, so the ball can still stand on an edge. It lands only
            // while not rising.
            var isOnGround = rise <= 0 && (IsGround(x - 0.25f, y + rise * step - Radius) || IsGround(x + 0.25f, y + rise * step - Radius));
            if (isOnGround)
                (y, rise) = (MathF.Floor(y + 0.1f) + Radius, 0);
            else if (rise > 0 && IsGround(x, y + Radius + rise * step))
                rise = 0;
            else
                y += rise * step;
            // A turned ring is passed upwards or downwards, so x and y are swapped for the same
            // test.
            for (var ring = -1; ring < rings.Count; ring++)
                if (ring < 0 ? Crosses(before, new Vector2(x, y), gate) : rings[ring].Ring.Object.Turn == 0
                    ? Crosses(before, new Vector2(x, y), rings[ring].At) : Crosses(new Vector2(before.Y, before.X), new Vector2(y, x), new Vector2(rings[ring].At.Y, rings[ring].At.X)))
                    passes.Add(ring);
            if (thorns.Exists(thorn => Vector2.Distance(Vector2.Clamp(new Vector2(x, y), thorn.Min, thorn.Max), new Vector2(x, y)) < Radius))
                return (null, passes);
            // A rest counts only after the pause, and when the target is reached or a wall has
            // stopped the ball.
            if (isOnGround && time > pause && (!steers || speed == 0))
                return (((int)x, (int)-y), passes);
        }

        return (null, passes);
    }

    /// <summary>From left to right, or back, near its middle.</summary>
    private static bool Crosses(Vector2 from, Vector2 to, Vector2 middle) => from.X != to.X && (from.X - middle.X) * (to.X - middle.X) <= 0 && MathF.Abs(to.Y - middle.Y) < 0.8f;

    /// <summary>
    /// A closed gate is a solid block, one unit wide and two high. Above the map there is no
    /// ground.
    /// </summary>
    private bool IsGround(float x, float y) => y < 0 && ground[CellOf(x, y)] || !IsOpen && MathF.Abs(x - gate.X) < 0.5f && MathF.Abs(y - gate.Y) < 1;

    /// <summary>
    /// Places outside the map take the nearest cell at its edge, so the index stays within the
    /// list.
    /// </summary>
    private int CellOf(float x, float y) => Math.Clamp((int)-y, 0, height - 1) * width + Math.Clamp((int)x, 0, width - 1);

    /// <summary>Steers to this place, perhaps after a jump.</summary>
    private sealed record Move(bool Jumps, int Way, double Pause, float To, (int X, int Y) End, List<int> Passes, float Cost);
}
