/*
 * Fires the animation and plays the sound, if there is one, at the first contact; isHit makes
 * later contacts do nothing.
 */
namespace Lumenwise.Minigames.BallThrowing.Course;

/// <summary>Breaks when something first comes into it.</summary>
public sealed class Pot : Component
{
    public Clip? sound;

    private bool isHit;

    protected override void OnContactBegin(Contact contact)
    {
        if (isHit)
            return;

        isHit = true;
        Object.Get<Animator>()!.Fire("pot");
        if (sound is not null)
            Audiomanager.instance.playsounds(sound);
    }
}
