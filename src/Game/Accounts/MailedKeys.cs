using System.Security.Cryptography;
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts;

/// <summary>The keys that were mailed lately. Whoever types one has read the mail, also if he has closed the game for that. Each is kept as a salted hash.</summary>
public static class MailedKeys
{
    private const string Preference = "MailedKeys";
    private const int HashRounds = 50_000;

    private static readonly TimeSpan life = TimeSpan.FromDays(1);

    /// <summary>What a typed key is worth for this address.</summary>
    public static KeyWorth Judge(EmailType kind, string address, string typed)
    {
        var known = Read().FindAll(key => key.kind == kind);
        var own = known.FindAll(key => key.IsFor(address));
        if (own.Count == 0)
            return known.Count > 0 ? KeyWorth.IsAnothers : KeyWorth.None;

        // The newest that has surely left makes those before it worth nothing.
        var found = own.FindLastIndex(key => CryptographicOperations.FixedTimeEquals(Convert.FromBase64String(key.hash), Hash(key, typed)));
        return found < 0 ? KeyWorth.None : found >= own.FindLastIndex(key => key.hasLeft) ? KeyWorth.Opens : KeyWorth.IsOutdated;
    }

    /// <summary>Whether a mail has surely left for this address whose key is still good.</summary>
    public static bool IsWaitedFor(EmailType kind, string address) => Read().Exists(key => key.kind == kind && key.hasLeft && key.IsFor(address));

    /// <summary>Each key opens once: from now on those of this kind are worth nothing.</summary>
    public static void Forget(EmailType kind) => Write(Read().FindAll(key => key.kind != kind));

    /// <summary>Nothing stays of a key that is too old, nor of whom it was mailed to.</summary>
    internal static void Tidy() => Write(Read());

    /// <summary>A key is on its way. Call the answer when its mail has surely left.</summary>
    internal static Action Add(EmailType kind, string address, string key)
    {
        var fresh = new MailedKey { kind = kind, address = address.ToLowerInvariant(), salt = Convert.ToBase64String(RandomNumberGenerator.GetBytes(16)), mailedAt = Run.Current.Clock.UtcNow.Ticks };
        fresh.hash = Convert.ToBase64String(Hash(fresh, key));
        Write([.. Read(), fresh]);
        return () =>
        {
            var all = Read();
            all.Find(known => known.salt == fresh.salt)?.hasLeft = true;
            Write(all);
        };
    }

    // On another device it opens nothing.
    private static byte[] Hash(MailedKey key, string typed) =>
        Rfc2898DeriveBytes.Pbkdf2($"{Device.Id} {key.kind} {key.address} {KeyWords.Plain(typed)}", Convert.FromBase64String(key.salt), HashRounds, HashAlgorithmName.SHA256, outputLength: 32);

    private static List<MailedKey> Read()
    {
        var oldest = Run.Current.Clock.UtcNow - life;
        var all = Records.Read<List<MailedKey>>(Run.Current.Preferences.GetText(Preference)) ?? [];
        return all.FindAll(key => key.mailedAt > oldest.Ticks);
    }

    private static void Write(List<MailedKey> all)
    {
        if (all.Count > 0)
            Run.Current.Preferences.Set(Preference, Records.ToText(all));
        else
            Run.Current.Preferences.Delete(Preference);
    }

    private sealed class MailedKey
    {
        public EmailType kind;
        public string address = "";
        public string salt = "";
        public string hash = "";
        public long mailedAt; // in ticks
        public bool hasLeft;

        public bool IsFor(string mail) => address == mail.ToLowerInvariant();
    }
}

public enum KeyWorth
{
    None,
    Opens,

    /// <summary>A newer one has gone to this address since. Its mail may still be on its way.</summary>
    IsOutdated,

    /// <summary>None has gone to this address, but one to another.</summary>
    IsAnothers,
}
