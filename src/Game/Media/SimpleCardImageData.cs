namespace Lumenwise.Game.Media;

/// <summary>A picture on a card or beside a lock, and where it hangs.</summary>
public sealed class SimpleCardImageData
{
    public SpriteLoaderInfo imageLoaderInfo = new();
    public Vector2 position;
    public Vector2 size;
}
