namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>Each look of the game has sounds of its own: the clips of an object, by their places in its list for this version.</summary>
internal static class VersionClips
{
    /// <summary>The clip at this place, or the one that the scene has set: without a list for this version, or where it is too short.</summary>
    public static Clip? Of(GameObject thing, int place, Clip? own)
    {
        if (thing.Get<MinigamesMediaManager>() is not { mediaInfo: { MediaType: MediaType.Audio, soundVersions: var versions } })
            return own;

        var version = (int)MinigamesManager.MinigameVersion;
        return version < versions.Count && place < versions[version].audioClips.Count ? versions[version].audioClips[place] : own;
    }
}
