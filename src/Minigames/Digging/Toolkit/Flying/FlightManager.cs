/*
 * Adds a sound, stars and the craft's departure to both kinds of win, then leaves texts and level
 * change to StateManager.
 */
namespace Corvane.Flying;

/// <summary>Whoever has made it flies on, out of the view.</summary>
public sealed class FlightManager : StateManager
{
    private const double Time = 1.6;

    public required Craft craft;
    public GameObject? stars;
    public AudioProperties wonSound = new();

    protected override void OnGameCompleted()
    {
        FlyOn();
        base.OnGameCompleted();
    }

    protected override void OnLevelCompleted()
    {
        FlyOn();
        base.OnLevelCompleted();
    }

    private void FlyOn()
    {
        wonSound.Play();
        // Without a craft the sound has still played, but there is no place for stars and nothing
        // to fly off.
        if (!craft.Exists())
            return;

        stars?.Copy(Run.Scenes.Current, craft.Object.WorldPosition);
        craft.FlyOff(Time);
    }
}
