using System.Net;
using Lumenwise.Cloud;
using Lumenwise.Game.Accounts.GrownUps;
using Lumenwise.Game.Accounts.Players;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;
using Lumenwise.Game.Sync;

namespace Lumenwise.Game.Accounts;

// The ways in: at the start by itself, and with a key.
public sealed partial class FirebaseManager
{
    /// <summary>Real seconds that the last words about a sign-in stay.</summary>
    private const double Goodbye = 2;

    /// <summary>Real seconds that a sign-in waits for a save.</summary>
    private const double LongestSave = 1;

    private bool isBusy;
    private bool isNonCloudUser;

    /// <summary>Somebody is on his way in.</summary>
    public static bool IsBusy => FirebaseManager.Instance.isBusy;

    /// <summary>Signs in with a key. Who plays here comes along.</summary>
    /// <param name="makesRoom">He stays behind in his own account instead.</param>
    public static async void Login(string userName, string password, bool makesRoom = false)
    {
        Run.Current.Log.Write($"Login to {userName}");
        await FirebaseManager.Instance.SignIn(new SignInTry(new CredentialInfo(userName, password), makesRoom));
    }

    /// <summary>None: the service keeps that to itself.</summary>
    public static Task<bool?> CheckUserAccountAlreadyExistOrNot(string emailId) => Run.Current.Cloud.Accounts.Exists(emailId);

    /// <summary>Whether this is the key of the account that an address has. Nobody is signed in by that.</summary>
    internal static async Task<bool> IsOwnKey(string mail, string typed) =>
        await Run.Current.Cloud.Accounts.Opens(mail, typed) || KeyWords.Plain(typed) != typed && await Run.Current.Cloud.Accounts.Opens(mail, KeyWords.Plain(typed));

    /// <summary>Has a new key mailed to whoever has lost his.</summary>
    public static async void CheckAuthAndFetchSecretKey(string mailID)
    {
        try
        {
            var exists = await CheckUserAccountAlreadyExistOrNot(mailID);
            if (exists == false)
            {
                UserAuthenticationUI.DisplayResponseText("User not found", true);
                return;
            }

            await Run.Current.Cloud.Accounts.SendResetMail(mailID);
            FirebaseFunctionsManager.NoteMail();
            if (exists == true)
                UserAuthenticationUI.DisplayMailed(Run.Current.Cloud.Settings.Accounts, $"Mail sent to {mailID}");
            else
                UserAuthenticationUI.TellOfPossibleMail(mailID);
        }
        catch (CloudException)
        {
            UserAuthenticationUI.DisplayResponseText("Failed to fetch secret key", true);
        }
    }

    /// <summary>Signs in again whoever was signed in here before. False if his key isn't known any more.</summary>
    internal async Task<bool> SignInAgain(bool isAtStart)
    {
        if (isBusy)
            return true;

        isBusy = true;
        var owner = Owner;
        var known = (standing as Standing.Asked)?.Typed ?? (owner.Length > 0 && await ReadKey(owner) is { } key ? new SignInTry(new CredentialInfo(owner, key), MakesRoom: false) : null);
        isBusy = false;
        if (known is null)
            return false;

        await SignIn(new SignInTry(known.Entered, known.MakesRoom, isAtStart));
        return true;
    }

    private async void Begin()
    {
        await TakeOverOldKey();
        var preferences = Run.Preferences;
        preferences.Delete(SignedOutKey);
        IsFreshGame = preferences.GetInt(FirstTimeKey) == 0;
        isNonCloudUser = !IsFreshGame && preferences.GetInt(RegisteredKey) == 0;
        Settle();
        Start(SignInSoon());
    }

    private IEnumerator<Wait> SignInSoon()
    {
        yield return Wait.RealSeconds(NetworkStatusManager.FirstPicture);
        yield return SignInFirst();
    }

    private async Task SignInFirst()
    {
        var isKnown = await SignInAgain(isAtStart: true);
        if (IsDestroyed)
            return;

        if (!isKnown && Owner.Length > 0)
            Become(new Standing.Out(NextTry.Online, NeedsGrownUp: true)); // perhaps the system opens its key store later
        if (isNonCloudUser)
            Chronicle.Tell("CloudSync", "CloudSync", $"{EventCloudSync.Synchronizing}");
        Settle();
        Start(TryAgain());
    }

