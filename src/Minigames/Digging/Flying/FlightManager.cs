namespace Corvane.Flying;

/// <summary>Says what it shows. Whoever has made it flies on, out of the view.</summary>
public sealed class FlightManager : StateManager
{
    private const double Time = 1.6;

    /// <summary>Only there once the craft has made it, and only until then.</summary>
    public List<GameObject> bright = [];

    public required Craft craft;
    public List<GameObject> dark = [];
    public GameObject? stars;
    public AudioProperties wonSound = new();

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        Say(introSettings);
    }

    protected override void OnOneDown()
    {
        Say(replaySettings);
        base.OnOneDown();
    }

    protected override void OnGameCompleted()
    {
        FlyOn(gameCompletedSettings);
        base.OnGameCompleted();
    }

    protected override void OnLevelCompleted()
    {
        FlyOn(levelCompletedSettings);
        base.OnLevelCompleted();
    }

    // Its texts come one after the other, but belong together.
    private static void Say(Sequence sequence) => Spoken.Say(sequence.text.Replace(",", " "));

    private void FlyOn(Sequence sequence)
    {
        wonSound.Play();
        Say(sequence);
        foreach (var thing in dark)
            thing.Shown = false;
        foreach (var thing in bright)
            thing.Shown = true;
        if (!craft.Exists())
            return;

        stars?.Copy(Run.Scenes.Current, craft.Object.WorldPosition);
        craft.FlyOff(Time);
    }
}
