/*
 * Keeps a texture for each Pixels object in use, and carries colours both ways between the two.
 * Find uploads them when the version has changed; Take paints on a separate target, reads the
 * result back and raises the version, so that the next Find uploads it. Both go through Of, which
 * marks the copy as seen, and Turn drops those without that mark.
 */
using Microsoft.Xna.Framework.Graphics;

namespace Lumenwise.App.Painting;

/// <summary>Pixels that the game reads and changes, each with a texture of its own.</summary>
internal sealed class Snapshots(GraphicsDevice device) : IDisposable
{
    private readonly Dictionary<Pixels, Copy> copies = [];

    /// <summary>As the game has them now.</summary>
    public Print Find(Pixels pixels)
    {
        var copy = Of(pixels);
        if (copy.Version != pixels.Version)
        {
            copy.Version = pixels.Version;
            copy.Texture.SetData(pixels.Colours);
        }

        return copy.Print;
    }

    /// <summary>Paints into them. The game can read them from the next frame on.</summary>
    public void Take(Pixels pixels, Action paint)
    {
        var copy = Of(pixels);
        // A target apart from the texture, so what is painted may itself show the print of these
        // pixels: a texture can't be read while it is painted on.
        copy.Target ??= Sheets.Make(device, pixels.Width, pixels.Height);
        device.SetRenderTarget(copy.Target);
        device.Clear(Color.Transparent);
        paint();
        device.SetRenderTarget(null);
        copy.Target.GetData(pixels.Colours);
        pixels.Version++;
    }

    /// <summary>Gives up those that only earlier scenes showed.</summary>
    public void Turn()
    {
        foreach (var (pixels, copy) in copies)
        {
            if (copy.IsSeen && !pixels.IsFreed)
            {
                copy.IsSeen = false;
                continue;
            }

            // A dictionary allows removal while it is walked through. A copy seen in one scene
            // outlives the next Turn, and goes at the one after unless it was used between them.
            copies.Remove(pixels);
            copy.Dispose();
        }
    }

    public void Dispose()
    {
        foreach (var copy in copies.Values)
            copy.Dispose();
    }

    private Copy Of(Pixels pixels)
    {
        if (!copies.TryGetValue(pixels, out var copy))
            copies.Add(pixels, copy = new Copy(pixels, new Texture2D(device, pixels.Width, pixels.Height)));
        copy.IsSeen = true;
        return copy;
    }

    private sealed class Copy(Pixels pixels, Texture2D texture) : IDisposable
    {
        public Texture2D Texture => texture;
        public Print Print { get; } = new(pixels, texture);
        public RenderTarget2D? Target { get; set; }
        /// <summary>
        /// Matches no version counted from 0 up, so the first Find uploads.
        /// </summary>
        public int Version { get; set; } = -1;
        public bool IsSeen { get; set; }

        public void Dispose()
        {
            texture.Dispose();
            Target?.Dispose();
        }
    }
}
