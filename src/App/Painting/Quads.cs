using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>Collects quads and draws them with as few calls as their textures and clips allow.</summary>
internal sealed class Quads : IDisposable
{
    // As many as 16-bit numbers can tell apart.
    private const int MostInCall = 16384;

    private readonly List<Batch> batches = [];
    private readonly GraphicsDevice device;
    private readonly SpriteEffect effect;
    private readonly IndexBuffer indices;
    private VertexPositionColorTexture[] corners = new VertexPositionColorTexture[MostInCall];
    private int count;
    private DynamicVertexBuffer vertices;
    private Rectangle frame;
    private float scale;
    private Texture2D white = null!;

    public Quads(GraphicsDevice device)
    {
        this.device = device;
        effect = new SpriteEffect(device);
        indices = new IndexBuffer(device, IndexElementSize.SixteenBits, MostInCall * 6, BufferUsage.WriteOnly);
        indices.SetData(Enumerable.Range(0, MostInCall).SelectMany(static quad => new[] { 0, 1, 2, 2, 1, 3 }.Select(corner => (ushort)(quad * 4 + corner))).ToArray());
        vertices = MakeBuffer();
    }

    /// <summary>What comes from now on is laid out in view points, and shown in this frame of the target.</summary>
    /// <param name="page">Any of them, for what has a plain colour.</param>
    public void Begin(Rectangle frame, float scale, Texture2D page)
    {
        (this.frame, this.scale, white) = (frame, scale, page);
        batches.Clear();
        count = 0;
    }

    public void Fill(Vector2 size, Color colour) => Add(new Stroke(null, 0, 4, null, Ink.Paint), null,
    [
        new Corner(Vector2.Zero, default, colour), new Corner(new Vector2(size.X, 0), default, colour),
        new Corner(new Vector2(0, size.Y), default, colour), new Corner(size, default, colour),
    ]);

    /// <summary>A look without a print draws nothing.</summary>
    public void Add(in Stroke stroke, Print? print, ReadOnlySpan<Corner> quads)
    {
        if (stroke.Look is not null && print is null)
            return;

        var clip = ToPixels(stroke.Clip);
        for (var i = 0; i < quads.Length; i += 4)
        {
            var quad = quads.Slice(i, 4);
            if (print is null)
                AddPlain(quad, clip, stroke.Ink);
            else if (print.Tiles.Length == 1 && IsWithin(quad[0].On) && IsWithin(quad[3].On))
                AddTile(print.Tiles[0], quad, clip, stroke.Ink);
            else
                AddParts(print, quad, clip, stroke.Ink);
        }
    }

    /// <summary>Draws all that came since the beginning.</summary>
    public void Draw()
    {
        if (count == 0)
            return;
        if (vertices.VertexCount < corners.Length)
        {
            vertices.Dispose();
            vertices = MakeBuffer();
        }

        vertices.SetData(corners, 0, count, SetDataOptions.Discard);
        device.SetVertexBuffer(vertices);
        device.Indices = indices;
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        effect.CurrentTechnique.Passes[0].Apply();
        for (var i = 0; i < batches.Count; i++)
        {
            var end = i + 1 < batches.Count ? batches[i + 1].First : count;
            device.ScissorRectangle = batches[i].Clip;
            device.Textures[0] = batches[i].Texture;
            for (var first = batches[i].First; first < end; first += MostInCall * 4)
                device.DrawIndexedPrimitives(PrimitiveType.TriangleList, first, 0, Math.Min(MostInCall * 4, end - first) / 2);
        }
    }

    public void Dispose()
    {
        vertices.Dispose();
        indices.Dispose();
        effect.Dispose();
    }

