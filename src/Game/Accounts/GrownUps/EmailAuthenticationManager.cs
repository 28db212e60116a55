using System.Globalization;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts.GrownUps;

/// <summary>Confirms an address for a game without an account.</summary>
public sealed class EmailAuthenticationManager : MailedKeyForm
{
    public required Button closeButton;

    /// <summary>What is accepted, with its two links.</summary>
    public required Label conditionText;

    public required Toggle conditionToggle;
    /// <summary>Said of an address that is confirmed already.</summary>
    public string confirmed = "{0} is confirmed. That is no account: without one, the game is on this device alone.";

    public ActionList? actionListToRunOnConfirmButtonClicked;
    public ActionList? actionListToRunOnCloseButtonClicked;

    [Callable]
    public void Initialize()
    {
        Begin();
        conditionToggle.IsOn = false;
        if (Run.Preferences.GetText("EmailAddress") is { Length: > 0 } address)
        {
            emailInputField.Text = address;
            Say(string.Format(CultureInfo.InvariantCulture, confirmed, address));
        }

        closeButton.Clicked = () => actionListToRunOnCloseButtonClicked?.Play();
    }

    [Callable]
    public void FireEmailEvent() => Start(TellOfFirstLook());

    /// <summary>True if the typed key is not accepted.</summary>
    public bool CheckCredentials() => !IsMailedKey && !Run.Cloud.Settings.IsMaker(emailInputField.Address(), TypedKey);

    protected override void OnEnabled()
    {
        Initialize();
        FireEmailEvent();
    }

    protected override string? FindMistake() =>
        CheckCredentials() ? base.FindMistake()
        : conditionToggle.IsOn ? null
        : "Please Accept Our Terms and Conditions ";

    protected override void OnConfirmed(string address)
    {
        Run.Preferences.Set("EmailAddress", address);
        (Run.Story.EmailAddress, Run.Story.IsEmailConfirmed) = (address, true);
        actionListToRunOnConfirmButtonClicked?.Play();
    }

    protected override void OnRelease(Touch touch)
    {
        if (conditionText.LinkAt(touch.At) is not { } link)
            return;

        var page = link.Id == "Terms and conditions" ? WebSite.Terms : WebSite.Privacy;
        Run.Log.Write($"LinkIndex:{link.Index}");
        if (page.Length > 0)
            Run.OpenPage(page);
    }
}
