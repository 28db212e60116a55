namespace Corvane.Kindling.Tiler;

/// <summary>Makes an object of each cell of a map, once, when its level begins. The object is called like the picture: that tells everybody what it is.</summary>
public class TilemapConverter : Component
{
    /// <summary>Only tools ask for this.</summary>
    public bool hideInInHierarchy;

    public Tilelayer? layer;

    /// <summary>Copied for each cell.</summary>
    public GameObject? template;

    public TileMap? tilemap;

    public virtual TileBehaviour GetComponent(GameObject obj) => obj.Get<TileBehaviour>() ?? obj.Add(new TileBehaviour());

    protected virtual void OnConvert()
    {
        if (template is null || layer is null || tilemap is null)
            return;

        var area = tilemap.Area;
        layer.SetMap(2 * area.Width, 2 * area.Height);

        // Whatever goes leaves a new list of its neighbours behind: so there are few of them.
        var columns = new GameObject[area.Width];
        for (var x = 0; x < columns.Length; x++)
            columns[x] = new GameObject("Column", Object);
        for (var y = area.Top; y < area.Bottom; y++)
            for (var x = area.Left; x < area.Right; x++)
                if (tilemap.ArtAt(x, y) is { } art)
                    Convert(template, columns[x - area.Left], x, y, art);
        OnFinished();
    }

    /// <summary>The map itself has done its work.</summary>
    protected virtual void OnFinished()
    {
        tilemap?.Object.Destroy();
        tilemap = null;
    }

    protected override void OnCreated() => template?.PutAway();

    protected override void OnFirstFrame() => OnConvert();

    private void Convert(GameObject original, GameObject column, int x, int y, Art art)
    {
        var copy = original.Copy(column, new Vector3(x, y, 0));
        copy.Name = art.Group ?? art.File.Name;
        var picture = copy.Get<Picture>() ?? copy.Add(new Picture());
        picture.art = art;
        layer!.SetMap(x, y, GetComponent(copy));
        copy.Shown = true;
    }
}
