using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Lumenwise.Cloud.Documents;

namespace Lumenwise.Cloud.Local;

/// <summary>
/// Where the cloud inside the program keeps everything, as files that people can read. Several programs may use it at the same time: each call has it for itself.
/// </summary>
internal sealed class LocalFolder(string root)
{
    private const int LongestName = 150;

    /// <summary>In bytes. The player's own files may lie on the same disk: a few saves fit into half of it.</summary>
    private const int LeastRoom = 4 << 20;

    private static readonly JsonSerializerOptions readable = new()
    {
        WriteIndented = true,
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    private static readonly TimeSpan shortWait = TimeSpan.FromMilliseconds(2);

    /// <summary>Whatever the parts are called, the path stays inside the folder and suits every file system.</summary>
    public static string Name(params IEnumerable<string> parts) => string.Join('/', parts.Select(FileName));

    /// <summary>Waits until no other program is at work here. Let go as soon as possible.</summary>
    public async Task<IDisposable> Enter(CancellationToken cancel)
    {
        MakeFolder(root);
        var path = Path.Combine(root, "in-use");
        HeldFiles.Free(path);
        while (true)
        {
            try
            {
                return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException)
            {
                await Task.Delay(shortWait, cancel); // the other program has a clock of its own
            }
        }
    }

    public JsonObject? Read(string name) => ReadFile($"{name}.json") is { } content ? JsonNode.Parse(content) as JsonObject : null;

    /// <summary>The same for what nobody but this cloud writes. None also if it is damaged, as after a power failure: then it is made anew.</summary>
    public JsonObject? Find(string name) => TryRead(Path.Combine(root, $"{name}.json"));

    public void Write(string name, JsonObject content) => WriteFile($"{name}.json", Bytes(content));

    /// <summary>The same, but a power failure leaves the old file, too. The disk takes its time for that: do it seldom, or beside the game.</summary>
    public void WriteSafely(string name, JsonObject content) => WriteFile($"{name}.json", Bytes(content), isSafe: true);

    /// <summary>Fails where the disk is nearly full: the last room belongs to the game itself.</summary>
    public void ExpectRoom() => Disk.ExpectRoom(root, LeastRoom);

    public bool Delete(string name) => DeleteFile($"{name}.json");

    /// <summary>All that was written into a folder and can be read, in the order of their names.</summary>
    public IEnumerable<JsonObject> ReadAll(string folder)
    {
        var path = Path.Combine(root, folder);
        return Directory.Exists(path)
            ? Directory.GetFiles(path, "*.json").Order(StringComparer.Ordinal).Select(TryRead).OfType<JsonObject>()
            : [];
    }

    /// <summary>The same for all folders of this name anywhere below one.</summary>
    public IEnumerable<JsonObject> ReadBelow(string folder, string name)
    {
        var path = Path.Combine(root, folder);
        return Directory.Exists(path)
            ? Directory.GetDirectories(path, name, SearchOption.AllDirectories).Order(StringComparer.Ordinal).SelectMany(found => ReadAll(Path.GetRelativePath(root, found)))
            : [];
    }

    /// <summary>The files of a folder, the one whose name comes last before all others.</summary>
    public IEnumerable<byte[]> ReadFiles(string folder)
    {
        var path = Path.Combine(root, folder);
        return Directory.Exists(path) ? Directory.GetFiles(path).OrderDescending(StringComparer.Ordinal).Select(ReadWhole) : [];
    }

    public byte[]? ReadFile(string name)
    {
        var path = Path.Combine(root, name);
        return File.Exists(path) ? ReadWhole(path) : null;
    }

    /// <summary>A program that ends in the middle of this leaves the old file.</summary>
    public void WriteFile(string name, byte[] content, bool isSafe = false)
    {
        var path = Path.Combine(root, name);
        MakeFolder(Path.GetDirectoryName(path)!);
        try
        {
            using (var file = HeldFiles.Change(path, () => File.Create($"{path}.new")))
            {
                file.Write(content);
                file.Flush(flushToDisk: isSafe);
            }

            HeldFiles.Change(path, () => File.Move($"{path}.new", path, overwrite: true));
        }
        finally
        {
            Disk.Delete($"{path}.new"); // on a full disk, half a file would take the last room
        }
    }

    public bool DeleteFile(string name)
    {
        var path = Path.Combine(root, name);
        var existed = File.Exists(path);
        Disk.Delete(path);
        return existed;
    }

    /// <summary>Takes the place of what was called so.</summary>
    public void Move(string name, string newName) => HeldFiles.Change(Path.Combine(root, newName), () => File.Move(Path.Combine(root, name), Path.Combine(root, newName), overwrite: true));

    /// <summary>Adds to the end of a file. A full one becomes the older one before that. Fails at once if another program has it.</summary>
    public void Add(string name, string lines, string older, long longest)
    {
        var (path, olderPath) = (Path.Combine(root, name), Path.Combine(root, older));
        HeldFiles.Free(path, olderPath);
        if (Length(name) > longest)
            File.Move(path, olderPath, overwrite: true);
        File.AppendAllText(path, lines);
    }

    public long Length(string name) => new FileInfo(Path.Combine(root, name)) is { Exists: true } file ? file.Length : 0;

    private static byte[] Bytes(JsonObject content) => Encoding.UTF8.GetBytes(content.ToJsonString(readable));

    private static byte[] ReadWhole(string path) => HeldFiles.Read(() => File.ReadAllBytes(path));

    private static JsonObject? TryRead(string path)
    {
        try
        {
            return File.Exists(path) ? JsonNode.Parse(ReadWhole(path)) as JsonObject : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    // Mails and accounts are nobody else's business.
    private static void MakeFolder(string path)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(path);
        else
            Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    private static string FileName(string part)
    {
        var name = Uri.EscapeDataString(PathPart.Checked(part)).Replace("%40", "@").Replace("%20", " ");
        return name.Length <= LongestName
            ? name
            : $"{name[..LongestName]}~{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(part)))[..16]}";
    }
}
