using Lumenwise.Cloud;
using Lumenwise.Game.Journal;
using Lumenwise.Game.Saves;
using Lumenwise.Game.Sync;

namespace Lumenwise.Game.Accounts;

public sealed partial class FirebaseManager
{
    /// <summary>1: the player has asked for the end of his account, and nobody knows whether it came.</summary>
    private const string EndingKey = "IsAccountEnding";

    /// <summary>The address of the account that can be deleted: the one that is signed in, or one that is perhaps gone and has left its game here. Else an empty text.</summary>
    internal static string AccountToDelete => UserName.Length > 0 ? UserName : Run.Current.Preferences.GetInt(EndingKey) == 1 ? Owner : "";

    /// <summary>Deletes the account with everything that belongs to it: in the cloud, then here. False: some of it may still be there, and nothing here has changed.</summary>
    public static Task<bool> DeleteUserAccount() => FirebaseManager.Instance.DeleteAll();

    /// <summary>The account goes on elsewhere. Here nothing stays of it, nor of the children.</summary>
    public static void EmptyDevice()
    {
        FirebaseManager.Instance.Leave(new Standing.Out(NextTry.Online));
        PersistentEngineManager.ResetAndDeleteAllData();
        Run.Current.Log.Forget();
    }

    private async Task<bool> DeleteAll()
    {
        var name = Owner;
        var owner = standing.Account ?? new CredentialInfo(name, await ReadKey(name) ?? "");
        Run.Log.Write("Deleting user account");
        var isSecondTry = Run.Preferences.GetInt(EndingKey) == 1;
        Run.Preferences.Set(EndingKey, 1);
        try
        {
            await Delete(owner, isSecondTry);
        }
        catch (CloudException refusal)
        {
            // Perhaps it is gone, and only the answer was lost. Nothing is sent before somebody has signed in to it again.
            Run.Log.Write($"Account deletion process failed - {refusal.Message}");
            Leave();
            return false;
        }

        if (IsDestroyed)
            return false; // the game has ended: what lies here is asked for again

        Run.Log.Write("User account deleted successfully.");
        EmptyDevice();
        FirebaseFunctionsManager.SendMailForUserAccountDeletion(owner.userName);
        OnFirebaseAccountDeletionComplete?.Invoke();
        return true;
    }

    // Only who knows the key may delete the account. Until that is proved nothing goes.
    private async Task Delete(CredentialInfo owner, bool isSecondTry)
    {
        try
        {
            await Run.Cloud.Accounts.SignIn(owner.userName, owner.Password);
        }
        catch (CloudException refusal) when (refusal.Error == AuthError.UserNotFound)
        {
            return; // it is gone: it went last
        }
        catch (CloudException refusal) when (isSecondTry && refusal.Error == AuthError.WrongPassword)
        {
            // Some services don't tell a wrong key from an account that is gone. Only that one can be made anew, and then goes for good.
            try
            {
                await Run.Cloud.Accounts.Create(owner.userName, owner.Password);
            }
            catch (CloudException refused) when (refused.IsMailUnread)
            {
                return; // nor can it be made so easily
            }
        }

        await FirestoreManager.Instance.DeleteUserData(() => Run.Cloud.Accounts.Delete());
    }
}
