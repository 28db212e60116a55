/*
 * Sets its icon from the sound status at the first frame, if an AudioManager exists, and from
 * ChangeSoundStatus at each click.
 */
namespace Brightfold.Lumenwise.Minigames.Deckvale.Screens;

/// <summary>Switches all that sounds.</summary>
public sealed class SoundButton : Component
{
    protected override void OnFirstFrame()
    {
        var (self, icon) = (Object.Get<Button>()!, Object.Get<Sign>()!);
        if (Run.Newest<AudioManager>() is { } sounds)
            icon.art = sounds.GetSoundStatus();
        self.Clicked += () => icon.art = AudioManager.instance.ChangeSoundStatus();
    }
}
