namespace Lumenwise.Engine.Drawing;

/// <summary>How the player looks. Where a picture shows him, his own pieces are drawn in place of the usual ones.</summary>
/// <param name="Figure">The file with all his pieces.</param>
/// <param name="Pieces">By the piece that is drawn as a rule: the one in its place, and its colour. All others are as the file has them.</param>
public sealed record Costume(ArtFile Figure, IReadOnlyDictionary<string, (string Piece, Color Colour)> Pieces)
{
    public (string Piece, Color Colour) Find(string usual) => Pieces.GetValueOrDefault(usual, (usual, Color.White));
}
