using System.Collections.Frozen;
using System.Text.Json.Nodes;

namespace Lumenwise.Cloud.Local;

/// <summary>Who may do what with documents. The file documents.rules says the same to the service.</summary>
/// <param name="caller">Who asks.</param>
/// <param name="now">The fields of a document as it is; none if it isn't there.</param>
/// <param name="then">The same for when all is done that he asks for.</param>
internal sealed class DocumentRules(string caller, Func<IEnumerable<string>, JsonObject?> now, Func<IEnumerable<string>, JsonObject?> then)
{
    // How many letters there is room for.
    private static readonly FrozenDictionary<string, int> letter = new Dictionary<string, int>
    {
        ["tribeId"] = 40, ["tribeName"] = 40, ["ownerEmailId"] = 400, ["ownerStarProfileName"] = 40, ["avatarData"] = 400,
    }.ToFrozenDictionary();

    private static readonly FrozenDictionary<string, int> row = new Dictionary<string, int> { ["emailId"] = 400, ["starProfileName"] = 40, ["avatarData"] = 400 }.ToFrozenDictionary();
    private static readonly FrozenDictionary<string, int> sign = new Dictionary<string, int> { ["tribeId"] = 40 }.ToFrozenDictionary();

    /// <summary>One document, whether it exists or not.</summary>
    public bool MayRead(IReadOnlyList<string> path) => MayList(path) || path switch
    {
        ["players", _, "profiles", _] or ["players", _, "profiles", _, "profileInfo", "avatarData"] => now([.. path.Take(4), "friends", caller]) is not null,
        ["players", _, "senders", var sender] => sender == caller,
        _ => false,
    };

    /// <summary>All documents of a collection.</summary>
    public bool MayList(IReadOnlyList<string> path) => path is ["players", var owner, ..] && owner == caller;

    public bool MayWrite(IReadOnlyList<string> path)
    {
        var (before, after) = (now(path), then(path));
        return MayList(path) || path switch
        {
            // Whoever goes takes himself out.
            ["players", _, "profiles", _, "friends", var friend] => friend == caller && after is null,
            // Who says yes to a letter writes a row of his own into that tribe, as long as it is there and the letter holds.
            ["players", _, "profiles", _, "tribesInfo", var tribe, "playersInfo", var member] => member == caller
                && (after is null || IsStaying() && Fits(after, row) && Text(after, "emailId") == member && Text(now([.. path.Take(4), "friends", member]), "tribeId") == tribe && now(path.Take(6)) is not null),
            // An invitation comes in the sender's own name. There is one from each: beside it stands which.
            ["players", _, "invitesInfo", var tribe] => (before is null || Text(before, "ownerEmailId") == caller)
                && (after is null || IsStaying() && Fits(after, letter) && Text(after, "ownerEmailId") == caller && Text(after, "tribeId") == tribe && tribe.All(char.IsAsciiLetterOrDigit) && Text(then([.. path.Take(2), "senders", caller]), "tribeId") == tribe),
            // A sign without a letter is the family's "no", and stays.
            ["players", _, "senders", var sender] => sender == caller && (after is null || IsStaying() && Fits(after, sign))
                && (before is null || Text(before, "tribeId") is { } last && (Text(after, "tribeId") == last || last.Length > 0 && then([.. path.Take(2), "invitesInfo", last]) is null)),
            _ => false,
        };
    }

    // Letters and rows outlive an account that isn't there to take them back. While it is being deleted it says so.
    private bool IsStaying() => now(["players", caller]) is { } account && Text(account, "endingDeviceId") is null or "";

    // Nothing but these texts, and no longer than this.
    private static bool Fits(JsonObject fields, FrozenDictionary<string, int> texts) =>
        fields.All(field => texts.ContainsKey(field.Key)) && texts.All(text => text.Key == "avatarData" && !fields.ContainsKey(text.Key) || Text(fields, text.Key)?.Length <= text.Value);

    private static string? Text(JsonObject? fields, string name) => (string?)fields?[name]?["stringValue"];
}
