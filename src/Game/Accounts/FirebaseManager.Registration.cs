using Lumenwise.Cloud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts;

// New accounts: for the children who play here, or for a game that begins anew.
public sealed partial class FirebaseManager
{
    /// <summary>Makes an account for the children who play here, or for those who will.</summary>
    public static async void CreateNewUserAccount(string userName, string password)
    {
        Run.Current.Log.Write("User registration processing...");
        await FirebaseManager.Instance.Register(new CredentialInfo(userName, password));
    }

    /// <summary>The game on this device makes room for a new one, when all of it is in its account. False if that can't be done now.</summary>
    internal async Task<bool> BeginNewGame()
    {
        if (!await SendOldGame())
            return false;

        PersistentEngineManager.ResetAndDeleteAllData();
        gameReplacedActionList?.Play();
        return true;
    }

    /// <summary>Before another account comes to this device, the one whose game lies here gets what it lacks. False if it can't be reached.</summary>
    internal async Task<bool> SendOldGame()
    {
        var (accounts, secrets, owner) = (Run.Cloud.Accounts, Run.Cloud.Secrets, Owner);
        try
        {
            if (accounts.Mail is null && await Run.Cloud.Helper.Do(() => secrets.Read(owner)) is { } key)
                await accounts.SignIn(owner, key);
        }
        catch (CloudException refusal)
        {
            if (refusal.Error == AuthError.Failure)
                return false; // else the account is closed to this device, and there is no more to be done
        }

        if (accounts.Mail is not null && await FirestoreManager.Instance.Send() == CloudAnswer.None)
            return false;

        Leave();
        return true;
    }

    private async Task Register(CredentialInfo entered)
    {
        if (isBusy)
            return;

        isBusy = true;
        try
        {
            await CreateOrEnter(entered);
            credentialInfo = new CredentialInfo(Run.Cloud.Accounts.Mail!, entered.Password);
            Run.Log.Write("User Registration successful");
            await BeginAccount();
        }
        catch (Exception) when (IsDestroyed)
        {
            // The game has ended meanwhile. The next start goes on from here.
        }
        catch (CloudException refusal)
        {
            Refuse(refusal, isAtStart: false);
        }
        finally
        {
            isBusy = false;
        }
    }

    // If the answer was lost, the account is there at the next try. Whoever has its key has made it.
    private async Task CreateOrEnter(CredentialInfo entered)
    {
        var accounts = Run.Cloud.Accounts;
        try
        {
            await accounts.Create(entered.userName, entered.Password);
        }
        catch (CloudException refusal) when (refusal.Error == AuthError.CredentialAlreadyInUse)
        {
            try
            {
                await accounts.SignIn(entered.userName, entered.Password);
            }
            catch (CloudException)
            {
                throw refusal;
            }
        }
    }

    /// <summary>An account that has nothing yet.</summary>
    private async Task BeginAccount()
    {
        if (HasChildren && Owner is var owner && owner.Length > 0 && owner != UserName)
            PersistentEngineManager.ResetAndDeleteAllData(); // that game stays in its own account
        Run.Preferences.Set(RegisteredKey, 1);
        Run.Preferences.Set(SignedOutKey, 0);
        FirestoreManager.NoteNewAccount();
        await StoreCredential();
        if (HasChildren)
        {
            await TakeAlong();
            return;
        }

        Run.Log.Write("Running user registration actionlist...");
        userRegistrationCompleteActionList?.Play();
    }

    /// <summary>Takes to the cloud what was played here without an account.</summary>
    private async Task TakeAlong()
    {
        Run.Log.Write("Creating user data...");
        isNonCloudUser = true;
        enableCloudSyncUIActionList?.Play();
        disableUserAuthenticationUIActionList?.Play();
        CloudSyncUI.AddProgressBarValue(10, "registration complete");
        SaveFileManager.Instance.ChangeSaveFilesFormat();
        if (await FirestoreManager.Instance.CreateUserData())
        {
            OnLoginSuccessful();
            return;
        }

        // The account is there, and knows that it lacks everything: the next sign-in goes on from here.
        disableCloudSyncUIActionList?.Play();
        enableUserAuthenticationUIActionList?.Play();
        UserAuthenticationUI.DisplayResponseText("User registration failed", true);
    }
}
