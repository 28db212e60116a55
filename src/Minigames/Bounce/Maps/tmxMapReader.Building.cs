/*
 * Turns groups of things and layers of tiles, looked up by name, into copies of templates.
 * BuildMap takes the groups first, then the layers, and gives each a holder under
 * startPosToRender. For a group, Build chooses the templates, Spawn puts a copy in its cell and
 * keeps it in lastSpawned, and Finish adjusts that copy or the Rules by the thing's name. The
 * dictionaries, the width and the cell sizes must be there before BuildMap is called.
 */
using System.Globalization;

namespace Lumenwise.Minigames.Bounce.Maps;

// From what was read to things of the world.
public sealed partial class tmxMapReader
{
    private const string StartName = "StartPoint";

    /// <summary>What a thing without a template acts on.</summary>
    private GameObject? lastSpawned;

    public void BuildMap()
    {
        foreach (var building in MapObjectBuildings)
            if (MapObjectDictionary.TryGetValue(building.layerName, out var group))
                Build(building, group);

        foreach (var building in MapLayerBuildings)
            if (MapLayerDictionary.TryGetValue(building.layerName, out var layer) && building.prefab is { } prefab)
            {
                var holder = new GameObject(building.layerName, startPosToRender);
                // Tiles lie row by row: with a width of 20, tile 45 is column 5, row 2.
                for (var i = 0; i < layer.tiles.Length; i++)
                    if (layer.tiles[i] != 0)
                        SpawnObjectInMap(prefab, i % width, i / width, holder);
            }
    }

    /// <summary>A copy that hangs from the middle of its cell's upper side.</summary>
    public GameObject SpawnObjectInMap(GameObject prefab, int column, int row, GameObject? parent)
    {
        var copy = prefab.Copy(parent ?? Run.Scenes.Current);
        copy.WorldPosition = GetPosByMapGrid(column, row) + new Vector3(0, Cell.Y / 2, 0);
        return copy;
    }

    /// <summary>The middle of a cell.</summary>
    public Vector3 GetPosByMapGrid(int column, int row) => Anchor + new Vector3(column * Cell.X, -row * Cell.Y, 0);

    /// <summary>
    /// Finds a holder that BuildMap made, by its layer name; null if there is none.
    /// </summary>
    public GameObject? getAllLayer(string name) => startPosToRender.Children.FirstOrDefault(child => child.Name == name);

    /// <summary>
    /// Counts cells by the thing's own size, one row up: at 64, 96 with a size of 32 by 32 it is
    /// column 2, row 2. A size of 0 counts as cell 0 instead of dividing by zero.
    /// </summary>
    public List<Vector3> getTransformByObjectName(string name) => MapObjectDictionary.TryGetValue(name, out var group)
        ? [.. group.objects.Select(thing => GetPosByMapGrid(thing.w == 0 ? 0 : thing.x / thing.w, (thing.h == 0 ? 0 : thing.y / thing.h) - 1))]
        : [];

    /// <summary>Turns a thing within its cell: 90 degrees, 180 or -90.</summary>
    public void MapObjectRotation(GameObject thing, float turn)
    {
        // In cell widths, from the middle of the upper side to that of the left, lower or right
        // side. Other angles, 0 too, change nothing.
        Vector2? shift = turn switch { 90 => new(-0.5f, -0.5f), 180 => new(0, -1), -90 => new(0.5f, -0.5f), _ => null };
        if (shift is not { } by)
            return;

        thing.Turn = turn;
        thing.WorldPosition += new Vector3(by * Cell.X, 0);
    }

