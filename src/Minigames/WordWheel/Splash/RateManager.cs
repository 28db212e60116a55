/*
 * Opens the store page for the other classes. The address is taken over on the first frame; until
 * then rateURL is empty, while rateUrlAndroid can already be read.
 */
namespace Lumenwise.Minigames.WordWheel.Splash;

/// <summary>Knows the game's page in the store.</summary>
public sealed class RateManager : Component
{
    public string rateUrlAndroid = "";

    private string rateURL = "";

    public static RateManager instance => RateManager.Instance;

    public void openRateUrl()
    {
        Run.Log.Write($"------------------openRateUrl------------------{rateURL}");
        Run.OpenPage(rateURL);
    }

    protected override void OnFirstFrame() => rateURL = rateUrlAndroid;
}
