/*
 * Gives animations methods to call by name: opening the Loading scene, hiding letters, and
 * starting or stopping particles. Letters and particles are both reached through the object's
 * first child.
 */
namespace Lumenwise.Minigames.WordWheel.Splash;

/// <summary>What animations can call.</summary>
public sealed class AnimEvents : Component
{
    /// <summary>
    /// Looked up at each call; the first child must exist and carry Particles.
    /// </summary>
    private Particles Effect => Object.Children[0].Get<Particles>()!;

    [Callable]
    public void LoadScene() => Run.Scenes.Open("Loading");

    /// <summary>Hides all that its first child holds.</summary>
    [Callable]
    public void DeactivateLetters()
    {
        foreach (var letter in Object.Children[0].Children)
            letter.Shown = false;
    }

    [Callable]
    public void PlayChildElementParticle() => Effect.Play();

    [Callable]
    public void StopChildElementParticle() => Effect.StopStream();

    [Callable]
    public void PlayLoadingArriveSound() { }

    [Callable]
    public void PlayLoadingDepartSound() { }
}
