/*
 * Gathers quads as textured triangles in one growing array, cut into batches by texture and clip.
 * Begin sets the pane and the white page that the other calls rely on. Fill, Lay and Add work out
 * corners in pixels, name their batch with Use and then append the corners; the order matters,
 * since a batch records only where its corners start. Draw sends the batches in the order they
 * came, so later quads lie over earlier ones, and then empties the list.
 */
using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>Collects quads and draws them with as few calls as their textures and clips allow.</summary>
internal sealed class Quads : IDisposable
{
    // As many as 16-bit numbers can tell apart.
    private const int MostInCall = 16384;

    /// <summary>
    /// Mirrored quads wind the other way round, and culling would drop them. The scissor test puts
    /// each batch's clip into effect.
    /// </summary>
    private static readonly RasterizerState clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    private readonly List<Batch> batches = [];
    private readonly GraphicsDevice device;
    private readonly SpriteEffect effect;
    private readonly short[] numbers = new short[MostInCall * 6];
    private VertexPositionColorTexture[] corners = new VertexPositionColorTexture[1024];
    private int count;
    /// <summary>
    /// Draw takes its viewport from here, so what was collected for one pane must be drawn before
    /// Begin sets another.
    /// </summary>
    private Pane pane;
    private Texture2D white = null!;

    public Quads(GraphicsDevice device)
    {
        this.device = device;
        effect = new SpriteEffect(device);
        // Two triangles for each quad, in the order in which Put writes corners: 0 1 2 and 2 1 3,
        // then 4 5 6 and 6 5 7. Beyond 32767 the cast turns negative, but its bits are those of
        // the unsigned number that is meant.
        for (var i = 0; i < numbers.Length; i++)
            numbers[i] = (short)(i / 6 * 4 + (i % 6) switch { 0 => 0, 1 or 4 => 1, 2 or 3 => 2, _ => 3 });
    }

    /// <summary>What comes from now on is laid out in view points, and shown in this pane.</summary>
    /// <param name="page">One whose first corner is white, for plain colours.</param>
    public void Begin(Pane pane, Texture2D page) => (this.pane, white) = (pane, page);

    public void Fill(Vector2 size, Color colour)
    {
        size *= pane.Scale;
        Use(white, isPage: true, pane.Place);
        Put(new Quad(At(0, 0), At(size.X, 0), At(0, size.Y), At(size.X, size.Y)), Page.White, Vector2.Zero);

        Corner At(float x, float y) => new(new Vector2(x, y), Vector2.Zero, colour);
    }

    /// <summary>Lays part of a sheet over it on which the same pane was painted.</summary>
    public void Lay(Texture2D sheet, Rectangle area, float opacity)
    {
        Use(sheet, isPage: false, area);
        // The area is in pixels already, so it isn't scaled. On a sheet of 800 by 400, an area of
        // 200 by 100 at (100, 50) begins at (0.125, 0.125) and is 0.25 by 0.25 large.
        var (from, size, all) = ((area.Location - pane.Place.Location).ToVector2(), area.Size.ToVector2(), sheet.Bounds.Size.ToVector2());
        Put(new Quad(At(0, 0), At(1, 0), At(0, 1), At(1, 1)), area.Location.ToVector2() / all, size / all);

        Corner At(float x, float y) => new(from + size * new Vector2(x, y), new Vector2(x, y), Color.White * opacity);
    }

    /// <param name="print">None for plain colour.</param>
    public void Add(in Stroke stroke, Print? print, ReadOnlySpan<Corner> quads)
    {
        var clip = ToPixels(stroke.Clip);
        // The short way takes one cell without anchor or hard edges, and no corner beyond the
        // picture. The corners are looked at last, as that is a walk over the stroke.
        if (print is { Anchor: null, Cells: [{ HasHardEdges: false, Texture: not null } plain] } && AreSingle(quads))
        {
            AddPlainly(plain, quads, clip, stroke.Ink);
            return;
        }

        for (var i = 0; i < quads.Length; i += 4)
        {
            var quad = ToPixels(quads.Slice(i, 4), stroke.Ink);
            if (print is null)
                AddPlain(quad, quads, i, clip);
            else if (print.Cells is [var whole] && quad.IsSingle)
                AddWhole(whole, quad, clip);
            else
                AddParts(print, quad, clip);
        }
    }