    private void Build(tmxMapBuildingObject building, ObjectGroupData group)
    {
        var holder = new GameObject(building.layerName, startPosToRender);
        var known = new Dictionary<string, GameObject?>();
        foreach (var entry in building.perObject)
        {
            // Add throws if the name is already known, even as a further name of an earlier entry;
            // TryAdd keeps the earlier template.
            known.Add(entry.objectName, entry.prefab);
            foreach (var more in entry.perObjectType)
                known.TryAdd(more.objectName, more.prefab);
        }

        var hasOwn = building.perObject.Count > 0;
        // Without a list of its own, the group gives each thing the building's prefab; with one,
        // only the start gets it, and only if LoadDefaultObject is set.
        if (!hasOwn || building.LoadDefaultObject)
            foreach (var thing in group.objects)
                if (!hasOwn || thing.name == StartName)
                {
                    Spawn(building.prefab!, thing, holder);
                    // Only this pass moves the ball and the camera; a start built from the list
                    // below doesn't.
                    if (thing.name == StartName)
                        PlaceBall(lastSpawned!.WorldPosition);
                }

        if (hasOwn)
            foreach (var thing in group.objects)
            {
                // The type goes before the name; a type listed with a null template falls back to
                // the name.
                if ((known.GetValueOrDefault(thing.type) ?? known.GetValueOrDefault(thing.name)) is { } prefab)
                    Spawn(prefab, thing, holder);
                // May be the copy of an earlier thing if this one has no template, so the order in
                // the map matters.
                if (lastSpawned is not null)
                    Finish(lastSpawned, thing);
            }
    }

    private void Spawn(GameObject prefab, ObjectData thing, GameObject holder)
    {
        // The cast cuts off the rest, so a thing anywhere within a cell belongs to that cell.
        lastSpawned = SpawnObjectInMap(prefab, (int)(thing.x / MapXSize), (int)(thing.y / MapYSize), holder);
        lastSpawned.Name = $"{thing.name} size {thing.widthByCell}-{thing.heightByCell}";
    }

    private void PlaceBall(Vector3 at)
    {
        Run.Log.Write($"Start Point= {at}");
        Rules.mainChar.Object.WorldPosition = at;
        var camera = Run.Stage.MainCamera!.Object;
        // The camera keeps its own depth.
        camera.WorldPosition = at with { Z = camera.WorldPosition.Z };
    }

    /// <summary>What some things need besides their template.</summary>
    private void Finish(GameObject built, ObjectData thing)
    {
        var properties = thing.propertyNodeList?.Select(node => (Name: ReadStringAttribute(node, "name", "name"), Node: node)).ToList() ?? [];
        switch (thing.name)
        {
            case StartName:
                // The last property decides, whatever its name; anything but "big" means small.
                var size = properties.Count == 0 ? "small" : ReadStringAttribute(properties[^1].Node, "value", "small");
                Rules.playerStartSize = size == "big" ? PlayerSize.BIG : PlayerSize.SMALL;
                break;

            case "DThorn":
                // Without a match FindLast gives an empty tuple, so Node is null and the defaults
                // below apply.
                var way = properties.FindLast(property => property.Name == "direction").Node;
                var start = properties.FindLast(property => property.Name == "start").Node;
                var area = Cell * new Vector2(thing.widthByCell, thing.heightByCell);
                var track = built.Get<BoxCollider>()!;
                (track.offset, track.size) = (Vector2.Zero, area);
                // From the top of its first cell to the middle of the area: 3 by 2 cells of size 1
                // move it 1 right and 1 down.
                built.WorldPosition += new Vector3((area.X - Cell.X) / 2, -area.Y / 2, 0);
                built.Get<ItemMap_DThornRay>()!.Ini(
                    way is null ? "" : ReadStringAttribute(way, "value", "0"),
                    start is null ? 0 : double.Parse(ReadStringAttribute(start, "value", "0"), CultureInfo.InvariantCulture));
                break;

            case "Thorn" or "Pumper" or "Deflater" or "JumpPower" or "GravityPower":
                foreach (var property in properties.Where(property => property.Name == "direction"))
                    MapObjectRotation(built, ReadStringAttribute(property.Node, "value", "small") switch { "w" => 90, "s" => 180, "e" => -90, _ => 0 });
                break;

            case "Ring":
                // A ring of 2 by 1 cells is turned, one of 1 by 2 stays as its template is.
                if (thing.widthByCell > thing.heightByCell)
                    MapObjectRotation(built, 90);
                Rules.RingNumber++;
                break;
        }
    }
}
