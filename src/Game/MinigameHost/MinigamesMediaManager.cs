namespace Lumenwise.Game.MinigameHost;

/// <summary>Gives its object the media of the mini-game's version. Others read from it what they need themselves.</summary>
public sealed class MinigamesMediaManager : Component
{
    public MediaInfo mediaInfo = new();

    private int mediaVersion;

    /// <summary>The sounds of the version that is played. A game that sounds alike in several versions lists only the first of them.</summary>
    public IReadOnlyList<Clip> Clips =>
        mediaInfo.soundVersions is { Count: > 0 } versions ? versions[Math.Min((int)MinigamesManager.MinigameVersion, versions.Count - 1)].audioClips : [];

    /// <summary>Puts the version's media in place. What the object or the list lacks stays as it is.</summary>
    public void SetMediaInfo(MediaType kind)
    {
        mediaVersion = (int)MinigamesManager.MinigameVersion;
        switch (kind)
        {
            case MediaType.Sprite when Object.Get<Picture>() is { } picture && Now(mediaInfo.sprites) is { } art:
                picture.art = art;
                break;

            case MediaType.Image when Object.Get<Image>() is { } image && Now(mediaInfo.images) is { } art:
                image.art = art;
                break;

            case MediaType.Animation when Object.Get<Animator>() is { } animator && Now(mediaInfo.animators) is { } set:
                animator.Use(set);
                break;

            case MediaType.Audio when Object.Get<Source>() is { } source && Now(mediaInfo.soundVersions) is { audioClips: [var first, ..] }:
                source.clip = first;
                break;

            case MediaType.Text or MediaType.TextLabel when Object.Get<Label>() is { } label && Now(mediaInfo.text) is { } text:
                label.text = text;
                break;

            case MediaType.TileMap when Object.Get<TileMap>() is { } map && Now(mediaInfo.tilesInfo) is { } info:
                Repaint(map, info.sprites);
                break;

            case MediaType.Material when Object.Get<Drawn>() is { } drawn && mediaVersion < mediaInfo.materials.Count:
                drawn.colour = mediaInfo.materials[mediaVersion];
                break;
        }
    }

    /// <summary>The kinds of tiles in the object's map: from left to right, then upwards.</summary>
    public List<Tile> GetUniqueTiles()
    {
        List<Tile> tiles = [];
        if (Object.Get<TileMap>() is { } map)
            for (var y = map.Area.Top; y < map.Area.Bottom; y++)
                for (var x = map.Area.Left; x < map.Area.Right; x++)
                    if (map[x, y] is { } tile && !tiles.Contains(tile))
                        tiles.Add(tile);
        return tiles;
    }

    protected override void OnEnabled() => SetMediaInfo(mediaInfo.MediaType);

    protected override void OnFrame()
    {
        if (mediaVersion != (int)MinigamesManager.MinigameVersion)
            SetMediaInfo(mediaInfo.MediaType);
    }

    // All maps share a tile, so it changes wherever it lies.
    private void Repaint(TileMap map, List<Art> looks)
    {
        var tiles = GetUniqueTiles();
        Run.Log.Write($"tiles count: {tiles.Count}");
        foreach (var (tile, art) in tiles.Zip(looks))
        {
            tile.art = art;
            Run.Log.Write($"tile name:{art}");
        }

        map.Repaint();
    }

    private T? Now<T>(List<T> versions) where T : class => versions.ElementAtOrDefault(mediaVersion);
}
