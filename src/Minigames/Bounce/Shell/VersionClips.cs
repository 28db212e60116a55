namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>Each look of the game has sounds of its own: the clips of an object, by their places in its list for this version.</summary>
internal static class VersionClips
{
    /// <summary>The clip at this place, or the one that the scene has set, where the list is too short.</summary>
    public static Clip? Of(GameObject thing, int place, Clip? own) =>
        thing.Get<MinigamesMediaManager>() is { mediaInfo.MediaType: MediaType.Audio } media ? media.Clips.ElementAtOrDefault(place) ?? own : own;
}
