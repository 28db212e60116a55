namespace Lumenwise.Game.MinigameHost;

/// <summary>What is exchanged when a mini-game changes its version.</summary>
public enum MediaType { Sprite, Image, Animation, Audio, Text, TextLabel, TileMap, Material, None }

/// <summary>What an object looks and sounds like in each version of its mini-game, first one first.</summary>
public sealed class MediaInfo
{
    public MediaType MediaType;

    public List<Art> sprites = [];
    public List<Art> images = [];
    public List<AnimationSet> animators = [];
    public List<SoundVersion> soundVersions = [];
    public List<string> text = [];
    public List<TilesInfo> tilesInfo = [];
    public List<Color> materials = [];

    public sealed class SoundVersion
    {
        /// <summary>For authors.</summary>
        public string versionName = "";

        public List<Clip> audioClips = [];
    }

    public sealed class TilesInfo
    {
        /// <summary>For authors.</summary>
        public string name = "";

        /// <summary>One for each kind of tile in the map, in the order in which they come: from left to right, then upwards.</summary>
        public List<Art> sprites = [];
    }
}
