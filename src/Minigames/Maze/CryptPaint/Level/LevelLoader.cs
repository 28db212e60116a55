using Mirewold.CryptPaint.Tiles;

namespace Mirewold.CryptPaint.Level;

/// <summary>Builds the maze of a stage, and knows what of it is still to be painted.</summary>
public sealed class LevelLoader : BaseBehaviour
{
    public const int Stages = 3;

    private const int FewestCoins = 3;

    // Before a door a coin lies small at its foot, or nobody would see the door. In cells, and as a share of its size.
    private const float SmallCoin = 0.6f;
    private static readonly Vector3 atTheFoot = new(0.24f, -0.24f, 0);

    public required TilePrefabPairConfigures m_TilePrefabPairConfigures;
    public required GameObject m_CoinPrefab;

    /// <summary>Lies over every floor cell, so that walls throw a shade on it.</summary>
    public required Tile m_ShadeTile;

    /// <summary>Called "level_2_0" for the first stage of the second level, perhaps with more words behind it.</summary>
    public List<GameObject> LoadLocal = [];

    private readonly OrderedDictionary<Point, WorldTile> m_Tiles = [];
    private readonly HashSet<Point> m_FillableTilePositionList = [];
    private TileMap covers = null!;
    private TileMap m_Tilemap = null!;

    /// <summary>What is to be seen on both sides of the maze.</summary>
    public GameObject? Around { get; private set; }

    public TileMap TileMapHandler => m_Tilemap;
    public IReadOnlyDictionary<Point, WorldTile> Tiles => m_Tiles;
    public bool hasFillAllTiles => m_FillableTilePositionList.Count == 0;

    /// <summary>How the maze looks in the version that is played.</summary>
    public TilePrefabPairMinigameVariationInfo Look => m_TilePrefabPairConfigures.tilePrefabPairMinigamesVariationInfo[(int)MinigamesManager.MinigameVersion];

    /// <summary>Builds the stage that the player has reached, over some frames. Then it tells whether there is one.</summary>
    public void LoadLevel(Action<bool> onLoaded) => Start(Build(onLoaded));

    public bool CheckIfLevelExist(int levelIndex, int levelSuffix) => FindTemplate(levelIndex, levelSuffix) is not null;

    public List<WorldTile> GetWorldTileByType(WorldTileType type) => [.. m_Tiles.Values.Where(tile => tile.Type == type)];

    public WorldTile? GetWorldTileByTilePos(Point cell) => m_Tiles.GetValueOrDefault(cell);

    /// <summary>The cell that holds a point of the world.</summary>
    public WorldTile? GetWorldTileByWorldPosition(Vector2 position) => GetWorldTileByTilePos(m_Tilemap.CellAt(position));

    /// <summary>The cell has been painted. With the last one the stage is won.</summary>
    public void FillTileByPos(Point cell)
    {
        if (m_FillableTilePositionList.Remove(cell) && hasFillAllTiles)
            GameManager.Instance.Win();
    }

    /// <summary>Lays bare stone over a cell, or takes it away.</summary>
    public void SetCover(Point cell, bool isCovered) =>
        covers[cell.X, cell.Y] = !isCovered ? null : m_Tiles[cell].Type == WorldTileType.STARTING_TILE ? Look.start : Look.floor;

    private static int Stage => Math.Clamp(PrefsUtils.GetInt(Consts.PREFS_CURRENT_LEVEL_SUFFIX, 0), 0, Stages - 1);

    private IEnumerator<Wait> Build(Action<bool> onLoaded)
    {
        if (FindTemplate(Math.Max(1, PrefsUtils.GetInt(Consts.PREFS_CURRENT_LEVEL, 1)), Stage) is not { } template)
        {
            Logger.e("Can not find level.");
            onLoaded(false);
            yield break;
        }

        RaiseWalls(template.Copy(Object));
        RegisterCells();
        yield return Wait.Frame;

        Dress();
        foreach (var tile in m_Tiles.Values)
            tile.RefGameObject?.Get<BaseTileBehaviour>()?.Configure();
        GenerateCoins();
        yield return Wait.Frame;

        onLoaded(true);
    }

    private GameObject? FindTemplate(int level, int stage) =>
        LoadLocal.FindLast(template => template.Name.Split(' ').Contains($"level_{level}_{stage}"));

    private void RaiseWalls(GameObject level)
    {
        m_Tilemap = level.FindAll<TileMap>()[0];
        m_Tilemap.Object.Layer = Tags.WallLayer;
        m_Tilemap.Object.Add(new TileCollider());
        level.Position = new Vector3(-m_Tilemap.Area.Width / 2f, m_Tilemap.Area.Height / 2f, 0);
    }

    private void RegisterCells()
    {
        var area = m_Tilemap.Area;
        for (var y = area.Top; y < area.Bottom; y++)
            for (var x = area.Left; x < area.Right; x++)
            {
                if (m_Tilemap[x, y] is not { } tile || m_TilePrefabPairConfigures.GetTilePairByEditorTile(tile) is not { } pair)
                    continue;

                var cell = new Point(x, y);
                var made = pair.prefab is null ? null : Place(pair.prefab, cell);
                made?.Name = $"{x}:{y}";
                m_Tiles.Add(cell, new WorldTile(cell, m_Tilemap.CornerOf(cell), pair.type, made));
                if (WorldTileUtils.IsFillableTile((int)pair.type))
                    m_FillableTilePositionList.Add(cell);
            }
    }

    private GameObject Place(GameObject template, Point cell) =>
        template.Copy(m_Tilemap.Object, new Vector3(cell.X + 0.5f, cell.Y + 0.5f, 0));

    /// <summary>Puts the tiles of the version that is played in the place of the designer's.</summary>
    private void Dress()
    {
        var pairs = m_TilePrefabPairConfigures.m_Pairs;
        for (var i = 0; i < pairs.Count; i++)
            if (pairs[i].editorTile != pairs[i].runtimeTile)
                m_Tilemap.Swap(pairs[i].editorTile, Look.tiles[i]);

        covers = AddMap("Floor", m_Tilemap.order + 1);
        var shades = AddMap("Shades", m_Tilemap.order + 2);
        foreach (var tile in m_Tiles.Values)
        {
            if (tile.Type == WorldTileType.WALL)
                continue;

            SetCover(tile.LocalPlace, true);
            shades[tile.LocalPlace.X, tile.LocalPlace.Y] = m_ShadeTile;
        }

        Run.Stage.MainCamera?.background = Look.background;
        Around = Look.around.Copy(Object);
    }

    private TileMap AddMap(string name, int order) =>
        new GameObject(name, m_Tilemap.Object).Add(new TileMap { pixels = m_Tilemap.pixels, order = order });

    private void GenerateCoins()
    {
        var start = GetWorldTileByType(WorldTileType.STARTING_TILE) is [var first, ..] ? first.LocalPlace : Point.Zero;
        Point[] free = [.. m_Tiles.Keys.Where(cell => m_FillableTilePositionList.Contains(cell) && cell != start)];
        if (free.Length == 0)
            return;

        for (var i = 0; i < Stage + FewestCoins; i++)
        {
            Logger.d($"Count : {m_FillableTilePositionList.Count}");
            var cell = Run.Random.Pick(free);
            var coin = Place(m_CoinPrefab, cell);
            if (WorldTileUtils.IsTeleportTile((int)m_Tiles[cell].Type))
                (coin.Position, coin.Scale) = (coin.Position + atTheFoot, coin.Scale * SmallCoin);
        }
    }
}
