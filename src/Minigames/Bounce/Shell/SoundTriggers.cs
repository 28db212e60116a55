namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>Sounds when the ball touches it.</summary>
public abstract class SoundTrigger : Component
{
    protected static AudioClipPlayer Sounds => Run.Current.Root.Find("soundPlayer2")?.Get<AudioClipPlayer>()
        ?? throw new InvalidOperationException("The scene has no \"soundPlayer2\" with an AudioClipPlayer.");

    protected abstract string Line { get; }

    protected abstract void Sound(AudioClipPlayer sounds);

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.Object.Tag != TagConstans.PLAYER)
            return;

        Run.Log.Write(Line);
        Sound(Sounds);
    }
}

public sealed class bjumpSoundPlayer : SoundTrigger
{
    protected override string Line => "big jump Sound Playing";

    protected override void Sound(AudioClipPlayer sounds) => sounds.bJumpSound();
}

public sealed class inflaterSoundPlay : SoundTrigger
{
    protected override string Line => "Inflater Sound Playing";

    protected override void Sound(AudioClipPlayer sounds) => sounds.inflateSound();
}

public sealed class deflaterSoundPlay : SoundTrigger
{
    protected override string Line => "Deflater Sound Playing";

    protected override void Sound(AudioClipPlayer sounds) => sounds.deflateSound();
}

public sealed class fastSoundPlayer : SoundTrigger
{
    protected override string Line => "Fast Sound Playing";

    protected override void Sound(AudioClipPlayer sounds) => sounds.fastSound();
}

public sealed class gravitySoundPlayer : SoundTrigger
{
    protected override string Line => "Gravity Sound Playing";

    protected override void Sound(AudioClipPlayer sounds) => sounds.gSound();
}

/// <summary>Goes on sounding while the ball is in it.</summary>
public sealed class soundPickAndPlay : SoundTrigger
{
    protected override string Line => "Deflater Sound Playing";

    protected override void Sound(AudioClipPlayer sounds) => sounds.deflateSound();

    protected override void OnContactStay(Contact contact)
    {
        if (contact.Other.Object.Tag == TagConstans.PLAYER && !Sounds.IsPlaying)
            OnContactBegin(contact);
    }
}
