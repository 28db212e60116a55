using System.IO.Compression;

namespace Lumenwise.Engine.Content;

/// <summary>Where authored files lie. Names are paths with "/", and never lead out of it.</summary>
public abstract class ContentSource
{
    /// <summary>All that lie there, in order.</summary>
    public abstract IEnumerable<string> Names { get; }

    /// <summary>None if there is no such file.</summary>
    public abstract byte[]? Read(string name);

    /// <summary>What lies in a folder here, or in a zip file.</summary>
    public ContentSource Part(string name) => Read(name) is { } zip ? new ContentZip(name, zip) : new ContentPart(this, $"{name}/");

    /// <summary>A folder, or that folder zipped.</summary>
    public static ContentSource Open(string path) => Directory.Exists(path) ? new ContentFolder(path) : new ContentZip(path, File.ReadAllBytes(path));
}

public sealed class ContentFolder(string folder) : ContentSource
{
    private readonly string root = System.IO.Path.GetFullPath(folder) + System.IO.Path.DirectorySeparatorChar;

    public string Path => root;

    public override IEnumerable<string> Names => Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories)
        .Select(file => file[root.Length..].Replace(System.IO.Path.DirectorySeparatorChar, '/'))
        .Order(StringComparer.Ordinal);

    public override byte[]? Read(string name)
    {
        // A name can come from a downloaded file.
        var path = name.Contains('\0') ? "" : System.IO.Path.GetFullPath(System.IO.Path.Combine(root, name));
        return path.StartsWith(root, StringComparison.Ordinal) && File.Exists(path) ? File.ReadAllBytes(path) : null;
    }
}

internal sealed class ContentPart(ContentSource whole, string folder) : ContentSource
{
    public override IEnumerable<string> Names => whole.Names.Where(name => name.StartsWith(folder)).Select(name => name[folder.Length..]);

    public override byte[]? Read(string name) => name.Split('/').Contains("..") ? null : whole.Read(folder + name);
}

/// <summary>A zipped folder, perhaps a downloaded one. A broken one is a mistake that names it, and never more.</summary>
public sealed class ContentZip : ContentSource
{
    // More than any authored file has: a small zip could unpack to more than the memory holds.
    private const int LargestFile = 64 << 20;

    private readonly Dictionary<string, ZipArchiveEntry> entries = [];
    private readonly string label;

    /// <param name="label">Names it in messages.</param>
    public ContentZip(string label, byte[] bytes)
    {
        this.label = label;
        try
        {
            foreach (var entry in new ZipArchive(new MemoryStream(bytes)).Entries)
                if (!entry.FullName.EndsWith('/'))
                    entries[entry.FullName] = entry;
        }
        catch (Exception e) when (IsDamage(e))
        {
            throw new ContentException($"{label}: this is no zip file, or a damaged one.");
        }
    }

    public override IEnumerable<string> Names => entries.Keys.Order(StringComparer.Ordinal);

    public override byte[]? Read(string name)
    {
        if (!entries.TryGetValue(name, out var entry))
            return null;

        try
        {
            if (entry.Length > LargestFile)
                throw new InvalidDataException();

            // What it unpacks to may be longer or shorter than it says.
            var bytes = new byte[entry.Length];
            lock (entries) // a worker reads recordings
            {
                using var unpacked = entry.Open();
                unpacked.ReadExactly(bytes);
                return unpacked.ReadByte() < 0 ? bytes : throw new InvalidDataException();
            }
        }
        catch (Exception e) when (IsDamage(e))
        {
            throw new ContentException($"{label}: {name} is damaged, or too large.");
        }
    }

    private static bool IsDamage(Exception e) => e is IOException or InvalidDataException or NotSupportedException or ArgumentException or OverflowException;
}
