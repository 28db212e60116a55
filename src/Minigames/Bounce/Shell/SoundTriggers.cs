/*
 * Plays a sound when something tagged as the player touches the object. The base class does the
 * checking and logging; the subclasses only hand it a log line and the AudioClipPlayer method to
 * call. soundPickAndPlay also repeats its sound during contact.
 */
namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>Sounds when the ball touches it.</summary>
public abstract class SoundTrigger(string line, Action<AudioClipPlayer> sound) : Component
{
    /// <summary>
    /// Looked up anew on each use, so a scene without it fails at the first touch by the player and
    /// not on loading.
    /// </summary>
    protected static AudioClipPlayer Sounds => Run.Current.Root.Find("soundPlayer2")?.Get<AudioClipPlayer>()
        ?? throw new InvalidOperationException("The scene has no \"soundPlayer2\" with an AudioClipPlayer.");

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.Object.Tag != TagConstans.PLAYER)
            return;

        Run.Log.Write(line);
        sound(Sounds);
    }
}

public sealed class bjumpSoundPlayer() : SoundTrigger("big jump Sound Playing", static sounds => sounds.bJumpSound());

public sealed class inflaterSoundPlay() : SoundTrigger("Inflater Sound Playing", static sounds => sounds.inflateSound());

public sealed class deflaterSoundPlay() : SoundTrigger("Deflater Sound Playing", static sounds => sounds.deflateSound());

public sealed class fastSoundPlayer() : SoundTrigger("Fast Sound Playing", static sounds => sounds.fastSound());

public sealed class gravitySoundPlayer() : SoundTrigger("Gravity Sound Playing", static sounds => sounds.gSound());

/// <summary>Goes on sounding while the ball is in it.</summary>
public sealed class soundPickAndPlay() : SoundTrigger("Deflater Sound Playing", static sounds => sounds.deflateSound())
{
    protected override void OnContactStay(Contact contact)
    {
        // Waits until the shared player is silent, so a sound begun by another trigger delays the
        // repetition as well. The tag is tested first, which spares other objects the lookup.
        if (contact.Other.Object.Tag == TagConstans.PLAYER && !Sounds.IsPlaying)
            OnContactBegin(contact);
    }
}
