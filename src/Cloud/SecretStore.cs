using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lumenwise.Cloud;

/// <summary>Keeps the secret keys of accounts on this device, in a file that only its owner can read.</summary>
public sealed class SecretStore
{
    private readonly string file;

    internal SecretStore(string file) => this.file = file;

    /// <summary>The secret key of a user, or none.</summary>
    public string? Read(string user) => ReadAll()[user]?.ToString();

    public void Store(string user, string key)
    {
        var keys = ReadAll();
        keys[user] = key;
        Write(keys);
    }

    public void Remove(string user)
    {
        var keys = ReadAll();
        if (keys.Remove(user))
            Write(keys);
    }

    /// <summary>Forgets the keys of all users.</summary>
    public void Clear() => File.Delete(file);

    private JsonObject ReadAll()
    {
        try
        {
            return File.Exists(file) ? JsonNode.Parse(File.ReadAllBytes(file)) as JsonObject ?? [] : [];
        }
        catch (JsonException)
        {
            return []; // damaged: the player signs in once more
        }
    }

    private void Write(JsonObject keys)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var fresh = $"{file}.new";
        File.Delete(fresh); // its rights would stay as they are
        var settings = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        // On Windows the folder of a user's own data keeps others out.
        if (!OperatingSystem.IsWindows())
            settings.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var stream = new StreamWriter(fresh, settings))
            stream.Write(keys.ToJsonString());
        File.Move(fresh, file, overwrite: true);
    }
}
