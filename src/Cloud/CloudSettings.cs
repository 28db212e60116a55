using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lumenwise.Cloud;

/// <summary>Where the cloud is and who asks. An address that is not set leads to the cloud inside the program.</summary>
public sealed class CloudSettings
{
    private const string Inside = $"https://{Local.LocalCloud.Host}/";

    private readonly string? makersMail;
    private readonly string? makersKey;

    /// <summary>Asks for each setting by its name.</summary>
    public CloudSettings(Func<string, string?> find)
    {
        Project = find("project") ?? "lumenwise";
        Key = find("key") ?? "none";
        AppId = find("appId") ?? "";
        Accounts = Address("accounts");
        Tokens = Address("tokens");
        Documents = Address("documents");
        EventLog = Address("eventLog");
        Functions = Address("functions");
        RemoteValues = Address("remoteValues");
        Files = Address("files");
        Speech = Address("speech");
        Scores = Address("scores");
        ScoresWriteCode = find("scoresWrite") ?? "pilots";
        ScoresReadCode = find("scoresRead") ?? "pilots";
        Probe = Address("probe");
        GamePacks = find("gamePacks") ?? $"{Inside}web";
        TimeOut = TimeSpan.FromSeconds(Number("timeOut", 20));
        MailServer = find("mailServer");
        MailPort = Number("mailPort", 587);
        MailUser = find("mailUser");
        MailPassword = find("mailPassword");
        MailSender = find("mailSender") ?? Local.Outbox.Sender;
        MailRecipient = find("mailRecipient") ?? "makers@lumenwise.invalid";
        makersMail = find("credential_id");
        makersKey = find("credential_key");

        string Address(string name)
        {
            var address = find(name) ?? $"{Inside}{name}";
            return Uri.TryCreate(address, UriKind.Absolute, out var page) && page.Scheme is "https" or "http"
                ? address
                : throw new InvalidDataException($"\"{name}\" must be an address like https://example.com, not \"{address}\".");
        }

        int Number(string name, int usual) => find(name) is not { } text ? usual
            : int.TryParse(text, out var number) && number > 0 ? number
            : throw new InvalidDataException($"\"{name}\" must be a whole number, not \"{text}\".");
    }

    /// <summary>Whether this address leads to the cloud inside the program, so that nothing leaves the machine.</summary>
    public static bool IsInside(string address) => address.StartsWith(Inside, StringComparison.Ordinal);

    public string Project { get; }
    public string AppId { get; }
    public string Accounts { get; }
    public string Tokens { get; }
    public string Documents { get; }
    public string EventLog { get; }
    public string Functions { get; }
    public string RemoteValues { get; }

    /// <summary>Where files are kept: the address of the bucket.</summary>
    public string Files { get; }

    public string Speech { get; }

    /// <summary>The web leaderboard.</summary>
    public string Scores { get; }

    /// <summary>Names the board there for whoever adds to it.</summary>
    public string ScoresWriteCode { get; }

    /// <summary>Names the same board for whoever reads it.</summary>
    public string ScoresReadCode { get; }

    /// <summary>A page that answers whenever the internet can be reached.</summary>
    public string Probe { get; }

    /// <summary>Where mini-games lie that are loaded from the net.</summary>
    public string GamePacks { get; }

    /// <summary>How long a call waits while nothing moves.</summary>
    public TimeSpan TimeOut { get; }

    /// <summary>None: mails are put into the outbox of the cloud inside the program.</summary>
    public string? MailServer { get; }

    public int MailPort { get; }
    public string? MailUser { get; }
    public string MailSender { get; }
    public string MailRecipient { get; }

    internal string Key { get; }
    internal string? MailPassword { get; }

    /// <summary>Whether the makers have agreed on this pair: it is good where a mailed key is asked for. Without the settings none is.</summary>
    public bool IsMaker(string mail, string key) => makersMail is { Length: > 0 } && makersKey is { Length: > 0 } && (mail, key) == (makersMail, makersKey);

    /// <summary>
    /// Reads a JSON file of names and values, if there is one. A variable of the environment comes first: "mailUser" is LUMENWISE_MAILUSER there.
    /// </summary>
    /// <exception cref="InvalidDataException">There is a mistake in them.</exception>
    public static CloudSettings Read(string path)
    {
        var file = File.Exists(path) ? Parse(path) : [];
        var settings = new CloudSettings(name =>
        {
            file.Remove(name, out var value);
            return Environment.GetEnvironmentVariable($"LUMENWISE_{name.ToUpperInvariant()}") ?? value?.ToString();
        });
        if (file.Count > 0)
            throw new InvalidDataException($"There is no setting \"{file.First().Key}\".");

        // Or the keys for grown-ups would lie on this computer, for any child to read.
        return IsInside(settings.Accounts) || !IsInside(settings.Functions) ? settings : throw new InvalidDataException("\"functions\" must be set where \"accounts\" is.");
    }

    private static JsonObject Parse(string path)
    {
        try
        {
            var comments = new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, AllowDuplicateProperties = false };
            return JsonNode.Parse(HeldFiles.Read(() => File.ReadAllText(path)), null, comments) as JsonObject ?? throw new InvalidDataException("The file holds no settings.");
        }
        catch (JsonException e)
        {
            throw new InvalidDataException(e.LineNumber is { } line ? $"Line {line + 1} can't be read." : "A setting stands there twice.", e);
        }
    }
}
