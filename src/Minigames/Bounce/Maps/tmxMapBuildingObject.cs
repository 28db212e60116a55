namespace Lumenwise.Minigames.Bounce.Maps;

/// <summary>What becomes of a group of things, or of a layer of tiles.</summary>
public sealed class tmxMapBuildingObject
{
    public required string layerName;

    /// <summary>For all that has no template of its own.</summary>
    public GameObject? prefab;

    /// <summary>The start gets the template above, too.</summary>
    public bool LoadDefaultObject;

    public List<tmxMapBuildingPerObject> perObject = [];
}

/// <summary>The template of all things with this name or type.</summary>
public sealed class tmxMapBuildingPerObject
{
    public required string objectName;
    public GameObject? prefab;

    /// <summary>More names.</summary>
    public List<tmxMapBuildingPerObject> perObjectType = [];
}
