using System.Security.Cryptography;
using System.Text;

namespace Lumenwise.Engine.Sound;

/// <summary>Finds what a character says by the words alone. tools/voice makes these recordings.</summary>
public static class SpokenLine
{
    /// <summary>Tells what nobody else says.</summary>
    public const string Teller = "Teller";

    /// <summary>"voice/Dozu/4f1d2a9c": the sound's name, made from what is said and the name of the object that says it.</summary>
    public static string NameOf(string? speaker, string text) =>
        $"voice/{speaker ?? Teller}/{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)).AsSpan(0, 4))}";
}