    private static bool IsWithin(Vector2 on) => on is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };

    private void AddPlain(ReadOnlySpan<Corner> quad, Rectangle clip, Ink ink)
    {
        Use(batches is [.., { IsPage: true } last] ? last.Texture : white, isPage: true, clip);
        for (var i = 0; i < 4; i++)
            Put(quad[i].At, Page.White, quad[i].Colour, ink);
    }

    private void AddTile(in Tile tile, ReadOnlySpan<Corner> quad, Rectangle clip, Ink ink)
    {
        Use(tile.Texture, tile.IsOnPage, clip);
        for (var i = 0; i < 4; i++)
            Put(quad[i].At, tile.From + quad[i].On * tile.Size, quad[i].Colour, ink);
    }

    // One quad for each tile that it shows, and beyond the edges the picture comes again.
    private void AddParts(Print print, ReadOnlySpan<Corner> quad, Rectangle clip, Ink ink)
    {
        var (low, high) = (Vector2.Min(quad[0].On, quad[3].On), Vector2.Max(quad[0].On, quad[3].On));
        for (var y = MathF.Floor(low.Y); y < high.Y; y++)
            for (var x = MathF.Floor(low.X); x < high.X; x++)
                for (var i = 0; i < print.Tiles.Length; i++)
                {
                    var (column, row) = (i % (print.Columns.Length - 1), i / (print.Columns.Length - 1));
                    var from = new Vector2(x + print.Columns[column], y + print.Rows[row]);
                    var to = new Vector2(x + print.Columns[column + 1], y + print.Rows[row + 1]);
                    var (seenFrom, seenTo) = (Vector2.Max(low, from), Vector2.Min(high, to));
                    if (seenFrom.X < seenTo.X && seenFrom.Y < seenTo.Y)
                        AddPart(print.Tiles[i], quad, clip, ink, from, to - from, seenFrom, seenTo);
                }
    }

    private void AddPart(in Tile tile, ReadOnlySpan<Corner> quad, Rectangle clip, Ink ink, Vector2 tileFrom, Vector2 tileSize, Vector2 from, Vector2 to)
    {
        Use(tile.Texture, tile.IsOnPage, clip);
        for (var i = 0; i < 4; i++)
        {
            var on = new Vector2(i % 2 == 0 ? from.X : to.X, i < 2 ? from.Y : to.Y);
            var share = (on - quad[0].On) / (quad[3].On - quad[0].On);
            Put(
                Vector2.Lerp(Vector2.Lerp(quad[0].At, quad[1].At, share.X), Vector2.Lerp(quad[2].At, quad[3].At, share.X), share.Y),
                tile.From + (on - tileFrom) / tileSize * tile.Size,
                Color.Lerp(Color.Lerp(quad[0].Colour, quad[1].Colour, share.X), Color.Lerp(quad[2].Colour, quad[3].Colour, share.X), share.Y),
                ink);
        }
    }

    // Light has colour but covers nothing, so it adds to what is below and needs no other blending.
    private void Put(Vector2 at, Vector2 on, Color colour, Ink ink)
    {
        if (ink == Ink.Light)
            colour.A = 0;
        corners[count++] = new VertexPositionColorTexture(new Vector3(at * scale, 0), colour, on);
    }

    /// <summary>Makes room for one more quad with this texture.</summary>
    private void Use(Texture2D texture, bool isPage, Rectangle clip)
    {
        if (count + 4 > corners.Length)
            Array.Resize(ref corners, corners.Length * 2);
        if (batches is not [.., var last] || last.Texture != texture || last.Clip != clip)
            batches.Add(new Batch(texture, isPage, clip, count));
    }

    private Rectangle ToPixels(Rectangle? clip)
    {
        if (clip is not { } points)
            return frame;

        var (from, to) = (points.Location.ToVector2() * scale, (points.Location + points.Size).ToVector2() * scale);
        var (left, top) = ((int)MathF.Round(from.X), (int)MathF.Round(from.Y));
        return Rectangle.Intersect(frame, new Rectangle(frame.X + left, frame.Y + top, (int)MathF.Round(to.X) - left, (int)MathF.Round(to.Y) - top));
    }

    private DynamicVertexBuffer MakeBuffer() => new(device, VertexPositionColorTexture.VertexDeclaration, corners.Length, BufferUsage.WriteOnly);

    private readonly record struct Batch(Texture2D Texture, bool IsPage, Rectangle Clip, int First);
}
