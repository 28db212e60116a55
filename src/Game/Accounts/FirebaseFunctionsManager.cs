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

    // To prove an address the same one goes again. An account's key is drawn anew each time.
    private readonly Dictionary<(EmailType, string), string> secretKeys = [];

    /// <summary>What to say of a mail: that it is sent; or where it lies, if the service can't send any.</summary>
    public static string TellOf(string? service, string sent) => GameCloud.FindOutbox(Run.Current, service) is { } outbox
        ? string.Format(CultureInfo.InvariantCulture, FirebaseFunctionsManager.Instance.keptMail, outbox)
        : sent;

    /// <summary>Mails a new key. Any that was mailed before is worth nothing from now on.</summary>
    public static async void SendMailForRegistration(string mailID)
    {
        UserAuthenticationUI.SetResponseText($"Sending mail to {mailID}", true);
        if (await MailKey(mailID, EmailType.SecretKeyForNewUser))
            UserAuthenticationUI.DisplayMailed(Run.Current.Cloud.Settings.Functions, "An email has been sent with the Secret Key.<br>Please keep this safe for future logins.");
        else
            UserAuthenticationUI.DisplayResponseText($"Sending mail to {mailID} failed", true);
    }

    /// <summary>Mails a key that proves who reads the mail. False if it has hardly left.</summary>
    internal static async Task<bool> MailKey(string mailID, EmailType kind)
    {
        var (keys, place) = (FirebaseFunctionsManager.Instance, (kind, mailID));
        if (kind == EmailType.SecretKeyForNewUser || MailedKeys.Judge(kind, mailID, keys.secretKeys.GetValueOrDefault(place, "")) != KeyWorth.Opens)
            keys.secretKeys[place] = KeyWords.Draw(keys.textAsset);
        var hasLeft = MailedKeys.Add(kind, mailID, keys.secretKeys[place]);
        if (!await SendMail(mailID, kind, new() { ["sKey"] = keys.secretKeys[place] }))
            return false;

        hasLeft();
        NoteMail();
        return true;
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

    protected override void OnFirstFrame() => MailedKeys.Tidy();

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
    /// <summary>Its key proves an address, and is none of an account.</summary>
    SecretKeyForNonCloudSyncUser,

    /// <summary>Its key becomes that of an account.</summary>
    SecretKeyForNewUser,

    /// <summary>Its key opens the lock for grown-ups.</summary>
    SecretKeyForExistingUser,
    ForgotSecretKey,
    AccountDeletion,
}
