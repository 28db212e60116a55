/*
 * A click flips the mute in InkreachAudioManager, which also stores the choice; the art then
 * follows the mute that results.
 */
namespace om.driftwing.minigames.inkreachphysics.Sounds;

/// <summary>Switches the music, or all effects.</summary>
public sealed class SoundSwitch : Component
{
    public bool isForMusic;
    public required Art on;
    public required Art off;

    private static InkreachAudioManager Sounds => InkreachAudioManager.Instance;

    protected override void OnFirstFrame()
    {
        Object.Get<Button>()!.Clicked += () =>
        {
            if (isForMusic)
                Sounds.SwitchMusic();
            else
                Sounds.SwitchEffects();
            Refresh();
        };
        // The mute can be on from a stored choice, so the art is set before any click.
        Refresh();
    }

    private void Refresh() => Object.Get<Sign>()!.art = (isForMusic ? Sounds.isBGMute : Sounds.isEffectMute) ? off : on;
}