    /// <summary>Draws all that has come since it did so last.</summary>
    public void Draw()
    {
        if (count == 0)
            return;
        // This comes before the effect is applied, which computes its projection from the
        // viewport. Corners count from the pane's own corner, clips from that of the target.
        device.Viewport = new Viewport(pane.Place);
        device.RasterizerState = clipped;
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
            {
                var length = Math.Min(MostInCall * 4, end - first);
                // The numbers count from the corner at "first", so the same ones serve each round.
                // Four corners make two triangles, hence half the length.
                device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, corners, first, length, numbers, 0, length / 2);
            }
        }

        batches.Clear();
        count = 0;
    }

    public void Dispose() => effect.Dispose();

    // Nearly all pictures are such: they need no care at their edges.
    private void AddPlainly(Cell cell, ReadOnlySpan<Corner> quads, Rectangle clip, Ink ink)
    {
        Use(cell.Texture!, cell.Print.Look is not Pixels, clip);
        MakeRoom(quads.Length);
        var (origin, extent) = (cell.Origin, cell.Extent);
        foreach (ref readonly var corner in quads)
            corners[count++] = new VertexPositionColorTexture(new Vector3(corner.At * pane.Scale, 0), Inked(corner.Colour, ink), origin + corner.On * extent);
    }

    private static bool AreSingle(ReadOnlySpan<Corner> quads)
    {
        foreach (ref readonly var corner in quads)
            if (corner.On is not { X: >= 0 and <= 1, Y: >= 0 and <= 1 })
                return false;

        return true;
    }

    private void AddPlain(in Quad quad, ReadOnlySpan<Corner> stroke, int first, Rectangle clip)
    {
        // Plain colour finds its white on whichever page was used last, so it needs no new batch
        // between pictures of one page and clip.
        Use(batches is [.., { IsPage: true } last] ? last.Texture : white, isPage: true, clip);
        if (quad.IsUpright)
            Put(quad, Page.White, Vector2.Zero);
        else
            PutSmooth(quad, SoftEdges.Within(stroke, first), Page.White, Vector2.Zero);
    }

    private void AddWhole(Cell cell, Quad quad, Rectangle clip)
    {
        if (cell.Texture is null)
            return;

        Use(cell.Texture, cell.Print.Look is not Pixels, clip);
        if (cell.HasHardEdges && !quad.IsUpright)
            PutSmooth(quad, SoftEdges.Of(quad), cell.Origin, cell.Extent);
        else
            Put(cell.Print.Anchor is { } anchor ? quad.OnPixels(anchor) : quad, cell.Origin, cell.Extent);
    }

    // One quad for each cell that it shows. Beyond its edges the picture comes again.
    private void AddParts(Print print, Quad quad, Rectangle clip)
    {
        // A mirrored quad runs backwards, so the ends are sorted first. From 0 to 2.5 there are
        // turns 0, 1 and 2; from 0 to 1 there is only turn 0, as the upper end is left out.
        var (low, high) = (Vector2.Min(quad.UpperLeft.On, quad.LowerRight.On), Vector2.Max(quad.UpperLeft.On, quad.LowerRight.On));
        for (var y = MathF.Floor(low.Y); y < high.Y; y++)
            for (var x = MathF.Floor(low.X); x < high.X; x++)
                foreach (var cell in print.Cells)
                {
                    var turn = new Vector2(x, y);
                    if (cell.Texture is null || quad.Cut(cell.From + turn, cell.To + turn) is not { } part)
                        continue;

                    Use(cell.Texture, print.Look is not Pixels, clip);
                    // Takes the turn off again: 2.25 in turn 2 lands at origin + 0.25 * extent, as
                    // 0.25 does in turn 0.
                    Put(part, cell.Origin - turn * cell.Extent, cell.Extent);
                }
    }

    /// <summary>
    /// The quad must be in pixels already, as the rims are measured in them. If its upper or left
    /// edge has no length, Split gives no parts and nothing is put.
    /// </summary>
    private void PutSmooth(in Quad quad, SoftEdges edges, Vector2 origin, Vector2 extent)
    {
        Span<Quad> parts = stackalloc Quad[SoftEdges.MostParts];
        foreach (ref readonly var part in parts[..edges.Split(quad, parts)])
            Put(part, origin, extent);
    }

    /// <summary>The look begins at the origin on the texture, and is so large there.</summary>
    private void Put(in Quad quad, Vector2 origin, Vector2 extent)
    {
        MakeRoom(4);
        Put(quad.UpperLeft);
        Put(quad.UpperRight);
        Put(quad.LowerLeft);
        Put(quad.LowerRight);

        void Put(in Corner corner) =>
            corners[count++] = new VertexPositionColorTexture(new Vector3(corner.At, 0), corner.Colour, origin + corner.On * extent);
    }

    private void MakeRoom(int more)
    {
        if (count + more > corners.Length)
            Array.Resize(ref corners, Math.Max(corners.Length * 2, count + more));
    }

    /// <summary>What is put from now on has this texture.</summary>
    private void Use(Texture2D texture, bool isPage, Rectangle clip)
    {
        // Only the last batch can go on. To join an earlier one would change what lies over what.
        if (batches is not [.., var last] || last.Texture != texture || last.Clip != clip)
            batches.Add(new Batch(texture, isPage, clip, count));
    }

    private Quad ToPixels(ReadOnlySpan<Corner> corners, Ink ink)
    {
        return new Quad(Scaled(corners[0]), Scaled(corners[1]), Scaled(corners[2]), Scaled(corners[3]));

        Corner Scaled(in Corner corner) => new(corner.At * pane.Scale, corner.On, Inked(corner.Colour, ink));
    }

    // Light has colour but covers nothing: so it adds to what is below, and needs no other blending.
    private static Color Inked(Color colour, Ink ink) => ink == Ink.Light ? colour with { A = 0 } : colour;

    private Rectangle ToPixels(Rectangle? clip)
    {
        if (clip is not { } points)
            return pane.Place;

        // Both ends are scaled and cut to whole pixels, not the size, so that neighbours meet. At
        // a scale of 1.5, a clip from 1 to 4 becomes 1 to 6, and one that begins at 4 begins at
        // pixel 6.
        var (from, to) = ((points.Location.ToVector2() * pane.Scale).ToPoint(), ((points.Location + points.Size).ToVector2() * pane.Scale).ToPoint());
        return Rectangle.Intersect(pane.Place, new Rectangle(pane.Place.Location + from, to - from));
    }

    private readonly record struct Batch(Texture2D Texture, bool IsPage, Rectangle Clip, int First);
}
