using System.Globalization;
using Lumenwise.Cloud;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts;

/// <summary>Has mails written: with the key of a new account, and the last one when an account is gone.</summary>
public sealed class FirebaseFunctionsManager : Component
{
    /// <summary>A file of words for keys, one a line.</summary>
    public required string textAsset;

    /// <summary>Said of a mail that can't leave the computer, with the folder where it lies.</summary>
    public string keptMail = "This game can't send mails yet. They lie in the folder\n{0}";

    // All that went to one address. The newest that has surely left makes those before it worth nothing.
    private readonly List<string> secretKeys = [];
    private int newest;
    private string keyOwner = "";

    /// <summary>Whether this is the key that was last mailed, and this the address that it went to: so whoever types both has read the mail.</summary>
    public static bool IsMailed(string mailID, string key) => HasMailed(mailID) && FirebaseFunctionsManager.Instance is var keys && keys.secretKeys.LastIndexOf(key) >= keys.newest;

    /// <summary>Whether a newer key has gone to this address since. Its mail may still be on its way.</summary>
    public static bool IsOutdated(string mailID, string key) => HasMailed(mailID) && FirebaseFunctionsManager.Instance.secretKeys.Contains(key) && !IsMailed(mailID, key);

    /// <summary>Whether a key has gone to this address.</summary>
    public static bool HasMailed(string mailID) => FirebaseFunctionsManager.Instance.keyOwner == mailID;

    /// <summary>What to say of a mail: that it is sent; or where it lies, if the service can't send any.</summary>
    public static string TellOf(string? service, string sent) => GameCloud.FindOutbox(Run.Current, service) is { } outbox
        ? string.Format(CultureInfo.InvariantCulture, FirebaseFunctionsManager.Instance.keptMail, outbox)
        : sent;

    /// <summary>Mails a new key. Any that was mailed before is worth nothing from now on.</summary>
    public static async void SendMailForRegistration(string mailID)
    {
        var keys = FirebaseFunctionsManager.Instance;
        var secretKey = KeyWords.Draw(keys.textAsset);
        if (!HasMailed(mailID))
        {
            keys.secretKeys.Clear();
            (keys.keyOwner, keys.newest) = (mailID, 0);
        }

        keys.secretKeys.Add(secretKey);
        UserAuthenticationUI.SetResponseText($"Sending mail to {mailID}", true);
        if (!await SendMail(mailID, EmailType.SecretKeyForNewUser, new() { ["sKey"] = secretKey }))
        {
            UserAuthenticationUI.DisplayResponseText($"Sending mail to {mailID} failed", true);
            return;
        }

        keys.newest = Math.Max(keys.newest, keys.secretKeys.LastIndexOf(secretKey));
        NoteMail();
        UserAuthenticationUI.DisplayMailed(Run.Current.Cloud.Settings.Functions, "An email has been sent with the Secret Key.<br>Please keep this safe for future logins.");
    }

    /// <summary>Tells the owner that his account is gone. The device forgets his address with all the rest, also where its log has it.</summary>
    internal static async void SendMailForUserAccountDeletion(string mailId)
    {
        var run = Run.Current;
        await SendMail(mailId, EmailType.AccountDeletion, []);
        run.Log.Forget();
    }

    /// <summary>Whose address it is, and whether he agrees to anything, isn't known yet.</summary>
    internal static void NoteMail() => Chronicle.Tell($"{Chronicle.Prefix}EmailHandler", "EventEmailHandler", $"{EventEmailHandler.EmailSent}");

    private static async Task<bool> SendMail(string mailID, EmailType mailType, Dictionary<string, string> more)
    {
        var run = Run.Current;
        try
        {
            await run.Cloud.Functions.Call("sendMail", new Dictionary<string, string>(more) { ["mailType"] = $"{mailType}", ["mailID"] = mailID });
            run.Log.Write($"Mail sent successful to {mailID}");
            return true;
        }
        catch (CloudException refusal)
        {
            run.Log.Write($"Sending mail to {mailID} failed: {refusal.Message}");
            return false;
        }
    }
}

/// <summary>What a mail is about. Sent by name.</summary>
public enum EmailType
{
    SecretKeyForNonCloudSyncUser, SecretKeyForNewUser, SecretKeyForExistingUser, ForgotSecretKey, AccountDeletion,
}
