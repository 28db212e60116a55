using System.Text.Json.Nodes;

namespace Lumenwise.Cloud.Local;

/// <summary>Who may do what with documents. The file documents.rules says the same to the service.</summary>
internal static class DocumentRules
{
    /// <summary>One document, whether it exists or not.</summary>
    public static bool MayRead(string caller, IReadOnlyList<string> path) => IsOwn(caller, path) || path is
        ["players", _, "profiles", _] or
        ["players", _, "profiles", _, "profileInfo", "avatarData"];

    /// <summary>All documents of a collection.</summary>
    public static bool MayList(string caller, IReadOnlyList<string> path) => IsOwn(caller, path);

    /// <summary>The fields before are none for a new document, those after for one that is deleted.</summary>
    public static bool MayWrite(string caller, IReadOnlyList<string> path, JsonObject? before, JsonObject? after) =>
        IsOwn(caller, path) || path switch
        {
            // An invitation, sent in one's own name.
            ["players", _, "invitesInfo", _] => Names(after, caller) && (before is null || Names(before, caller)),
            // Who accepts one writes a row of one's own into the tribe.
            ["players", _, "profiles", _, "tribesInfo", _, "playersInfo", var member] => member == caller,
            _ => false,
        };

    private static bool IsOwn(string caller, IReadOnlyList<string> path) => path is ["players", var owner, ..] && owner == caller;

    private static bool Names(JsonObject? fields, string caller) => (string?)fields?["ownerEmailId"]?["stringValue"] == caller;
}
