/*
 * Plays a clip while an object with the player's tag is in contact, and stops it when that contact
 * ends. Every further contact step tries again, and the check of IsPlaying lets a new round start
 * only after the last has ended.
 */
namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>Sounds as long as the ball is near.</summary>
public sealed class proximitySensor : Component
{
    public required Source audioSource;
    public Clip? proximitySound;

    /// <summary>
    /// Place 1 is the second clip of the version's list; without one, the scene's clip stays.
    /// </summary>
    protected override void OnEnabled() => proximitySound = VersionClips.Of(Object, 1, proximitySound);

    protected override void OnContactBegin(Contact contact) => OnContactStay(contact);

    protected override void OnContactStay(Contact contact)
    {
        if (contact.Other.Object.Tag != TagConstans.PLAYER || proximitySound is null || audioSource.IsPlaying)
            return;

        audioSource.PlayOneShot(proximitySound);
        Run.Log.Write("Sound Playing");
    }

    protected override void OnContactEnd(Contact contact)
    {
        if (contact.Other.Object.Tag != TagConstans.PLAYER)
            return;

        audioSource.Stop();
        Run.Log.Write("Sound Stopping");
    }
}
