using System.Collections.Frozen;
using System.Text.Json.Nodes;

namespace Lumenwise.Cloud.Local;

/// <summary>Who may do what with documents. The file documents.rules says the same to the service.</summary>
internal static class DocumentRules
{
    // What an invitation holds, and the most letters that a child has to read there.
    private static readonly FrozenDictionary<string, int> letter = new Dictionary<string, int> { ["tribeName"] = 40, ["ownerStarProfileName"] = 40, ["avatarData"] = 400 }.ToFrozenDictionary();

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
            ["players", _, "invitesInfo", var tribe] => IsLetter(after, caller, tribe) && (before is null || Text(before, "ownerEmailId") == caller),
            // Who accepts one writes a row of one's own into the tribe.
            ["players", _, "profiles", _, "tribesInfo", _, "playersInfo", var member] => member == caller,
            _ => false,
        };

    private static bool IsOwn(string caller, IReadOnlyList<string> path) => path is ["players", var owner, ..] && owner == caller;

    // The invitation to a tribe as the game writes it, in the sender's own name. A child reads it: there is no room for more.
    private static bool IsLetter(JsonObject? fields, string caller, string tribe) =>
        Text(fields, "ownerEmailId") == caller && Text(fields, "tribeId") == tribe && fields!.Count == letter.Count + 2 && letter.All(part => Text(fields, part.Key)?.Length <= part.Value);

    private static string? Text(JsonObject? fields, string name) => (string?)fields?[name]?["stringValue"];
}
