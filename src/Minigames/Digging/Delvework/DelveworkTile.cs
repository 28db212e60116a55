namespace Delvework;

/// <summary>A tile of a level. What it is called tells what it is.</summary>
public class DelveworkTile : TileBehaviour
{
    public Settings? settings;
    public Picture? spriteRenderer;

    /// <summary>Where it really is, however it is shown.</summary>
    protected virtual Vector3 Place => Object.WorldPosition;

    /// <summary>If it is a firenut: takes along the eight tiles around it, and sets off other firenuts. Stones and gold stay.</summary>
    public void ChainExplosions(Tilelayer tileLayer)
    {
        if (!Object.IsActive || settings is null || !Settings.IsType(Object.Name, settings.explosivesSettings.identifiers))
            return;

        var at = Place;
        Exlosion();
        Object.Destroy();
        for (var dx = -1; dx <= 1; dx++)
            for (var dy = -1; dy <= 1; dy++)
            {
                if (tileLayer.GetTile(at.X + dx, at.Y + dy) is not { } tile || tile == this)
                    continue;

                if (tile is FallingTile falling)
                {
                    falling.ChainExplosions(tileLayer);
                    continue;
                }

                (tile as Player)?.KilledByExplosion();
                tile.Object.Destroy();
            }
    }

    protected virtual void Exlosion() { }

    protected override void OnCreated() => spriteRenderer ??= Object.Get<Picture>();
}
