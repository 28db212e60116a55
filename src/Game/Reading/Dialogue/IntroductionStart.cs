namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>Begins the pictures that tell how the knight came to the village.</summary>
public sealed class IntroductionStart : Component
{
    private const double Delay = 0.2;

    public required ActionList cutsceneToPlay;

    [Callable]
    public void ResetPlayerPrefsValue() => Run.Preferences.Set("GameRestarted", 0);

    protected override void OnFirstFrame() => Start(Begin());

    private IEnumerator<Wait> Begin()
    {
        yield return Wait.Seconds(Delay);
        cutsceneToPlay.Play();
    }
}
