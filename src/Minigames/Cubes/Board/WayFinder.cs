namespace Lumenwise.Minigames.Cubes.Board;

/// <summary>Looks for the shortest way to a single cube, a little in each frame: a board can have thirty thousand positions.</summary>
internal sealed class WayFinder
{
    private static readonly Point[] ways = [new(1, 0), new(0, -1), new(-1, 0), new(0, 1)];

    private readonly Queue<(UInt128 Note, Point First)> open = [];
    private readonly HashSet<UInt128> seen = [];
    private readonly Slide slide;

    public WayFinder(Slide now, Func<int, int, bool> isWall)
    {
        slide = new Slide(isWall);
        var note = now.Note();
        seen.Add(note);
        open.Enqueue((note, Point.Zero));
    }

    /// <summary>The first swipe of that way; none if there is no way any more, or none was found yet.</summary>
    public Point? Swipe { get; private set; }

    /// <summary>There is nothing more to find out.</summary>
    public bool IsDone => Swipe is not null || open.Count == 0;

    /// <summary>Looks at so many positions more.</summary>
    public void Think(int positions)
    {
        for (; positions > 0 && !IsDone; positions--)
        {
            var (note, first) = open.Dequeue();
            foreach (var way in ways)
            {
                slide.Restore(note);
                slide.Begin(way);
                while (slide.Step()) { }

                var after = slide.Note();
                if (!seen.Add(after))
                    continue;

                var swipe = first == Point.Zero ? way : first;
                if (slide.Pieces.Count(static piece => piece.Number > 0) == 1)
                {
                    Swipe = swipe;
                    return;
                }

                open.Enqueue((after, swipe));
            }
        }
    }
}
