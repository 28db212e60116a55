using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldState.Goals;

/// <summary>A place on the world map.</summary>
public sealed class MapsInfo
{
    public int loadingScreenSceneIndex;
    public int loadingScreenCharacterIndex;
    public required string mapName;
    [PlaceName] public required string sceneName;
    public Art? mapImage;
    public Vector2 mapSize;
    public float mapPosX;
    public float mapPosY;
    public bool hideMapName;
    public bool mapNameDisplayRight;
    public bool changeMapNamePos;
    public float mapNamePosX;
    public float mapNamePosY;

    /// <summary>Never listed, until the story shows it.</summary>
    public bool hideMap;
}
