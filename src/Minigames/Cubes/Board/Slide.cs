namespace Lumenwise.Minigames.Cubes.Board;

/// <summary>The rule of the board: all slide at once, a quarter of a cell at a time. There is nothing to see in it, so the hand can look ahead with it as well.</summary>
internal sealed class Slide
{
    public const int Quarters = 4;
    public const int Size = 6;

    private readonly Comparison<Piece> foremostFirst;
    private readonly Func<int, int, bool> isWall;
    private readonly List<Piece> spare = [];
    private Point direction;

    /// <param name="isWall">Tells it of a cell: its column, then its row. Around the board are walls, too.</param>
    public Slide(Func<int, int, bool> isWall)
    {
        this.isWall = isWall;
        foremostFirst = (one, other) => Along(other.gohere) - Along(one.gohere);
    }

    public List<Piece> Pieces { get; } = [];

    /// <summary>Told who has run into whom. The second one has grown by one.</summary>
    public Action<Piece, Piece>? Joined { get; set; }

    /// <summary>Everything sets out that can. False if nothing does.</summary>
    /// <param name="way">One cell, y down.</param>
    public bool Begin(Point way)
    {
        direction = way;
        Pieces.Sort(foremostFirst);
        foreach (var piece in Pieces)
            piece.thiscanmove = false;
        return Step();
    }

    /// <summary>All go on by a quarter of a cell. False as soon as everything stands.</summary>
    public bool Step()
    {
        var slides = false;
        foreach (var piece in Pieces)
        {
            piece.Before = piece.gohere;
            if (piece.thiscanmove)
                continue;

            if (piece.movement)
                piece.gohere += direction;
            checkformovement(piece);
            slides |= !piece.thiscanmove;
        }

        for (var i = Pieces.Count - 1; i >= 0; i--)
            if (Pieces[i].Tranforming)
            {
                spare.Add(Pieces[i]);
                Pieces.RemoveAt(i);
            }

        return slides;
    }

    /// <summary>Where all stand, in one number: whoever has the same one can go the same ways.</summary>
    public UInt128 Note()
    {
        Span<int> places = stackalloc int[Pieces.Count];
        for (var i = 0; i < places.Length; i++)
            places[i] = ((Pieces[i].gohere.Y / Quarters * Size + Pieces[i].gohere.X / Quarters) << 4) + Pieces[i].Number + 1;
        places.Sort();

        UInt128 note = 0;
        foreach (var place in places)
            note = (note << 10) + (uint)place;
        return note;
    }

    /// <summary>Puts all where they stood when this was noted.</summary>
    public void Restore(UInt128 note)
    {
        spare.AddRange(Pieces);
        Pieces.Clear();
        for (; note > 0; note >>= 10)
        {
            var place = (int)(note & 1023) - 1;
            var piece = spare.Count > 0 ? spare[^1] : new Piece();
            if (spare.Count > 0)
                spare.RemoveAt(spare.Count - 1);
            (piece.Number, piece.gohere, piece.Tranforming) = (place & 15, new Point((place >> 4) % Size * Quarters, (place >> 4) / Size * Quarters), false);
            Pieces.Add(piece);
        }
    }

    private int Along(Point at) => at.X * direction.X + at.Y * direction.Y;

    private void checkformovement(Piece piece)
    {
        piece.movement = false;
        var live = FindAhead(piece);
        if (live is null)
            piece.movement = !(piece.thiscanmove = IsAtWall(piece.gohere));
        else if (piece.Number > 0 && live.Number == piece.Number)
        {
            live.Number++;
            piece.thiscanmove = piece.Tranforming = true;
            Joined?.Invoke(piece, live);
        }
        else if (piece.Number == 0 || live.thiscanmove) // only a cube waits for whoever is still on his way
            piece.thiscanmove = true;
    }

    private Piece? FindAhead(Piece piece)
    {
        foreach (var other in Pieces)
            if (!other.Tranforming && Along(other.gohere) - Along(piece.gohere) is > 0 and <= Quarters && (direction.X == 0 ? other.gohere.X == piece.gohere.X : other.gohere.Y == piece.gohere.Y))
                return other;

        return null;
    }

    private bool IsAtWall(Point at)
    {
        if (at.X % Quarters != 0 || at.Y % Quarters != 0)
            return false;

        var (x, y) = (at.X / Quarters + direction.X, at.Y / Quarters + direction.Y);
        return x < 0 || y < 0 || x >= Size || y >= Size || isWall(x, y);
    }
}
