/*
 * Takes one rating from the pop-up, remembers that it was given, lights the stars and closes the
 * pop-up through MenuManager. Four or five stars also open the store page. NoThanks closes it
 * without remembering anything.
 */
namespace Lumenwise.Minigames.WordWheel.Splash;

/// <summary>Five stars for the game. Who gives many may tell it in the store.</summary>
public sealed class Rate : Component
{
    private const double StarsTime = 0.5; // game seconds
    private const int ManyStars = 4;

    private static readonly PerVisit<int> rated = new();

    public string rateUrlAndroid = "";

    private string rateURL = "";

    public static ref int alreadyRated => ref rated.Value;

    /// <summary>Each panel takes one rating.</summary>
    public bool rateClicked { get; private set; }

    [Callable]
    public void RateClicked(int number)
    {
        // The pop-up remains touchable while the stars are shown, so further clicks have to be
        // ignored here.
        if (rateClicked)
            return;

        rateClicked = true;
        SoundManager.Instance.Play_ButtonClick();
        Keep();
        if (number is >= 1 and <= 5)
            Start(Answer(number));
    }

    [Callable]
    public void NoThanks() => HideRateMenu(Run.Root.Find("PopUpRate")!);

    [Callable]
    public void ShowRateMenu() => Object.Get<Animator>()!.Play("Open");

    public void HideRateMenu(GameObject menu)
    {
        SoundManager.Instance.Play_ButtonClick();
        Run.Root.Find("Canvas")!.Get<MenuManager>()!.ClosePopUpMenu(menu);
    }

    public void openRateUrl() => RateManager.instance.openRateUrl();

    /// <summary>
    /// Copied once: a later change of rateUrlAndroid has no effect on the page that Answer opens.
    /// </summary>
    protected override void OnFirstFrame() => rateURL = rateUrlAndroid;

    private void Keep()
    {
        alreadyRated = 1;
        Run.Preferences.Set("alreadyRated", 1);
        Run.Preferences.Save();
    }

    private IEnumerator<Wait> Answer(int number)
    {
        // With 4, the stars 1 to 4 appear and the page opens; with 3, only the stars.
        for (var i = 1; i <= number; i++)
            Run.Root.Find($"PopUpRate/AnimationHolder/Body/ContentHolder/StarsHolder/StarBG{i}/Star{i}")!.Shown = true;
        if (number >= ManyStars)
            Run.OpenPage(rateURL);
        yield return Wait.Seconds(StarsTime);
        HideRateMenu(Run.Root.Find("PopUpRate")!);
    }
}
