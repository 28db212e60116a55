/*
 * Stores, replaces or deletes a file whose name begins with "save-data/" and its owner, for that
 * owner alone; it hands no contents out.
 */
using System.Text.Json.Nodes;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>Files that accounts keep under "save-data/" and their own address.</summary>
internal sealed class LocalFiles(LocalFolder folder, LocalTokens tokens)
{
    public HttpContent? Answer(LocalCall call)
    {
        var name = (call.Query["name"] ?? call.Path[^1]).Split('/');
        // Needs something after the owner. Whoever isn't signed in has no caller name, which
        // equals no owner.
        if (name is not ["save-data", var owner, _, ..] || tokens.Caller(call) != owner)
            throw CloudException.Denied("These are somebody else's files.");

        var file = $"files/{LocalFolder.Name(name)}";
        if (call.Method == HttpMethod.Delete)
            return folder.DeleteFile(file) ? null : throw CloudException.Missing("There is no such file.");

        // Whatever isn't a deletion ends here and replaces an earlier file.
        folder.WriteFile(file, call.Content);
        return Calls.Json(new JsonObject { ["name"] = string.Join('/', name), ["size"] = $"{call.Content.Length}" });
    }
}
