using System.Net;
using Lumenwise.Cloud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;
using Lumenwise.Game.Sync;

namespace Lumenwise.Game.Accounts;

// New accounts: for the children who play here, or for a game that begins anew.
public sealed partial class FirebaseManager
{
    /// <summary>Makes an account for the children who play here, or for those who will.</summary>
    /// <param name="makesRoom">Those who play here stay behind in their own account.</param>
    public static async void CreateNewUserAccount(string userName, string password, bool makesRoom = false)
    {
        Run.Current.Log.Write("User registration processing...");
        await FirebaseManager.Instance.Try(new SignInTry(new CredentialInfo(userName, password), makesRoom), FirebaseManager.Instance.Register);
    }

    /// <summary>How the game here stands, for whoever is about to sign in to another account. Nobody signs in meanwhile.</summary>
    internal async Task<OldGame> AskOldGame()
    {
        if (isBusy)
            return OldGame.IsUnknown;

        isBusy = true;
        try
        {
            return await SendOldGame();
        }
        finally
        {
            isBusy = false;
        }
    }

    /// <summary>Before another account comes to this device, the one whose game lies here gets what it lacks. Only an account that says it has all lets go of it.</summary>
    private async Task<OldGame> SendOldGame()
    {
        var (cloud, accounts, owner) = (FirestoreManager.Instance, Run.Cloud.Accounts, Owner);
        var wasIn = accounts.Mail is not null;
        if (owner.Length == 0)
            return OldGame.IsNobodys;

        await SaveFirst();
        try
        {
            if ((standing.Account?.Password ?? await ReadKey(owner)) is not { } key)
                return OldGame.IsOnlyHere;

            await accounts.SignIn(owner, key); // perhaps it is gone since the last time
            cloud.ForgetAccount();
            return await cloud.Send() switch
            {
                CloudAnswer.None => OldGame.IsUnknown,
                CloudAnswer.Done => OldGame.IsSafe,
                _ => await cloud.HasAll() ? OldGame.IsSafe : OldGame.IsOnlyHere,
            };
        }
        catch (CloudException refusal) when (refusal.Error == AuthError.UserNotFound)
        {
            Run.Log.Write("The account of this game is gone: it belongs to nobody.");
            Run.Preferences.Delete(CredentialKey);
            Leave();
            return OldGame.IsNobodys;
        }
        catch (CloudException refusal)
        {
            return refusal.Error == AuthError.Failure ? OldGame.IsUnknown : OldGame.IsOnlyHere;
        }
        finally
        {
            if (!wasIn)
                accounts.SignOut();
        }
    }

    /// <exception cref="CloudException">Nobody knows whether the game that lies here is safe; or it isn't, and was to stay behind.</exception>
    private async Task CheckOldGame(SignInTry entry)
    {
        if (!HasChildren || Owner == entry.Entered.userName)
            return;

        var old = await SendOldGame();
        Leave(); // if nobody comes after all, it is signed in again
        if (old == OldGame.IsUnknown || entry.MakesRoom && old != OldGame.IsSafe)
            throw new CloudException(HttpStatusCode.ServiceUnavailable, "UNAVAILABLE", $"The account of the game here could not take it: {old}.");
    }

    private async Task Register(SignInTry entry)
    {
        entry.CheckForm();
        var isFirst = Owner.Length == 0; // nothing here gives way to it: who closes the form now thinks that he is done
        await CreateOrEnter(entry.Entered);
        if (!isFirst)
            entry.CheckForm();
        FirestoreManager.Instance.ForgetAccount();
        Become(new Standing.Entered(new CredentialInfo(Run.Cloud.Accounts.Mail!, entry.Entered.Password)));
        MailedKeys.Forget(EmailType.SecretKeyForNewUser);
        Run.Log.Write("User Registration successful");
        await BeginAccount(entry);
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
    private async Task BeginAccount(SignInTry entry)
    {
        if (entry.MakesRoom)
            DeleteGames(makesRoom: true);
        Run.Preferences.Set(RegisteredKey, 1);
        Run.Preferences.Set(SignedOutKey, 0);
        await StoreCredential(standing.Account!);
        if (HasChildren)
        {
            await TakeAlong();
            return;
        }

        if (!entry.IsFormOpen)
            return; // a first child may have begun to play meanwhile: she goes there when she has come to the village

        Run.Log.Write("Running user registration actionlist...");
        userRegistrationCompleteActionList?.Play();
    }

    /// <summary>The account's own games take their place. What small games keep stays, and waits for whoever comes back: no cloud has it.</summary>
    private void DeleteGames(bool makesRoom)
    {
        if (makesRoom)
        {
            // What was known of the other family.
            ForgetAddress();
            Chronicle.IsAgreed = false;
            Array.ForEach(EnteredKeys, Run.Preferences.Delete);
        }

        PersistentEngineManager.DeleteGames(areStraysOver: makesRoom);
    }

    /// <summary>Takes to the cloud what was played here without this account.</summary>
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

        // The account is there, and knows that it lacks everything: the next sign-in goes on from here. Or it is an old one that needs a new key first.
        disableCloudSyncUIActionList?.Play();
        enableUserAuthenticationUIActionList?.Play();
        UserAuthenticationUI.TellOfLateGames(FirestoreManager.Instance.IsShutOut);
    }
}

/// <summary>How a game stands whose device is about to get another account.</summary>
internal enum OldGame
{
    /// <summary>Its account can't be asked now.</summary>
    IsUnknown,

    /// <summary>Its account has all of it: it can stay behind there, or come along.</summary>
    IsSafe,

    /// <summary>Its account can't be entered from here, or lacks something: it comes along.</summary>
    IsOnlyHere,

    /// <summary>It has no account, or that is gone: it comes along.</summary>
    IsNobodys,
}
