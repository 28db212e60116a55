using System.Globalization;
using Lumenwise.Cloud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;
using Lumenwise.Game.Sync;

namespace Lumenwise.Game.Accounts;

/// <summary>Asks for an address first. Whoever has an account types its key, whoever has none gets one by mail.</summary>
public sealed class UserAuthenticationPanel : Component
{
    private const int ShortestKey = 5;
    private const string KeepSafe = "Please keep the login info safe for future logins";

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

    /// <summary>Tells whoever may have no account how she gets one.</summary>
    public required GameObject newcomers;

    /// <summary>What an account is good for. It makes room for the key.</summary>
    public required GameObject introduction;
    public required Label introductionText;

    /// <summary>Said in its place where an account ({0}) no longer lets this device in.</summary>
    public required string signInAgain;

    /// <summary>Said where it will let it in again: the game goes on elsewhere, or nothing could be reached.</summary>
    public required string isStillKnown;

    public required Button closeButton;

    /// <summary>Said when the key went to another address than the one that stands here.</summary>
    public required string otherAddress;

    /// <summary>Said when a newer key is on its way.</summary>
    public required string newerMail;

    /// <summary>Said when a key went to this address lately.</summary>
    public required string alreadyMailed;

    /// <summary>Asked before another account comes: shall who plays here ({0}) come along into it ({1})?</summary>
    public required Label question;
    public required string takeAlong;

    /// <summary>Said where they can also stay behind in their own account ({2}). Its button is there then.</summary>
    public required string staysBehind;
    public required Button leaveButton;

    /// <summary>Said where that account lacks something, and can't be sent it.</summary>
    public required string isOnlyHere;

    /// <summary>Said first where the address has no account.</summary>
    public required string unknownAddress;

    /// <summary>Asked where the service doesn't tell whether it has one.</summary>
    public required string possibleAccount;

    /// <summary>Said there of a key that opens none.</summary>
    public required string noSuchAccount;

    private string? introductionWords;
    private bool isAsking;
    private bool makesRoom; // who plays here stays behind
    private Action? decided;

    /// <summary>Both ways are open, as the service doesn't tell whether the address has an account.</summary>
    internal static bool IsUnsure => Run.Current.Newest<UserAuthenticationPanel>() is { loginButton.Object.Shown: true, registerButton.Object.Shown: true };

    private string Mail => emailInputField.Address();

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
    public void TakeAlong() => GoOn(makesRoom: false);

    [Callable]
    public void LeaveBehind() => GoOn(makesRoom: true);

    [Callable]
    public void GoBack() => UserAuthenticationUI.ToggleQuestion(false);

    /// <summary>The address has an account after all. The key that was just mailed opens nothing.</summary>
    internal void AskForKey()
    {
        secretKeyInputField.Text = "";
        Show(Form.Login);
    }

