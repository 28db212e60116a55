namespace Corvane.Kindling.Tiler;

/// <summary>A tile with an object of its own. It lies in one cell of a layer at most.</summary>
public class TileBehaviour : Component
{
    /// <summary>All that lies in its cell; none if it lies nowhere.</summary>
    public List<TileBehaviour>? tiles { get; internal set; }

    /// <summary>Gone for good, if it lies anywhere.</summary>
    public void Erase()
    {
        if (tiles is null)
            return;

        tiles.Remove(this);
        tiles = null;
        Object.Destroy();
    }

    /// <summary>In each step while it is in view, or nearly.</summary>
    public virtual void OnTileUpdate(Tilelayer tileLayer) { }
}
