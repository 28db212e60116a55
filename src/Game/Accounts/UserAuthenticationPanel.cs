using System.Globalization;
using Lumenwise.Cloud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts;

/// <summary>Asks for an address first. Whoever has an account types its key, whoever has none gets one by mail.</summary>
public sealed class UserAuthenticationPanel : Component
{
    private const int ShortestKey = 5;

    /// <summary>Real seconds until another key can be sent.</summary>
    public double timeDelayForResendSecretKeyButtonEnabled = 10;

    public required InputLine emailInputField;
    public required InputLine secretKeyInputField;
    public required Button helpButton;
    public required Button resendSecretKeyButton;
    public required Button forgotSecretKeyButton;
    public required Button enterButton;
    public required Button loginButton;
    public required Button registerButton;
    public required Toggle conditionsToggle;
    public required GameObject conditionsPanel;

    /// <summary>What an account is good for. It makes room for the key.</summary>
    public required GameObject introduction;

    public required Button closeButton;

    /// <summary>Said when the key went to another address than the one that stands here.</summary>
    public required string otherAddress;

    /// <summary>Said when a newer key is on its way.</summary>
    public required string newerMail;

    /// <summary>What is asked before the game on this device makes room for another one.</summary>
    public required Label question;
    public required string unknownAddress;
    public required string newAccount;
    public required string otherAccount;

    /// <summary>The same, where the game here comes along.</summary>
    public required string comesAlong;

    /// <summary>The same, where it should be in another account, but can't be sent there: {0} is that one's address.</summary>
    public required string isOnlyHere;

    private bool isAsking;
    private bool isValidEmail;
    private Action? agreed;

    private string Mail => emailInputField.Text.Trim();

    [Callable]
    public void Enter() => Check();

    [Callable]
    public void Login() => CheckInput(isLogin: true);

    [Callable]
    public void Register() => CheckInput(isLogin: false);

    [Callable]
    public void Resend()
    {
        Run.Log.Write("Resend secret key button clicked");
        SendKey();
    }

    [Callable]
    public void Forgot() => UserAuthenticationUI.ToggleForgotSecretKeyPanel(true);

    [Callable]
    public void Agree()
    {
        UserAuthenticationUI.ToggleQuestion(false);
        agreed?.Invoke();
    }

    [Callable]
    public void Disagree() => UserAuthenticationUI.ToggleQuestion(false);

    /// <summary>The address has an account after all. The key that was just mailed opens nothing.</summary>
    internal void AskForKey()
    {
        secretKeyInputField.Text = "";
        Show(Form.Login);
    }

    protected override void OnEnabled()
    {
        emailInputField.Changed = text =>
        {
            emailInputField.Text = text.ToLowerInvariant();
            isValidEmail = Util.IsValidEmail(Mail);
        };
        emailInputField.Entered = _ => Enter();
        secretKeyInputField.Entered = _ => CheckInput(isLogin: loginButton.Object.Shown);
        (emailInputField.Text, secretKeyInputField.Text, conditionsToggle.IsOn, isValidEmail) = ("", "", false, false);
        Show(Form.Entry);
    }

    protected override void OnDisabled() => (emailInputField.Changed, emailInputField.Entered, secretKeyInputField.Entered) = (null, null, null);

    private static void Say(string text, bool hides = true) => UserAuthenticationUI.DisplayResponseText(text, hides);

    // One after the other: whose game is sent or fetched depends on who is signed in.
    private static bool IsBusy()
    {
        if (FirebaseManager.IsBusy)
            Say("Login to your account");
        return FirebaseManager.IsBusy;
    }

    private async void Check()
    {
        Run.Log.Write("Enter button clicked !");
        if (isAsking || IsBusy())
            return;
        if (!isValidEmail)
        {
            Say("Entered email is invalid");
            return;
        }

        if (!NetworkStatusManager.IsInternetConnected)
        {
            Run.Log.Write("Network disconnected !");
            Say("No internet connection. This game requires the internet for smooth gameplay.");
            return;
        }

        isAsking = true;
        Say("Checking for user...", hides: false);
        var mail = Mail;
        try
        {
            var exists = await FirebaseManager.CheckUserAccountAlreadyExistOrNot(mail);
            Run.Log.Write($"Checking result - {exists}");
            if (this.Exists() && Object.IsActive && Mail == mail)
                Decide(exists);
        }
        catch (CloudException)
        {
            Say("Something went wrong");
        }
        finally
        {
            isAsking = false;
        }
    }

