using System.Net;

namespace Lumenwise.Cloud.Local;

/// <summary>A mail of the game in its own words, once as plain text and once with colours.</summary>
internal sealed record Letter(string Subject, string Text, string Html)
{
    /// <summary>The letter of this kind, with what it has to say in it: {sKey} for instance.</summary>
    public static Letter Of(string kind, IReadOnlyDictionary<string, string> values)
    {
        if (Read($"{kind}.txt") is not { } text || Read($"{kind}.html") is not { } html)
            throw CloudException.Invalid($"There is no mail \"{kind}\".");

        foreach (var (name, value) in values)
            (text, html) = (text.Replace($"{{{name}}}", value), html.Replace($"{{{name}}}", WebUtility.HtmlEncode(value)));
        var lines = text.Split('\n', 2);
        return new Letter(lines[0].Trim(), lines[1].Trim('\r', '\n'), html);
    }

    private static string? Read(string name)
    {
        using var file = typeof(Letter).Assembly.GetManifestResourceStream($"Mails/{name}");
        return file is null ? null : new StreamReader(file).ReadToEnd();
    }
}
