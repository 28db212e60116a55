using Cell = Microsoft.Xna.Framework.Point;

namespace Lumenwise.Tests.Minigames;

/// <summary>The rows of a stage, and where swipes lead in it. It knows nothing of time: bats, bullets and stone heads are for whoever plays.</summary>
internal sealed class MazeMap
{
    private const string Floor = ".@t┐┌┘└^v<>1234567abcdefg";
    private const string Solid = "#*►◄▲▼R";

    private static readonly Dictionary<char, Cell> ways = new() { ['R'] = new(1, 0), ['U'] = new(0, -1), ['L'] = new(-1, 0), ['D'] = new(0, 1) };

    // Which sides of a corner are closed, and where a slide goes on that comes in so.
    private static readonly Dictionary<char, string> closed = new() { ['┐'] = "UR", ['┌'] = "UL", ['┘'] = "DR", ['└'] = "DL" };
    private static readonly Dictionary<string, char> turns = new()
    {
        ["┐U"] = 'L', ["┐R"] = 'D', ["┌U"] = 'R', ["┌L"] = 'D', ["┘D"] = 'L', ["┘R"] = 'U', ["└D"] = 'R', ["└L"] = 'U',
    };

    private readonly List<HashSet<Cell>> batLanes = [];
    private readonly Dictionary<Cell, int> numbers = [];
    private readonly List<string> rows;
    private readonly HashSet<Cell> unsafeCells = [];

    public MazeMap(List<string> rows)
    {
        this.rows = rows;
        foreach (var cell in Cells.Where(cell => Floor.Contains(this[cell])))
            numbers.Add(cell, numbers.Count);
        Start = Cells.Single(cell => this[cell] == '@');
        foreach (var cell in Cells)
            if (this[cell] == '*')
                unsafeCells.UnionWith(ways.Values.Select(way => cell + way).Where(beside => this[beside] is '.' or '@'));
            else if ("►▲◄▼".IndexOf(this[cell]) is >= 0 and var aim)
                for (var lane = cell + ways["RULD"[aim]]; !Solid.Contains(this[lane]); lane += ways["RULD"[aim]])
                    unsafeCells.Add(lane);
            else if ("<>^v".Contains(this[cell]))
                batLanes.Add([.. LaneFrom(cell, this[cell] is '<' or '>' ? 'R' : 'U'), .. LaneFrom(cell, this[cell] is '<' or '>' ? 'L' : 'D')]);
    }

    public Cell Start { get; }

    /// <summary>How much there is to paint.</summary>
    public UInt128 All => (UInt128.One << numbers.Count) - 1;

    private IEnumerable<Cell> Cells => from y in Enumerable.Range(0, rows.Count) from x in Enumerable.Range(0, rows[y].Length) select new Cell(x, y);

    private char this[Cell cell] => cell.Y >= 0 && cell.Y < rows.Count && cell.X >= 0 && cell.X < rows[cell.Y].Length ? rows[cell.Y][cell.X] : '#';

    /// <summary>The fewest swipes that paint everything, or none. None of them ends where it is dangerous to stand.</summary>
    public List<Move>? Solve()
    {
        var first = new State(Start, Bit(Start), "");
        Dictionary<State, (State From, Move Move)> came = new() { [first] = default };
        Queue<State> open = new([first]);
        while (open.TryDequeue(out var state))
            foreach (var (move, after) in MovesFrom(state))
            {
                if (after.Painted != All && unsafeCells.Contains(after.At) || !came.TryAdd(after, (state, move)))
                    continue;
                if (after.Painted != All)
                {
                    open.Enqueue(after);
                    continue;
                }

                List<Move> found = [];
                for (var step = after; step != first; step = came[step].From)
                    found.Insert(0, came[step].Move);
                return found;
            }

        return null;
    }

