/*
 * Starts the clip and keeps its voice, so that with waits on the list holds until that voice has
 * ended.
 */
namespace Lumenwise.Adventure.Actions;

/// <summary>Plays a sound.</summary>
[Title("Sound", "Sound")]
public sealed class ActionSound : AdventureAction
{
    public required Clip sound;
    public bool waits;

    private Voice? voice;

    protected internal override bool IsFinished => !waits || voice is not { HasEnded: false };

    protected override void Act() => voice = Run.Sound.Play(sound);
}
