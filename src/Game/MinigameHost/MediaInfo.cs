namespace Lumenwise.Game.MinigameHost;

/// <summary>What an object looks and sounds like in each version of its mini-game.</summary>
public sealed class MediaInfo
{
    public List<SoundVersion> soundVersions = [];

    public sealed class SoundVersion
    {
        /// <summary>For authors.</summary>
        public string versionName = "";

        public List<Clip> audioClips = [];
    }
}
