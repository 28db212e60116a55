/*
 * Being enabled arms the component, and the first frame after that which finds the audio channels
 * present disarms it and plays the sound.
 */
namespace Corvane.Kindling.Framework;

/// <summary>Is heard each time its object appears.</summary>
public sealed class IntroSound : Component
{
    public AudioProperties audioProperties = new();

    private bool isArmed;

    protected override void OnEnabled() => isArmed = true;

    protected override void OnFrame()
    {
        if (!isArmed || AudioChannels.channels is null)
            return;

        isArmed = false;
        audioProperties.Play();
    }
}
