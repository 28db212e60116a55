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

    /// <summary>These words as somebody says them, or the teller; none if they were never recorded.</summary>
    public static Clip? FindLine(this Bundle content, string text, string? speaker = null) => content.Find<Clip>(NameOf(speaker, text));
}
