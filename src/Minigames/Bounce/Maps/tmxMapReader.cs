/*
 * Turns the XML of a tile map into tables of layers and objects, outlines of the ground and the
 * edges of the level. After the first frame Begin waits, picks the level by its number and, with
 * autoLoad set, calls LoadMap. That reads and perhaps decrypts the text, hands it to ImportTMX,
 * builds from the tables, then gives the edges to the camera and starts the rules. ImportTMX sets
 * the sizes and root first, because the edges and the check of each layer depend on them. A wrong
 * orientation or layer comes back as text, while broken XML throws.
 */
using System.Globalization;
using System.IO.Compression;
using System.Xml.Linq;

namespace Lumenwise.Minigames.Bounce.Maps;

/// <summary>Reads the tile map of a level, and builds it from templates.</summary>
public sealed partial class tmxMapReader : Component
{
    /// <summary>
    /// Seconds that Begin waits before it looks up the level.
    /// </summary>
    private const double Patience = 0.2;

    /// <summary>A group of that name holds the outlines of the ground.</summary>
    private const string OutlineGroup = "tile";

    /// <summary>
    /// LoadMap compares the result of ImportTMX with this text: it is the mistake that stops the
    /// build, while others are written to the log.
    /// </summary>
    private const string WrongOrientation = "ImportTMX only supports orthogonal and staggered tilemaps.\n\n\n";
    private const string WrongFormat =
        "Unsupported format error.\nPlease ensure layer data is stored as xml, base64(zlib) * or base64(uncompressed) in TileD preferences.\n\n* - Preferred format";

    /// <summary>Marks three corners of the map.</summary>
    public GameObject? BoundMapPrefab;

    /// <summary>Reads <see cref="inputMap"/> in place of the level that was chosen.</summary>
    public bool testMode;

    /// <summary>
    /// Without it Begin only settles inputMap, and LoadMap has to be called from elsewhere.
    /// </summary>
    public bool autoLoad;

    /// <summary>Units of the world in one of the templates' own.</summary>
    public float mapScale = 0.01f;

    /// <summary>The middle of the upper left cell. All that is built hangs from it.</summary>
    public required GameObject startPosToRender;

    public List<tmxMapBuildingObject> MapObjectBuildings = [];
    public List<tmxMapBuildingObject> MapLayerBuildings = [];

    /// <summary>A cell, as the templates measure it, and in pixels of the map.</summary>
    public float PrefabXSize = 100;
    public float PrefabYSize = 100;
    /// <summary>
    /// Positions of objects and outlines are divided by these two, not by the tilewidth and
    /// tileheight of the file, which go into mapRect.
    /// </summary>
    public float MapXSize = 40;
    public float MapYSize = 40;

    public bool EncryptInput;

    /// <summary>A file in the bundle.</summary>
    [FileName] public string inputMap = "";

    /// <summary>Gets the outlines of the ground.</summary>
    public PolygonCollider? TilePolygon;

    /// <summary>
    /// Both tables go by name, so a later group or layer replaces an earlier one of the same name.
    /// The outline group isn't put in here.
    /// </summary>
    private readonly Dictionary<string, ObjectGroupData> MapObjectDictionary = [];
    private readonly Dictionary<string, LayerProxy> MapLayerDictionary = [];
    private int width, height, tilewidth, tileheight;
    /// <summary>
    /// The upper left corner of the upper left cell, half a cell outside startPosToRender.
    /// </summary>
    private Vector3 root;
    private Vector2 halfView;

    public IReadOnlyDictionary<string, ObjectGroupData> ObjectGroups => MapObjectDictionary;
    public IReadOnlyDictionary<string, LayerProxy> Layers => MapLayerDictionary;
    /// <summary>
    /// Stays as it was until ImportTMX succeeds. It is measured from the middle of the first cell
    /// in scaled pixels, unlike the edges below, which count cells from root.
    /// </summary>
    public Box mapRect { get; private set; }

    /// <summary>
    /// The edges hold only once ImportTMX has set root and the size. Y points up, so the height is
    /// taken off: 30 by 12 cells of one unit with the anchor at 0, 0 reach from -0.5 to 29.5 and
    /// from 0.5 down to -11.5.
    /// </summary>
    public float minX => root.X;
    public float maxY => root.Y;
    public float maxX => root.X + Cell.X * width;
    public float minY => root.Y - Cell.Y * height;