    /// <param name="exists">None: the service doesn't tell. Then the grown-up knows.</param>
    /// <param name="isKnown">The service has told. If not, the grown-up has.</param>
    private void Decide(bool? exists, bool isKnown = true)
    {
        if (exists != false)
        {
            if (exists == true)
                Say("User found");
            else
                UserAuthenticationUI.SetResponseText("", false);
            Show(exists == true ? Form.Login : Form.Either);
        }
        else
            AskAbout(isKnown ? unknownAddress : newAccount, "", SendKey);
    }

    /// <summary>What becomes of the game that lies here, if another account comes? Nothing has changed before its key is there.</summary>
    private async void AskAbout(string makesRoom, string comesAlong, Action then)
    {
        var (mail, owner) = (Mail, FirebaseManager.Owner);
        var old = !FirebaseManager.HasChildren || owner.Length == 0 ? OldGame.IsNobodys : await FirebaseManager.Instance.AskOldGame();
        if (!this.Exists() || !Object.IsActive || Mail != mail)
            return;

        if (old == OldGame.IsUnknown)
            Say("Something went wrong");
        else if (old == OldGame.IsSafe)
            Ask(makesRoom, then);
        else if (old == OldGame.IsOnlyHere)
            Ask(string.Format(CultureInfo.InvariantCulture, isOnlyHere, owner), then);
        else if (comesAlong.Length > 0)
            Ask(comesAlong, then);
        else
            then();
    }

    private void Ask(string text, Action then)
    {
        (question.text, agreed) = (text, then);
        UserAuthenticationUI.SetResponseText("", false);
        UserAuthenticationUI.ToggleQuestion(true);
    }

    private void SendKey()
    {
        FirebaseFunctionsManager.SendMailForRegistration(Mail);
        Show(Form.Registration);
        Start(Rest());
    }

    private IEnumerator<Wait> Rest()
    {
        resendSecretKeyButton.isInteractive = false;
        yield return Wait.RealSeconds(timeDelayForResendSecretKeyButtonEnabled);
        resendSecretKeyButton.isInteractive = true;
    }

    private void CheckInput(bool isLogin)
    {
        var (mail, key) = (Mail, secretKeyInputField.Text.Trim());
        if (IsBusy())
            return;
        if (!isValidEmail)
            Say("Entered email is invalid");
        else if (!isLogin && loginButton.Object.Shown)
            Decide(exists: false, isKnown: false);
        else if (key.Length < ShortestKey)
            Say("Entered secret key is invalid");
        else if (isLogin)
            CheckGame(mail, key);
        else if (!conditionsToggle.IsOn)
            Say("Please Accept Our Terms & Conditions and Privacy Policy");
        else if (!FirebaseFunctionsManager.HasMailed(mail))
            Say(otherAddress);
        else if (!FirebaseFunctionsManager.IsMailed(mail, key))
            Say(FirebaseFunctionsManager.IsOutdated(mail, key) ? newerMail : "Entered secret key is invalid");
        else
        {
            UserAuthenticationUI.DisplayResponseTexts("Please keep the login info safe for future logins", "Processing registration. . .");
            FirebaseManager.CreateNewUserAccount(mail, key);
        }
    }

    private void CheckGame(string mail, string key)
    {
        if (!FirebaseManager.HasChildren || FirebaseManager.Owner == mail)
            Login(mail, key);
        else
            AskAbout(otherAccount, comesAlong, () => Login(mail, key));
    }

    private static void Login(string mail, string key)
    {
        UserAuthenticationUI.DisplayResponseTexts("Please keep the login info safe for future logins", $"Login to {mail}. . .");
        FirebaseManager.Login(mail, key);
    }

    private void Show(Form form)
    {
        introduction.Shown = closeButton.Object.Shown = enterButton.Object.Shown = form == Form.Entry;
        secretKeyInputField.Object.Parent!.Shown = form != Form.Entry;
        loginButton.Object.Shown = forgotSecretKeyButton.Object.Shown = form is Form.Login or Form.Either;
        helpButton.Object.Shown = form == Form.Login;
        registerButton.Object.Shown = form is Form.Registration or Form.Either;
        resendSecretKeyButton.Object.Shown = conditionsPanel.Shown = form == Form.Registration;
    }

    private enum Form
    {
        /// <summary>An address is asked for.</summary>
        Entry,

        /// <summary>It has an account.</summary>
        Login,

        /// <summary>It may have one.</summary>
        Either,

        /// <summary>It has none, and a key is on its way.</summary>
        Registration,
    }
}
