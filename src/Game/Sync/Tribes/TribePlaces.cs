using Lumenwise.Cloud.Documents;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Sync.Tribes;

/// <summary>Where tribes, friends and letters lie in the cloud.</summary>
internal static class TribePlaces
{
    public const string TRIBES_INFO_COLLECTION = "tribesInfo";
    public const string PLAYERS_INFO_COLLECTION = "playersInfo";
    public const string FRIENDS_COLLECTION = "friends";
    public const string SENDERS_COLLECTION = "senders";
    private const string INVITES_COLLECTION = "invitesInfo";

    /// <summary>Into which tribe somebody was asked, and hasn't come yet. An empty text: he is in all that he was asked into.</summary>
    public const string ASKED = "tribeId";

    public static DocumentStore Documents => Run.Current.Cloud.Documents;
    public static string Own => FirestoreManager.Own;

    public static CollectionPath GetTribesCollectionReference(string profileName) => FirestoreManager.ProfileOf(Own, profileName).Collection(TRIBES_INFO_COLLECTION);

    public static DocumentPath GetTribesPlayerInfoDocumentReference(string userName, string userStarProfileName, string tribeId, string emailId) =>
        FirestoreManager.ProfileOf(Mail(userName), userStarProfileName).Collection(TRIBES_INFO_COLLECTION).Document(tribeId).Collection(PLAYERS_INFO_COLLECTION).Document(emailId);

    /// <summary>A child is seen by her friends alone: the cloud's rules ask for this document. Only her own family writes it, with a letter to him or a yes to his.</summary>
    public static DocumentPath FriendOf(string userName, string profileName, string friend) => FirestoreManager.ProfileOf(userName, profileName).Collection(FRIENDS_COLLECTION).Document(friend);

    public static CollectionPath InvitesOf(string emailId) => FirestoreManager.GetUserDataDocumentReference(Mail(emailId)).Collection(INVITES_COLLECTION);

    public static CollectionPath SignsOf(string mail) => FirestoreManager.GetUserDataDocumentReference(mail).Collection(SENDERS_COLLECTION);

    /// <summary>Beside somebody's letters: which one is from this account. An empty text: he has taken this family out, and gets none from here before he has asked it in himself.</summary>
    public static DocumentPath SignOf(string mail, string? sender = null) => SignsOf(mail).Document(sender ?? Own);

    public static Dictionary<string, object> Into(string tribe) => new() { [ASKED] = tribe };

    /// <summary>Accounts are written in small letters, however somebody types them.</summary>
    public static string Mail(string typed) => typed.Trim().ToLowerInvariant();
}