    // Somebody who began without a network is signed in when it is there.
    private IEnumerator<Wait> TryAgain()
    {
        while (true)
        {
            yield return Wait.RealSeconds(pause);
            if (!isBusy && HasChildren && NetworkStatusManager.IsInternetConnected && IsTimeToTry)
                yield return SignInAgain(isAtStart: true);
        }
    }

    private bool IsTimeToTry => standing switch
    {
        Standing.Entered or Standing.Out { Next: NextTry.Online } => true,
        Standing.Out { Next: NextTry.OnTitle } => CanTakeOver && !UserAuthenticationUI.IsActive(), // the line was away when he came there
        _ => false,
    };

    private async Task SignIn(SignInTry entry)
    {
        if (isBusy)
            return;

        if (standing is Standing.In(var before))
            Become(new Standing.Entered(before)); // nothing is sent meanwhile
        Told?.Invoke("Login to your account");
        await Try(entry, SignInWithKey);
        if (!IsDestroyed)
            Start(SayGoodbye());
    }

    private async Task SignInWithKey(SignInTry entry)
    {
        Run.Log.Write($"Logging to {entry.Entered.userName}");
        entry = entry with { Entered = await SignInAsTyped(entry.Entered) };
        entry.CheckForm();
        FirestoreManager.Instance.ForgetAccount(isByItself: entry.IsAtStart);
        Become(new Standing.Entered(entry.Entered));
        Run.Log.Write($"Firebase Login Successful - {UserName}");
        if (!entry.IsAtStart)
            MailedKeys.Forget(EmailType.SecretKeyForNewUser); // a real cloud makes the account behind the link, and then it is entered like any other
        if (!entry.IsAtStart && Owner == UserName)
            await StoreCredential(entry.Entered); // the key that was typed may be a new one
        await Enter(entry);
    }

    /// <summary>One way in at a time. If it comes to nothing, the game here is as it was.</summary>
    private async Task Try(SignInTry entry, Func<SignInTry, Task> enter)
    {
        if (isBusy)
            return;

        isBusy = true;
        try
        {
            await CheckOldGame(entry);
            await enter(entry);
        }
        catch (Exception) when (IsDestroyed)
        {
            // The game has ended meanwhile. The next start goes on from here.
        }
        catch (OperationCanceledException)
        {
            Leave();
        }
        catch (Exception refusal) when (refusal is CloudException or IOException or UnauthorizedAccessException)
        {
            Refuse(refusal, entry.IsAtStart);
        }
        finally
        {
            isBusy = false;
        }
    }

    // Who has chosen a key himself may have capitals in it. One that was mailed has none, whatever the keyboard has made of it.
    private async Task<CredentialInfo> SignInAsTyped(CredentialInfo entered)
    {
        try
        {
            await Run.Cloud.Accounts.SignIn(entered.userName, entered.Password);
            return new CredentialInfo(Run.Cloud.Accounts.Mail!, entered.Password);
        }
        catch (CloudException refusal) when (refusal.Error == AuthError.WrongPassword && KeyWords.Plain(entered.Password) != entered.Password)
        {
            return await SignInAsTyped(new CredentialInfo(entered.userName, KeyWords.Plain(entered.Password)));
        }
    }

    // What is 1 as soon as an account has been signed in here.
    private static string[] EnteredKeys => [FirstTimeKey, "IsUserLoggedIn", RegisteredKey, "IntroCompletedValue"];

    // What was played since the last save comes along, too, if the story lets go of the stage in time.
    private async Task SaveFirst()
    {
        if (!HasChildren || Run.Scenes.Current.Name == Title)
            return;

        var saved = new TaskCompletionSource();
        SaveSystem.SaveAutoSave(saved.SetResult);
        await Task.WhenAny(saved.Task, Task.Delay(TimeSpan.FromSeconds(LongestSave), Run.Alarms));
    }

