namespace Corvane.Kindling.Framework;

/// <summary>So many sounds can be heard at once as its object has sources.</summary>
public sealed class AudioChannels : Component
{
    private static readonly PerVisit<List<Source>?> current = new();
    private static readonly PerVisit<bool> isMute = new();

    /// <summary>None where a level has no channels: it is silent.</summary>
    public static List<Source>? channels => current.Value;

    public static ref bool mute => ref isMute.Value;

    public static Source? GetAvailableChannel()
    {
        if (channels is not null)
            foreach (var channel in channels)
                if (channel.Exists() && !channel.IsPlaying)
                    return channel;

        return null;
    }

    /// <summary>Gives the channel that plays it. None if all are busy: then nobody hears it.</summary>
    public static Source? Play(Clip? clip, float volumeScale = 1, float panStereo = 0, float pitch = 1)
    {
        if (mute || clip is null || GetAvailableChannel() is not { } channel)
            return null;

        (channel.pan, channel.pitch) = (panStereo, pitch);
        channel.PlayOneShot(clip, volumeScale);
        return channel;
    }

    protected override void OnCreated() => current.Value = [.. Object.Components.OfType<Source>()];

    protected override void OnDestroyed()
    {
        if (channels is [var first, ..] && first.Object == Object)
            current.Value = null;
    }
}