    protected override void OnEnabled()
    {
        emailInputField.Changed = text => emailInputField.Text = text.ToLowerInvariant();
        emailInputField.Entered = _ => Enter();
        secretKeyInputField.Entered = _ => CheckInput(isLogin: loginButton.Object.Shown);
        (emailInputField.Text, secretKeyInputField.Text, conditionsToggle.IsOn, resendSecretKeyButton.isInteractive) = ("", "", false, true);
        introductionText.text = introductionWords ??= introductionText.text;
        if (FirebaseManager.UserName.Length == 0 && !FirebaseManager.HasSignedOut && FirebaseManager.Owner is { Length: > 0 } owner)
            introductionText.text = string.Format(CultureInfo.InvariantCulture, FirebaseManager.Instance.IsGrownUpWanted ? signInAgain : isStillKnown, owner); // the line stays empty: a child who only taps would have mails sent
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

    private void Check()
    {
        Run.Log.Write("Enter button clicked !");
        if (isAsking || IsBusy())
            return;
        if (!emailInputField.HasAddress())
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

        Ask(FirebaseManager.CheckUserAccountAlreadyExistOrNot, exists =>
        {
            Run.Log.Write($"Checking result - {exists}");
            Decide(exists);
        });
    }

    /// <summary>Asks the service something about the address that stands here.</summary>
    private async void Ask<T>(Func<string, Task<T>> question, Action<T> then)
    {
        isAsking = true;
        Say("Checking for user...", hides: false);
        var mail = Mail;
        try
        {
            var answer = await question(mail);
            if (this.Exists() && Object.IsActive && Mail == mail)
                then(answer);
        }
        catch (CloudException refusal) when (refusal.HasTriedTooOften)
        {
            Show(Form.Either); // there is the way to a new key
            UserAuthenticationUI.TellOfTooManyTries();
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
            Say(exists == true ? "User found" : possibleAccount, hides: exists == true);
            Show(exists == true ? Form.Login : Form.Either);
        }
        else
            AskAbout(isNew: true, isKnown ? unknownAddress : "", AskForMailedKey);
    }

    /// <summary>What becomes of the children who play here, if another account comes? Nothing changes before its key is there.</summary>
    private async void AskAbout(bool isNew, string first, Action then)
    {
        var (mail, owner) = (Mail, FirebaseManager.Owner);
        (makesRoom, decided) = (false, then);
        var old = FirebaseManager.HasChildren && owner != mail ? await FirebaseManager.Instance.AskOldGame() : null as OldGame?;
        if (!this.Exists() || !Object.IsActive || Mail != mail)
            return;

        if (old == OldGame.IsUnknown)
            Say("Something went wrong");
        else if (old is null || isNew && old == OldGame.IsNobodys)
            then();
        else
        {
            leaveButton.Object.Shown = old == OldGame.IsSafe;
            string[] texts = [first, takeAlong, old switch { OldGame.IsSafe => staysBehind, OldGame.IsOnlyHere => isOnlyHere, _ => "" }];
            question.text = string.Format(CultureInfo.InvariantCulture, string.Join("<br><br>", texts.Where(text => text.Length > 0)), ProfileSystemManager.AllNames, mail, owner);
            UserAuthenticationUI.SetResponseText("", false);
            UserAuthenticationUI.ToggleQuestion(true);
        }
    }

    private void GoOn(bool makesRoom)
    {
        this.makesRoom = makesRoom;
        UserAuthenticationUI.ToggleQuestion(false);
        decided?.Invoke();
    }

    // He may have closed the game to read the mail.
    private void AskForMailedKey()
    {
        if (!MailedKeys.IsWaitedFor(EmailType.SecretKeyForNewUser, Mail))
        {
            secretKeyInputField.Text = ""; // perhaps a password of her own
            SendKey();
            return;
        }

        Say(FirebaseFunctionsManager.TellOf(Run.Cloud.Settings.Functions, alreadyMailed));
        Show(Form.Registration);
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
        if (isAsking || IsBusy())
            return;
        if (!emailInputField.HasAddress())
            Say("Entered email is invalid");
        else if (!isLogin && loginButton.Object.Shown)
            TryOwnKey(() => Decide(exists: false, isKnown: false)); // on her second computer she may take the wrong one of two ways
        else if (key.Length < ShortestKey)
            Say("Entered secret key is invalid");
        else if (isLogin && IsUnsure)
            TryOwnKey(MailedKeys.IsWaitedFor(EmailType.SecretKeyForNewUser, mail) ? AskForMailedKey : () => Say(noSuchAccount));
        else if (isLogin)
            SignIn();
        else if (!conditionsToggle.IsOn)
            Say("Please Accept Our Terms & Conditions and Privacy Policy");
        else if (MailedKeys.Judge(EmailType.SecretKeyForNewUser, mail, key) is var worth and not KeyWorth.Opens)
            TryOwnKey(() => Refuse(worth));
        else
        {
            UserAuthenticationUI.DisplayResponseTexts("Processing registration. . .", KeepSafe);
            FirebaseManager.CreateNewUserAccount(mail, KeyWords.Plain(key), makesRoom);
        }

        void SignIn() => AskAbout(isNew: !loginButton.Object.Shown, "", () => Login(mail, key));

        // The address may have an account: nobody could tell, or it has begun behind the link of an earlier mail.
        void TryOwnKey(Action otherwise)
        {
            if (key.Length < ShortestKey)
                otherwise();
            else
                Ask(address => FirebaseManager.IsOwnKey(address, key), isOwn => (isOwn ? SignIn : otherwise)());
        }
    }

    // A real cloud draws the key itself. The game can't know it, and it opens nothing before somebody has opened the link beside it.
    private void Refuse(KeyWorth worth)
    {
        if (worth == KeyWorth.None && !CloudSettings.IsInside(Run.Cloud.Settings.Functions))
            UserAuthenticationUI.TellOfUnreadMail();
        else
            Say(worth switch { KeyWorth.IsAnothers => otherAddress, KeyWorth.IsOutdated => newerMail, _ => "Entered secret key is invalid" });
    }

    private void Login(string mail, string key)
    {
        UserAuthenticationUI.DisplayResponseTexts($"Login to {mail}. . .", KeepSafe);
        FirebaseManager.Login(mail, key, makesRoom);
    }

    private void Show(Form form)
    {
        introduction.Shown = closeButton.Object.Shown = enterButton.Object.Shown = form == Form.Entry;
        secretKeyInputField.Object.Parent!.Shown = form != Form.Entry;
        loginButton.Object.Shown = forgotSecretKeyButton.Object.Shown = form is Form.Login or Form.Either;
        helpButton.Object.Shown = form == Form.Login;
        registerButton.Object.Shown = form is Form.Registration or Form.Either;
        newcomers.Shown = form == Form.Either;
        resendSecretKeyButton.Object.Shown = conditionsPanel.Shown = form == Form.Registration;
        if (form != Form.Entry)
            Run.Focus.Offer(secretKeyInputField);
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
