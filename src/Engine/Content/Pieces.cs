namespace Lumenwise.Engine.Content;

/// <summary>The pictures of an art file on their way to become objects.</summary>
internal sealed class Pieces(Run run, ArtFile file)
{
    // Whoever walks through a scene has an order in between.
    private const int NearOrder = 1000;

    private readonly Dictionary<string, GameObject> made = [];
    private readonly HashSet<string> taken = [];

    /// <summary>None if there is no such piece, or if an object has it already.</summary>
    public ArtFile.Piece? Take(string name) => file.Find(name) is { } piece && taken.Add(name) ? piece : null;

    /// <summary>Where it stands within the drawing.</summary>
    public Vector3 PlaceOf(ArtFile.Piece piece)
    {
        var distance = (piece.Art.Pivot - file.Foot) / Art.PixelsPerUnit;
        return new Vector3(distance.X, -distance.Y, 0);
    }

    /// <summary>Makes an object look like a piece and puts it in its place.</summary>
    public void Dress(GameObject thing, ArtFile.Piece piece, Vector3 parentPosition)
    {
        made.Add(piece.Name, thing);
        thing.Position = PlaceOf(piece) - parentPosition;
        thing.Shown = !piece.IsHidden;
        thing.Add(new Picture { art = piece.Art, order = OrderOf(piece) });
        if (piece.Speed != 1)
            thing.Add(new Parallax { speed = piece.Speed });
    }

    /// <summary>Objects for all that nobody took. Those that move with others hang on them.</summary>
    public List<GameObject> MakeRest()
    {
        List<GameObject> rest = [];
        foreach (var piece in file.Pieces)
        {
            if (Take(piece.Name) is null)
                continue;

            var thing = new GameObject(piece.Name, run);
            Dress(thing, piece, Vector3.Zero);
            rest.Add(thing);
        }

        foreach (var piece in file.Pieces)
        {
            if (piece.Parent is null || !made.TryGetValue(piece.Parent, out var parent) || made[piece.Name] is not { Parent: null } limb)
                continue;

            limb.Position = PlaceOf(piece) - PlaceOf(file.Find(piece.Parent)!);
            parent.Adopt([limb]);
        }

        return [.. rest.Where(thing => thing.Parent is null)];
    }

    private int OrderOf(ArtFile.Piece piece)
    {
        var number = file.Pieces.TakeWhile(other => other != piece).Count();
        return piece.Speed > 1 ? NearOrder + number : number;
    }
}
