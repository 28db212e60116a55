/*
 * Gives screens one static way in to the tribes and keeps nothing itself: each call and each
 * callback slot is passed on to the current TribeDocuments. The slots come back by reference, so a
 * screen changes the very field that lies there. Creating, deleting, inviting, answering and
 * removing hand back a task with a bool; the fetches hand back nothing to wait for.
 */
using Lumenwise.Game.Sync.Tribes;

namespace Lumenwise.Game.Sync;

// What screens ask of the tribes, and hear of them: TribeDocuments does it.
public sealed partial class FirestoreManager
{
    /// <summary>
    /// Being a ref, it takes += and -= like a plain field, but a bare = throws out what other
    /// screens have put there. It is null while nobody listens.
    /// </summary>
    public static ref Action? OnTribeCreationSuccess => ref Tribes.Creation.Success;
    public static ref Action? OnTribeCreationFail => ref Tribes.Creation.Fail;
    public static ref Action? OnTribeDeletionSuccess => ref Tribes.Deletion.Success;
    public static ref Action? OnTribeDeletionFail => ref Tribes.Deletion.Fail;
    public static ref Action? OnTribesInfoListFetchSuccess => ref Tribes.TribesFetch.Success;
    public static ref Action? OnTribesInfoListFetchFail => ref Tribes.TribesFetch.Fail;
    public static ref Action? OnPlayerInfoListFetchSuccess => ref Tribes.PlayersFetch.Success;
    public static ref Action? OnPlayerInfoListFetchFail => ref Tribes.PlayersFetch.Fail;
    public static ref Action? OnSendInviteSuccess => ref Tribes.Invitation.Success;
    public static ref Action? OnSendInviteFail => ref Tribes.Invitation.Fail;
    public static ref Action? OnInvitesInfoListFetchSuccess => ref Tribes.InvitesFetch.Success;
    public static ref Action? OnInvitesInfoListFetchFail => ref Tribes.InvitesFetch.Fail;
    public static ref Action<InviteResponseInfo, bool>? OnSendInvitesResponseInfoSuccess => ref Tribes.Response.Success;
    public static ref Action<InviteResponseInfo, bool>? OnSendInvitesResponseInfoFail => ref Tribes.Response.Fail;
    public static ref Action? OnPlayerRemovedFromTribeSuccess => ref Tribes.Removal.Success;
    public static ref Action? OnPlayerRemovedFromTribeFail => ref Tribes.Removal.Fail;

    /// <summary>
    /// Looked up anew at each use: a handler stays with the object that was current when it was
    /// added.
    /// </summary>
    private static TribeDocuments Tribes => TribeDocuments.Current;

    public static Task<bool> CreateTribe(string tribeName) => Tribes.CreateTribe(tribeName);
    public static Task<bool> DeleteTribe(string tribeId) => Tribes.DeleteTribe(tribeId);
    public static Task<bool> SendInvite(string emailId, InviteInfo inviteInfo) => Tribes.SendInvite(emailId, inviteInfo);
    public static Task<bool> AcceptInvite(InviteResponseInfo inviteResponseInfo) => Tribes.AcceptInvite(inviteResponseInfo);
    public static Task<bool> RejectInvite(InviteResponseInfo inviteResponseInfo) => Tribes.RejectInvite(inviteResponseInfo);
    public static Task<bool> RemovePlayerFromTribe(string tribeId, string emailId) => Tribes.RemovePlayerFromTribe(tribeId, emailId);
    /// <summary>
    /// Async void: the caller goes on at the first wait, and a try around the call doesn't catch
    /// what the fetch throws.
    /// </summary>
    public static async void GetTribesInfoList() => await Tribes.FetchTribes();
    public static async void GetInvites() => await Tribes.FetchInvites();

    /// <summary>Fetches the tribes, then the invitations.</summary>
    public static async void GetLeaderboardInfo()
    {
        // The invitations are asked for only when this has ended; if it throws, they are not
        // fetched at all.
        await Tribes.FetchTribes();
        await Tribes.FetchInvites();
    }
}
