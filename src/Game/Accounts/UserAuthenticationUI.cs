using System.Globalization;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts;

/// <summary>The screen for grown-ups where an account is made and entered. Its one line of text says how that goes.</summary>
public sealed class UserAuthenticationUI : Component
{
    private static readonly PerRun<bool> canEnableLoggedInAnotherPanel = new();
    private static readonly PerRun<int> openings = new();

    /// <summary>Real seconds that a text stays.</summary>
    public double timeDelay = 3;

    public string helpText = "A Secret Key had been sent to this email when initially registered";

    /// <summary>Said when the account's game did not come whole.</summary>
    public required string fetchFailed;

    /// <summary>Said when the line broke while the games went to a new account.</summary>
    public required string gamesFollow;

    /// <summary>Said when the cloud lets the account have no games before its owner has chosen a new key.</summary>
    public required string gamesRefused;

    /// <summary>Said when somebody types a key before he has opened the link beside it.</summary>
    public required string unreadMail;

    /// <summary>Said when the service wants no more keys for a while.</summary>
    public required string tooManyTries;

    /// <summary>Said when a new key was wanted for an address ({0}), and the service doesn't tell whether it has an account.</summary>
    public required string possibleMail;

    /// <summary>Said there instead of <see cref="helpText"/>.</summary>
    public required string possibleHelp;

    public required Label responseText;
    public required GameObject responsePanel;

    /// <summary>The card of the form. It makes room for the others.</summary>
    public required GameObject card;

    public required GameObject forgotSecretKeyPanel;
    public required GameObject loggedInAnotherDevicePanel;
    public required GameObject question;
    public required NamesakePanel namesakes;
    public ActionList? runActionListOnCloseButtonClicked;

    /// <summary>The next opening says that the account is in use on another device.</summary>
    public static ref bool CanEnableLoggedInAnotherPanel => ref canEnableLoggedInAnotherPanel.Value;

    private static UserAuthenticationUI? Here => Run.Current.Newest<UserAuthenticationUI>();

    public static bool IsActive() => Here is { Object.IsActive: true };

    /// <summary>A number for each time that the screen has opened: so nobody takes it for the same that was closed. 0 while it is closed.</summary>
    internal static int Opening => IsActive() ? openings.Value : 0;

    /// <summary>Says something, for a while or until something else is said. Does nothing while the screen is closed.</summary>
    public static void DisplayResponseText(string text, bool canAutomaticallyDisable)
    {
        if (IsActive())
            Here!.Start(Here.Say(text, canAutomaticallyDisable));
    }

    /// <summary>Says that a mail is sent. Where it can't be, it says where it lies instead, until somebody has found it.</summary>
    public static void DisplayMailed(string service, string sent)
    {
        var text = FirebaseFunctionsManager.TellOf(service, sent);
        DisplayResponseText(text, canAutomaticallyDisable: text == sent);
    }

    /// <summary>Says two things until something else is said. Whoever reads only the first has to know how he stands.</summary>
    public static void DisplayResponseTexts(string text1, string text2) => SetResponseText($"{text1}<br>{text2}", true);

    /// <summary>Says something until something else is said, or hides the line.</summary>
    public static void SetResponseText(string text, bool canEnableResponsePanel)
    {
        if (Here is { } screen)
            (screen.responseText.text, screen.responsePanel.Shown) = (canEnableResponsePanel ? text : "", canEnableResponsePanel);
    }

    public static void ToggleForgotSecretKeyPanel(bool state)
    {
        if (state)
            SetResponseText("", false); // that was about the key
        Here?.Turn(Here.forgotSecretKeyPanel, state);
    }

    public static void ToggleLoggedInAnotherDevicePanel(bool state)
    {
        if (!IsActive())
            FirebaseManager.Instance.enableUserAuthenticationUIActionList?.Play();
        SetResponseText("", false);
        Here?.Turn(Here.loggedInAnotherDevicePanel, state);
    }

    /// <summary>Nothing needs to be typed: there is only something to wait for.</summary>
    internal static void ShowProgress(string text)
    {
        if (Here is not { } screen)
            return;

        screen.loggedInAnotherDevicePanel.Shown = screen.card.Shown = false;
        SetResponseText(text, true);
    }

    /// <summary>The sign-in came to nothing, and the game here is as it was.</summary>
    internal static void TellOfFailedFetch() => DisplayResponseText(Here?.fetchFailed ?? "", true);

    /// <summary>There is an account, but it lacks games. Said until they are there.</summary>
    internal static void TellOfLateGames(bool isShutOut) => DisplayResponseText((isShutOut ? Here?.gamesRefused : Here?.gamesFollow) ?? "", false);

    /// <summary>Also the right key is refused now.</summary>
    internal static void TellOfTooManyTries() => DisplayResponseText(Here?.tooManyTries ?? "", true);

    /// <summary>The account begins behind a link that nobody has opened.</summary>
    internal static void TellOfUnreadMail() => DisplayResponseText(Here?.unreadMail ?? "", true);

    /// <summary>A new key is on its way, if there is an account.</summary>
    internal static void TellOfPossibleMail(string address) => DisplayResponseText(string.Format(CultureInfo.InvariantCulture, Here?.possibleMail ?? "", address), false);

    /// <summary>Somebody has to type after all.</summary>
    internal static void ShowForm() => Here?.Turn(Here.loggedInAnotherDevicePanel, false);

    internal static void ToggleQuestion(bool state) => Here?.Turn(Here.question, state);

    /// <summary>Whether two children are one. Whoever closes the form instead has said that nobody shall sign in.</summary>
    /// <exception cref="OperationCanceledException">He has.</exception>
    internal static async Task<bool> AskAboutNamesakes(FetchedChild child, FetchedChild known, string newName)
    {
        var screen = Here!;
        var (hadCard, progress) = (screen.card.Shown, screen.responseText.text ?? "");
        SetResponseText("", false);
        screen.Turn(screen.namesakes.Object, true);
        var areOne = await screen.namesakes.Ask(child, known, newName);
        (screen.namesakes.Object.Shown, screen.card.Shown) = (false, hadCard);
        SetResponseText(progress, true);
        return areOne;
    }

    [Callable]
    public void DisableUserAuthenticationUI() => runActionListOnCloseButtonClicked?.Play();

    [Callable]
    public void Help() => DisplayResponseText(UserAuthenticationPanel.IsUnsure ? possibleHelp : helpText, true);

    protected override void OnEnabled()
    {
        openings.Value++;
        (card.Shown, forgotSecretKeyPanel.Shown, question.Shown, namesakes.Object.Shown) = (true, false, false, false);
        SetResponseText("", false);
        Turn(loggedInAnotherDevicePanel, CanEnableLoggedInAnotherPanel);
        Run.Log.Write($"UserAuthentication UI enabled - {CanEnableLoggedInAnotherPanel}");
        CanEnableLoggedInAnotherPanel = false;
    }

    // One card at a time.
    private void Turn(GameObject panel, bool state) => (panel.Shown, card.Shown) = (state, !state);

    private IEnumerator<Wait> Say(string text, bool hides)
    {
        SetResponseText(text, true);
        yield return Wait.RealSeconds(timeDelay);
        if (hides && responseText.text == text) // or a newer text would go
            SetResponseText("", false);
    }
}
