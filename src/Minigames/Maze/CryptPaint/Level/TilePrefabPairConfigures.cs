using Mirewold.CryptPaint.Tiles;

namespace Mirewold.CryptPaint.Level;

/// <summary>What each tile that a level is designed with stands for, and how it looks in each version of the game.</summary>
[Folder("mazes")]
public sealed class TilePrefabPairConfigures : Asset, IChecked
{
    public required List<TilePrefabPair> m_Pairs;

    /// <summary>One for each version of the game.</summary>
    public required List<TilePrefabPairMinigameVariationInfo> tilePrefabPairMinigamesVariationInfo;

    public TilePrefabPair? GetTilePairByEditorTile(Tile editorTile) => m_Pairs.Find(pair => pair.editorTile == editorTile);

    public TilePrefabPair? GetTilePairByType(WorldTileType type) => m_Pairs.Find(pair => pair.type == type);

    public Tile? GetRuntimeTileByEditorTile(Tile editorTile) => GetTilePairByEditorTile(editorTile)?.runtimeTile;

    public IEnumerable<string> FindMistakes() =>
        from version in tilePrefabPairMinigamesVariationInfo
        where version.tiles.Count != m_Pairs.Count
        select $"\"{version.name}\" has {version.tiles.Count} tiles for {m_Pairs.Count} pairs";
}

public sealed class TilePrefabPair
{
    public WorldTileType type;

    /// <summary>The tile in the level's map.</summary>
    public required Tile editorTile;

    /// <summary>If it is the same tile, that one stays in the map. Otherwise the version's own tile takes its place.</summary>
    public Tile? runtimeTile;

    /// <summary>Copied to each such cell.</summary>
    public GameObject? prefab;
}

public sealed class TilePrefabPairMinigameVariationInfo
{
    public required string name;

    /// <summary>In the order of the pairs.</summary>
    public required List<Tile> tiles;

    /// <summary>Lies on whatever isn't painted yet.</summary>
    public required Tile floor;

    /// <summary>The same where the hero begins.</summary>
    public required Tile start;

    /// <summary>Around the maze: the colour of its walls.</summary>
    public Color background;

    /// <summary>What a wide window shows on both sides of the maze.</summary>
    public required GameObject around;
}