    private static GamePlayManager Rules => GamePlayManager.Instance;
    private static LevelDataAssetManager Assets => LevelDataAssetManager.Instance;

    /// <summary>The size of a cell in the world.</summary>
    private Vector2 Cell => new Vector2(PrefabXSize, PrefabYSize) * mapScale;

    private Vector3 Anchor => startPosToRender.WorldPosition;

    /// <summary>Reads the map and builds it; then the level begins.</summary>
    public void LoadMap()
    {
        var text = Assets.Read(inputMap);
        if (EncryptInput && !testMode)
            text = StringCipher.Decrypt(text, Assets.EncryptKey);
        var mistake = ImportTMX(text);
        Run.Log.Write($"Import Map:{mistake}");
        if (mistake == WrongOrientation)
            throw new ContentException($"{inputMap} can't be built: there would be no ground to stand on.");

        // Building comes before Rules.Ini, which shows the number of rings and takes the ball's
        // place as the first checkpoint.
        BuildMap();
        Rules.cam.Ini(minX, minY, maxX, maxY, halfView);
        Rules.Ini();
    }

    /// <summary>Gives "", or what is wrong with the map.</summary>
    public string ImportTMX(string text)
    {
        var map = XDocument.Parse(text).Element("map") ?? throw new ContentException($"{inputMap} holds no map.");
        (width, height) = (ReadIntAttribute(map, "width"), ReadIntAttribute(map, "height"));
        (tilewidth, tileheight) = (ReadIntAttribute(map, "tilewidth"), ReadIntAttribute(map, "tileheight"));
        // Has to come before the corners below, since minY and maxX are counted from root.
        root = Anchor + new Vector3(-Cell.X / 2, Cell.Y / 2, 0);
        halfView = Run.Stage.MainCamera!.WorldBounds.Size / 2;
        if (BoundMapPrefab is not null)
            foreach (var corner in (Vector3[])[root, root with { Y = minY }, root with { X = maxX, Y = minY }])
                BoundMapPrefab.Copy(Run.Scenes.Current, corner);

        if (ReadStringAttribute(map, "orientation", "orthogonal") is not ("orthogonal" or "staggered"))
            return WrongOrientation;

        // The first bad layer ends the reading: layers before it stay in the table, and no object
        // group is read.
        foreach (var layer in map.Elements("layer"))
            if (ReadLayer(layer) is { Length: > 0 } mistake)
                return mistake;

        // The var pattern matches whatever it gets, so name is also set in the else branch.
        foreach (var group in map.Elements("objectgroup"))
            if (ReadStringAttribute(group, "name", "") is var name && name == OutlineGroup)
                ReadOutlines(group);
            else
                MapObjectDictionary[name] = new ObjectGroupData(name, [.. group.Elements("object").SelectMany(ReadObject)]);

        var size = new Vector2(width * tilewidth, height * tileheight) * mapScale;
        mapRect = new Box(new Vector2(Anchor.X, Anchor.Y - size.Y), new Vector2(Anchor.X + size.X, Anchor.Y));
        return "";
    }

    /// <summary>-1 if it isn't there. Of "12.9" it takes 12.</summary>
    public static int ReadIntAttribute(XElement node, string name) =>
        node.Attribute(name) is { } found ? (int)decimal.Parse(found.Value, NumberStyles.Float, CultureInfo.InvariantCulture) : -1;

    public static string ReadStringAttribute(XElement node, string name, string otherwise) => node.Attribute(name)?.Value ?? otherwise;

    /// <summary>Four bytes are a number, the least one first. What is left over at the end doesn't count.</summary>
    public static uint[] BytesToInts(ReadOnlySpan<byte> bytes)
    {
        var numbers = new uint[bytes.Length / 4];
        // The lowest byte comes first: 5, 1, 0, 0 gives 5 + 256 = 261.
        for (var i = 0; i < numbers.Length; i++)
            numbers[i] = System.Buffers.Binary.BinaryPrimitives.ReadUInt32LittleEndian(bytes[(4 * i)..]);
        return numbers;
    }

    protected override void OnFirstFrame() => Start(Begin());

    private IEnumerator<Wait> Begin()
    {
        yield return Wait.Seconds(Patience);
        // Levels count from 1 and the list from 0. In test mode inputMap stays as it was set.
        if (!testMode)
            inputMap = Assets.LevelAssets[GameData.Instance.currentLevel - 1];
        Run.Log.Write($"LOAD MAP:Current Level={GameData.Instance.currentLevel}, WITH DATA={inputMap}");
        if (autoLoad)
            LoadMap();
    }

