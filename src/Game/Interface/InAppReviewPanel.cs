/*
 * Decides each time it is enabled whether to stay on screen, and plays
 * disableReviewPanelActionList at once if not. The answer rests on the platform's store page and
 * on two preferences kept per profile: a refusal is never taken back here, while a postponement
 * holds until enough openings have been counted. The buttons store those answers or open the page,
 * and each then plays the same list.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Interface;

/// <summary>Asks grown-ups for a few words in the store. Without a page there it never shows itself.</summary>
public sealed class InAppReviewPanel : Component
{
    /// <summary>
    /// Counts the openings while the answer is "later". It is static, so it outlives a single
    /// panel.
    /// </summary>
    private static readonly PerRun<int> countForReviewPanelAppearence = new();

    public required Button noThanksButton;
    public required Button rateNowButton;
    public required Button laterButton;

    /// <summary>Hides the panel.</summary>
    public required ActionList disableReviewPanelActionList;

    public ActionList? actionListToRunOnRateNowButtonClicked;

    /// <summary>The game's page in the store of each platform.</summary>
    public string appStorePage = "";

    public string playStorePage = "";

    /// <summary>Whoever says "later" is asked again this many times later.</summary>
    public int reviewPanelReappearCount = 3;

    private string currentProfileName = "";

    // Stored for each child.
    private string Refused => $"{currentProfileName}IsNoThanksButtonClicked";
    private string Postponed => $"{currentProfileName}IsLaterButtonClicked";

    private string StorePage => Chronicle.Platform switch { "IPhonePlayer" => appStorePage, "Android" => playStorePage, _ => "" };

    protected override void OnEnabled()
    {
        // Must come before the check, because both preference keys are built from this name.
        currentProfileName = Run.Story.ProfileName;
        noThanksButton.Clicked += OnNoThanksButtonClicked;
        rateNowButton.Clicked += OnRateNowButtonClicked;
        laterButton.Clicked += OnLaterButtonClicked;
        if (!CheckForPanelAppearence())
            disableReviewPanelActionList.Play();
    }

    protected override void OnDisabled()
    {
        noThanksButton.Clicked -= OnNoThanksButtonClicked;
        rateNowButton.Clicked -= OnRateNowButtonClicked;
        laterButton.Clicked -= OnLaterButtonClicked;
    }

    private bool CheckForPanelAppearence()
    {
        if (StorePage.Length == 0)
            return false;

        if (Run.Preferences.GetInt(Refused) == 1)
        {
            Run.Log.Write("No thanks option is already selected");
            return false;
        }

        if (Run.Preferences.GetInt(Postponed) != 1)
            return true;

        Run.Log.Write("Later option is already selected");
        // With a reviewPanelReappearCount of 3, the first two openings after "later" return false;
        // the third sets the count back to 0 and shows the panel.
        if (++countForReviewPanelAppearence.Value < reviewPanelReappearCount)
            return false;

        countForReviewPanelAppearence.Value = 0;
        // With the postponement gone, the next opening shows the panel without counting, unless a
        // button has stored a new answer by then.
        Run.Preferences.Set(Postponed, 0);
        return true;
    }

    private void OnNoThanksButtonClicked()
    {
        Run.Preferences.Set(Refused, 1);
        disableReviewPanelActionList.Play();
    }

    private void OnLaterButtonClicked()
    {
        Run.Preferences.Set(Postponed, 1);
        disableReviewPanelActionList.Play();
    }

    private void OnRateNowButtonClicked()
    {
        Run.OpenPage(StorePage);
        Run.Log.Write($"{(Chronicle.Platform == "Android" ? "Playstore" : "Appstore")} is opening for review");
        actionListToRunOnRateNowButtonClicked?.Play();
        disableReviewPanelActionList.Play();
    }
}