    // Somebody is signed in. Whose game lies here?
    private async Task Enter(SignInTry entry)
    {
        var cloud = FirestoreManager.Instance;
        if (HasChildren && Owner == UserName)
        {
            // What was played here meanwhile goes first. If the account has nothing else, there is nothing to fetch.
            var answer = await cloud.Send();
            if (answer == CloudAnswer.Nothing)
            {
                Chronicle.IsAgreed = false;
                Become(new Standing.Out(NextTry.Online, NeedsGrownUp: true));
                throw new CloudException(HttpStatusCode.Gone, "ABORTED", "Another device is deleting this account.");
            }

            if (answer == CloudAnswer.None && !entry.IsAtStart)
                throw new CloudException(HttpStatusCode.ServiceUnavailable, "UNAVAILABLE", "The account may have a newer game, and can't be asked.");

            if (answer is not (CloudAnswer.Elsewhere or CloudAnswer.Apart))
            {
                OnLoginSuccessful();
                return;
            }

            if (answer == CloudAnswer.Apart && !IsWanted())
            {
                WaitForTitle();
                return;
            }
        }

        var names = new Dictionary<string, string>(); // of children who have a namesake there: theirs until now, and from now on
        Told?.Invoke("Fetching your game data . . .");
        if (!entry.IsAtStart)
            await SaveFirst();
        var (found, game) = await cloud.GetUserData(comesAlong: !entry.MakesRoom, TellApart, IsWanted);
        entry.CheckForm();
        if (found == CloudAnswer.Elsewhere)
        {
            Leave(entry.IsAtStart || standing.Account is null ? new Standing.Out(NextTry.OnTitle) : new Standing.Asked(entry));
            UserAuthenticationUI.ToggleLoggedInAnotherDevicePanel(true);
        }
        else if (found == CloudAnswer.None || game is not null && !IsWanted())
            WaitForTitle(); // he plays already
        else if (game is null)
            await BeginAccount(entry);
        else
            await Replace(game, entry.MakesRoom, names);

        bool IsWanted() => standing.Account is not null && (!entry.IsAtStart || Run.Scenes.Current.Name == Title) && entry.IsFormOpen;

        // On two devices a brother can choose the knight that his sister has. Who has just typed the key knows them.
        async Task TellApart(FetchedGame account, FetchedGame device)
        {
            if (Owner == UserName || !entry.CanBeAsked)
                return;

            foreach (var (child, known) in account.FindNamesakes(device))
            {
                if (!names.TryGetValue(child.Name, out var name))
                {
                    var free = KnightNames.Instance.Draw([.. account.Children.Concat(device.Children).Select(one => one.profileName)]);
                    name = account.Games.Find(child.HasBegunAs)?.Name // he has got it when a sign-in was cut off
                        ?? (await UserAuthenticationUI.AskAboutNamesakes(child, known, free) ? child.Name : free);
                    names.Add(child.Name, name);
                }

                if (name != child.Name)
                    device.Rename(child.Name, name, account);
            }
        }
    }

    private async Task Replace(FetchedGame game, bool makesRoom, Dictionary<string, string> names)
    {
        if (Run.DataFolder.Length > 0 && !Disk.HasRoom(Run.DataFolder))
            throw new IOException("There is no room for the game.");

        foreach (var (name, newName) in names.Where(static child => child.Key != child.Value))
            ProfileSystemManager.MoveKept(name, newName);
        DeleteGames(makesRoom);
        Run.Preferences.Set(FirstTimeKey, 1);
        await Task.WhenAll(StoreCredential(standing.Account!), game.Restore());
        OnLoginSuccessful();
        gameReplacedActionList?.Play();
    }

