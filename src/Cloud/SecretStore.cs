using System.Security.Cryptography;
using System.Text.Json;
using Lumenwise.Cloud.Keys;

namespace Lumenwise.Cloud;

/// <summary>
/// Keeps the secret keys of accounts on this device, in an encrypted file that only its owner can read. Each belongs to the service that it was made for: settings that
/// come along with somebody else's saved game don't get it.
/// </summary>
public sealed class SecretStore
{
    private const int KeySize = 32; // bytes, as the two below
    private const int NonceSize = 12;
    private const int TagSize = 16;

    private readonly string file;
    private readonly string service;
    private readonly IReadOnlyList<KeyPlace> places;

    internal SecretStore(string file, string service)
    {
        (this.file, this.service, places) = (file, service, KeyPlace.For(file));
        if (ReadFile() is { } content && ReadPlain(content) is { } old)
            TryWrite(old);
    }

    /// <summary>The secret key of a user, or none.</summary>
    public string? Read(string user)
    {
        var keys = ReadAll();
        if (keys.Remove(user, out var old)) // older versions knew no service
        {
            keys[NameOf(user)] = old;
            TryWrite(keys);
        }

        return keys.GetValueOrDefault(NameOf(user));
    }

    public void Store(string user, string key)
    {
        var keys = ReadAll();
        keys.Remove(user);
        keys[NameOf(user)] = key;
        Write(keys);
    }

    public void Remove(string user)
    {
        var keys = ReadAll();
        if (keys.Remove(user) | keys.Remove(NameOf(user)))
            Write(keys);
    }

    /// <summary>Forgets the keys of all users.</summary>
    public void Clear() => Disk.Delete(file);

    private string NameOf(string user) => $"{user} {service}";

    // Where nothing can be written the old form stays.
    private bool TryWrite(Dictionary<string, string> keys)
    {
        try
        {
            Write(keys);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    // Damaged, or without its key: the player signs in once more.
    private Dictionary<string, string> ReadAll()
    {
        if (ReadFile() is not { } content)
            return [];

        return ReadPlain(content) ?? places.Select(place => place.Find()).OfType<byte[]>().Select(key => Decrypt(content, key)).FirstOrDefault(keys => keys is not null) ?? [];
    }

    // It may belong to somebody else: to the one who has once started the game as the computer's master.
    private byte[]? ReadFile()
    {
        try
        {
            return File.Exists(file) ? HeldFiles.Read(() => File.ReadAllBytes(file)) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    // Older versions wrote the texts as they are.
    private static Dictionary<string, string>? ReadPlain(byte[] content)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(content);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static Dictionary<string, string>? Decrypt(byte[] content, byte[] key)
    {
        if (content.Length < NonceSize + TagSize || key.Length != KeySize)
            return null;

        try
        {
            var text = new byte[content.Length - NonceSize - TagSize];
            using var cipher = new AesGcm(key, TagSize);
            cipher.Decrypt(content.AsSpan(0, NonceSize), content.AsSpan(NonceSize + TagSize), content.AsSpan(NonceSize, TagSize), text);
            return ReadPlain(text);
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    private void Write(Dictionary<string, string> keys)
    {
        var text = JsonSerializer.SerializeToUtf8Bytes(keys);
        var content = new byte[NonceSize + TagSize + text.Length];
        RandomNumberGenerator.Fill(content.AsSpan(0, NonceSize));
        using var cipher = new AesGcm(FindKey(), TagSize);
        cipher.Encrypt(content.AsSpan(0, NonceSize), text, content.AsSpan(NonceSize + TagSize), content.AsSpan(NonceSize, TagSize));
        OwnFile.Write(file, content);
    }

    private byte[] FindKey()
    {
        // The file is there because the key store was shut once, and it may be so again.
        if (places.Reverse().Select(place => place.Find()).FirstOrDefault(key => key is { Length: KeySize }) is { } known)
            return known;

        var made = RandomNumberGenerator.GetBytes(KeySize);
        return places.Any(place => place.TryKeep(made)) ? made : throw new IOException($"There is no place for a key beside {file}.");
    }
}
