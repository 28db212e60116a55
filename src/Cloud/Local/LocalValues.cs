/*
 * Gives the stored remote values wrapped as an update, and where there are none yet first writes a
 * file with both store IDs set to "0".
 */
using System.Text.Json.Nodes;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>Remote values, from a file that anybody may edit.</summary>
internal sealed class LocalValues(LocalFolder folder)
{
    private const string File = "remote-values";

    public HttpContent Answer()
    {
        var values = folder.Read(File);
        if (values is null)
            folder.Write(File, values = new JsonObject { ["playStoreID"] = "0", ["appStoreID"] = "0" });
        return Calls.Json(new JsonObject { ["entries"] = values, ["state"] = "UPDATE" });
    }
}