    /// <summary>Cells that can be left bare for ever, each with a place to stand from which no slides lead there any more. A fair stage has none.</summary>
    public IEnumerable<(Cell Bare, Cell At)> FindTraps()
    {
        Dictionary<(Cell, string), List<State>> slides = [];
        var first = new State(Start, Bit(Start), "");
        var ends = Reached(first, 0).ToDictionary(place => (place.At, place.Shut), place => Reached(place, 0).SelectMany(SlidesFrom).Aggregate(Bit(place.At), (all, slide) => all | slide.Painted));
        foreach (var bare in numbers.Keys)
            if (Reached(first, Bit(bare)).Find(place => (ends[(place.At, place.Shut)] & Bit(bare)) == 0) is { } trap)
                yield return (bare, trap.At);

        // Wherever he can come without painting these cells.
        List<State> Reached(State from, UInt128 bare)
        {
            List<State> found = [from];
            HashSet<(Cell, string)> known = [(from.At, from.Shut)];
            for (var i = 0; i < found.Count; i++)
                found.AddRange(SlidesFrom(found[i]).Where(slide => (slide.Painted & bare) == 0 && known.Add((slide.At, slide.Shut))));
            return found;
        }

        List<State> SlidesFrom(State place)
        {
            if (!slides.TryGetValue((place.At, place.Shut), out var known))
                slides[(place.At, place.Shut)] = known = [.. from shut in new[] { "", place.Shut }.Distinct() from way in ways.Keys select Slide(place.At, way, shut) into slide where slide is not null select slide];
            return known;
        }
    }

    // Timer walls that the last slide has left are shut for a while: he can swipe at once, or wait.
    private IEnumerable<(Move, State)> MovesFrom(State state)
    {
        foreach (var shut in new[] { "", state.Shut }.Distinct())
            foreach (var way in ways.Keys)
                if (Slide(state.At, way, shut) is { } slide && (slide.At != state.At || (slide.Painted & ~Bit(state.At)) != 0))
                    yield return (new Move(way, slide.At, IsQuick: shut != "", IsHasty: batLanes.Exists(lane => lane.Contains(state.At)), ShutsWalls: slide.Shut != ""), slide with { Painted = state.Painted | slide.Painted });
    }

    /// <summary>None if it kills. Along the whole lane of a bat nobody gets past it.</summary>
    private State? Slide(Cell at, char way, string shut)
    {
        List<char> queue = [];
        HashSet<string> left = [];
        HashSet<Cell> crossed = [at];
        var painted = Bit(at);
        var last = way;
        Cell? target = "1234567abcdefg".Contains(this[at]) ? at : null;
        for (var step = 0; step < 400; step++)
        {
            if (at != target)
                target = null;
            painted |= Bit(at);
            var jumps = target is null && "1234567abcdefg".Contains(this[at]);
            if (jumps)
            {
                target = at = Cells.Single(cell => cell != at && this[cell] == this[at]);
                queue.Insert(0, last);
            }

            if (IsWall(at, way, shut, left))
            {
                if (queue.Count == 0)
                    return batLanes.Exists(lane => lane.Count(crossed.Contains) > lane.Count - 2) ? null : new State(at, painted | Bit(at), string.Concat(left.Order()));

                way = last = queue[0];
                queue.RemoveAt(0);
            }
            else if (!jumps)
            {
                if (this[at] == 't')
                    left.Add(Name(at));
                at += ways[way];
                crossed.Add(at);
                if (this[at] == 'x')
                    return null;
                if (turns.TryGetValue($"{this[at]}{way}", out var turn))
                    queue.Insert(0, turn);
            }
        }

        return null; // round and round
    }

    private IEnumerable<Cell> LaneFrom(Cell cell, char way)
    {
        for (; !IsWall(cell, way, "", []); cell += ways[way])
            yield return cell;
        yield return cell;
    }

    private bool IsWall(Cell at, char way, string shut, HashSet<string> left)
    {
        var next = at + ways[way];
        var back = "LDRU"["RULD".IndexOf(way)];
        return Solid.Contains(this[next]) || shut.Contains(Name(next)) || left.Contains(Name(next))
            || closed.GetValueOrDefault(this[at], "").Contains(way) || closed.GetValueOrDefault(this[next], "").Contains(back);
    }

    private UInt128 Bit(Cell cell) => numbers.TryGetValue(cell, out var number) ? UInt128.One << number : 0;

    private static string Name(Cell cell) => $"({cell.X},{cell.Y})";

    /// <param name="End">Where he stands then.</param>
    /// <param name="IsQuick">Made while timer walls of the slide before are still shut.</param>
    /// <param name="IsHasty">A bat will come where he stands before it.</param>
    /// <param name="ShutsWalls">It leaves timer walls behind.</param>
    internal sealed record Move(char Way, Cell End, bool IsQuick, bool IsHasty, bool ShutsWalls);

    private sealed record State(Cell At, UInt128 Painted, string Shut);
}