    private string ReadLayer(XElement layer)
    {
        var name = ReadStringAttribute(layer, "name", "");
        // A missing attribute reads as -1, so a layer without a size fails here if the map has
        // one.
        if (ReadIntAttribute(layer, "width") != width || ReadIntAttribute(layer, "height") != height)
            return $"Layer \"{name}\" has invalid dimensions";

        var data = layer.Element("data")!;
        // A missing attribute counts as "", so data without an encoding is read from its tile
        // elements. Any other pair, such as csv or gzip, gives null and so WrongFormat.
        uint[]? tiles = (ReadStringAttribute(data, "encoding", ""), ReadStringAttribute(data, "compression", "")) switch
        {
            ("base64", "zlib") => BytesToInts(Inflate(Convert.FromBase64String(data.Value.Trim()))),
            ("base64", "") => BytesToInts(Convert.FromBase64String(data.Value.Trim())),
            ("", _) => [.. data.Elements("tile").Select(tile => uint.Parse(tile.Attribute("gid")!.Value, CultureInfo.InvariantCulture))],
            _ => null,
        };
        if (tiles is null)
            return WrongFormat;

        MapLayerDictionary[name] = new LayerProxy(name, tiles);
        return "";
    }

    private static byte[] Inflate(byte[] packed)
    {
        using var stream = new ZLibStream(new MemoryStream(packed), CompressionMode.Decompress);
        using var whole = new MemoryStream();
        stream.CopyTo(whole);
        return whole.ToArray();
    }

    /// <summary>Water is spread over all cells that it covers. All else is one thing.</summary>
    private IEnumerable<ObjectData> ReadObject(XElement node)
    {
        var type = ReadStringAttribute(node, "type", "type");
        // Any type that contains one of these words is cut down to it, so variants of a ring share
        // one type.
        type = type.Contains("ring_big") ? "ring_big" : type.Contains("ring_small") ? "ring_small" : type;
        var (w, h) = (ReadIntAttribute(node, "width"), ReadIntAttribute(node, "height"));
        // Sizes in cells are cut to whole ones: 90 pixels at 40 a cell are 2. A missing size is -1
        // and becomes 0 cells.
        var thing = new ObjectData(
            ReadStringAttribute(node, "name", "name"), type, (int)(w / MapXSize), (int)(h / MapYSize),
            ReadIntAttribute(node, "x"), ReadIntAttribute(node, "y"), w, h, node.Element("properties")?.Elements("property").ToList());
        yield return thing;

        // The water itself has been given already, and its cells follow: 80 by 120 pixels at 40 a
        // cell add 2 * 3 = 6 copies, the first at the same place. They keep the full width and
        // height.
        if (thing.name == "SubWater")
            for (var i = 0; i < thing.widthByCell; i++)
                for (var j = 0; j < thing.heightByCell; j++)
                    yield return thing with { x = thing.x + (int)(MapXSize * i), y = thing.y + (int)(MapYSize * j) };
    }

    /// <summary>Each thing of the group is an outline, also one without any line.</summary>
    private void ReadOutlines(XElement group)
    {
        if (TilePolygon is null)
            return;

        var corner = new Vector2(Anchor.X - Cell.X / 2, Anchor.Y + Cell.Y / 2);
        TilePolygon.paths.Clear();
        foreach (var thing in group.Elements("object"))
        {
            // The start is cut to whole cells, but the points keep their fractions. With cells of
            // 40 pixels and one unit, a start of 90, 50 is cell 2, 1; the point 40,-20 adds 1,
            // -0.5, which ends 3 right of the corner and 0.5 below it.
            var start = new Vector2((int)(ReadIntAttribute(thing, "x") / MapXSize), (int)(ReadIntAttribute(thing, "y") / MapYSize));
            var points = thing.Element("polyline")?.Attribute("points")?.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
            TilePolygon.paths.Add([.. points.Select(point =>
            {
                // The points must be whole numbers, as int.Parse throws on a fraction.
                var parts = point.Split(',').Select(part => int.Parse(part, CultureInfo.InvariantCulture)).ToArray();
                return corner + (start + new Vector2(parts[0] / MapXSize, parts[1] / MapYSize)) * Cell * new Vector2(1, -1);
            })]);
        }

        TilePolygon.Renew();
    }
}