    private void OnLoginSuccessful()
    {
        if (standing.Account is not { } account)
        {
            Leave(); // he has signed out meanwhile
            return;
        }

        var (story, preferences) = (Run.Story, Run.Preferences);
        Run.Log.Write("Login successful ! ");
        foreach (var key in EnteredKeys)
            preferences.Set(key, 1);
        foreach (var key in (string[])[SignedOutKey, EndingKey])
            preferences.Set(key, 0);
        if (preferences.GetText(AddressKey) is { Length: > 0 } before && !before.Equals(UserName, StringComparison.OrdinalIgnoreCase))
            ForgetAddress(); // the parent who is told how children learn was another family's
        preferences.Set(AddressKey, UserName); // under it stands what the event log has of this account
        Chronicle.IsAgreed = true;
        story.EmailAddress = UserName;
        story.IsEmailConfirmed = true;
        Become(new Standing.In(account));
        story.ProfileName = ProfileSystemManager.NameOf(Profiles.Instance.Active);
        story.ProfileDataExists = PersistentEngineManager.IsAnyProfileDataExist;
        LoginCompleted?.Invoke();
        userLoginCompleteActionList?.Play();
        if (UserAuthenticationUI.IsActive())
            disableUserAuthenticationUIActionList?.Play();
        if (isNonCloudUser)
        {
            Chronicle.Tell("CloudSync", "CloudSync", $"{EventCloudSync.Synchronized}");
            CloudSyncUI.AddProgressBarValue(10, "login complete");
        }

        (IsFreshGame, isNonCloudUser) = (false, false);
        Start(SayGoodbye());
        CheckForUpdates();
    }

    private IEnumerator<Wait> SayGoodbye()
    {
        yield return Wait.RealSeconds(Goodbye);
        Told?.Invoke("");
    }

    /// <summary>The sign-in came to nothing. What lies on the device is as it was.</summary>
    private void Refuse(Exception refusal, bool isAtStart)
    {
        var wasIn = standing.Account is not null;
        Run.Log.Write($"From Firebase: Login Failed:{(refusal as CloudException)?.Error ?? AuthError.Failure} {refusal.Message}");
        Leave(); // also if he has signed out himself while he was still on his way in
        if (isAtStart)
        {
            if (refusal is CloudException { Error: AuthError.UserNotFound })
                ForgetAddress();
            if (refusal is CloudException { Error: not AuthError.Failure })
            {
                Become(new Standing.Out(NextTry.AtStart, NeedsGrownUp: true));
                Chronicle.IsAgreed = false; // some services don't tell a wrong key from an account that is gone
            }

            if (!NetworkStatusManager.IsInternetConnected)
                return;

            FirestoreManager.Instance.NoteRefusal();
            if (FirestoreManager.IsRefused && standing is Standing.Out left)
                Become(left with { NeedsGrownUp = true });
            return;
        }

        if (!UserAuthenticationUI.IsActive())
            enableUserAuthenticationUIActionList?.Play();
        if (wasIn)
            UserAuthenticationUI.TellOfFailedFetch();
        else if (refusal is CloudException { HasTriedTooOften: true })
            UserAuthenticationUI.TellOfTooManyTries();
        else if (refusal is CloudException { IsMailUnread: true })
            UserAuthenticationUI.TellOfUnreadMail();
        else
            ThrowErrorMessage((refusal as CloudException)?.Error ?? AuthError.Failure);
    }

    // Whoever has deleted the account wants nothing more to be logged of his family, on none of its devices.
    private void ForgetAddress()
    {
        foreach (var key in (string[])[AddressKey, DelegateEmailPanel.Key])
            Run.Preferences.Set(key, "");
        (Run.Story.EmailAddress, Run.Story.IsEmailConfirmed) = ("", false);
    }

    private void ThrowErrorMessage(AuthError errorCode)
    {
        var (shown, logged) = errorCode switch
        {
            AuthError.CredentialAlreadyInUse => ("Credential already in use", "Credential Already In Use"),
            AuthError.InvalidEmail => ("Invalid Username", "Invalid Email"),
            AuthError.WrongPassword => ("Invalid Password", "Invalid Password"),
            AuthError.UserNotFound => ("User not found", "User Not Found"),
            AuthError.UserMismatch => ("User mismatch", "Mismatch User"),
            AuthError.MissingEmail => ("Missing Username", "Missing Email"),
            AuthError.MissingPassword => ("Missing Password", "Missing Password"),
            _ => ("Something went wrong", "NetworkRequestFailed"),
        };
        if (errorCode == AuthError.CredentialAlreadyInUse)
            Run.Newest<UserAuthenticationPanel>()?.AskForKey();
        UserAuthenticationUI.DisplayResponseText(shown, true);
        Run.Log.Write($"From Firebase: {logged}");
    }
}
