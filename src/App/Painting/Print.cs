using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>A look on textures: in one piece, or in several side by side if it is wide or high.</summary>
/// <param name="Density">Texels in one pixel of the art file.</param>
/// <param name="Columns">Where its pieces part, from 0 to 1.</param>
/// <param name="Tiles">Row by row.</param>
internal sealed record Print(float Density, float[] Columns, float[] Rows, Tile[] Tiles)
{
    private static readonly float[] undivided = [0, 1];

    public Print(Tile whole, float density = 1) : this(density, undivided, undivided, [whole]) { }
}

/// <param name="From">Its upper left corner on the texture, where 0, 0 to 1, 1 is all.</param>
/// <param name="IsOnPage">The texture has a white corner, as all pages do.</param>
internal readonly record struct Tile(Texture2D Texture, Vector2 From, Vector2 Size, bool IsOnPage);
