namespace Lumenwise.Game.Reading.Chats;

/// <summary>Where a chat is read: anywhere, or on the way through a tunnel.</summary>
public enum ChatType { normal, tunnel }

/// <summary>The first kind of page is only read; the others miss words.</summary>
public enum ChatPanels { chatPanel1, chatPanel2, chatPanel3 }

/// <summary>All chats with blanks. Their places in the list are written where they can be had.</summary>
[Folder("chats")]
public sealed class ComplexChats : Asset, IChecked
{
    public required List<ChatSystemInfo> chatSystemInfo;

    public IEnumerable<string> FindMistakes() =>
        from chat in chatSystemInfo
        from page in chat.panelInfo
        from mistake in FindMistakes(page)
        select $"{page.name}: {mistake}";

    private static IEnumerable<string> FindMistakes(PanelInfo page)
    {
        var blanks = page.Blanks;
        if (blanks.Count != page.optionList.Count)
            yield return "each blank needs its words to choose from";
        if (blanks.Count > 0 != page.HasBlanks)
            yield return $"it is no {page.panel}";
        foreach (var (blank, choice) in blanks.Zip(page.optionList))
            if (!choice.options.Exists(option => option.text == blank))
                yield return $"\"{blank}\" can't be chosen";
    }
}

/// <summary>A conversation with one friend, page by page.</summary>
public sealed class ChatSystemInfo
{
    public string name = "";
    public ChatType chatType;
    public ActionList? actionListOnComplete;
    public List<PanelInfo> panelInfo = [];
}

/// <summary>A page of a chat.</summary>
public sealed class PanelInfo
{
    private const string Link = "<link=\"";

    public string name = "";

    /// <summary>It practises spells.</summary>
    public bool spellChat;

    public List<Spells> spell = [];
    public ChatPanels panel;

    /// <summary>How the player feels: one of the faces in "templates/faces".</summary>
    public int emoteIndex;

    /// <summary>Each blank is a link: its id is the right word, and it shows "__".</summary>
    public string displayText = "";

    /// <summary>Said when a word is wrong.</summary>
    public string incorrectDisplayText = "";

    /// <summary>The child's own face is on the left, and not this picture.</summary>
    public bool isLeftImagePlayer;

    public Art? leftImage;

    /// <summary>Who talks with him: a figure.</summary>
    public required GameObject friend;

    /// <summary>What they talk about.</summary>
    public List<Vignette> pictures = [];

    public Clip? audioClip;

    /// <summary>For each blank.</summary>
    public List<OptionList> optionList = [];

    internal bool HasBlanks => panel != ChatPanels.chatPanel1;

    /// <summary>The right words.</summary>
    internal List<string> Blanks => [.. displayText.Split(Link).Skip(1).Select(rest => rest[..rest.IndexOf('"')])];

    /// <summary>The text with these words in the blanks, each dressed so.</summary>
    internal string Fill(IReadOnlyList<string?> answers, Func<int, string?, string> dress)
    {
        var parts = displayText.Split(Link);
        for (var i = 1; i < parts.Length; i++)
        {
            var (shown, end) = (parts[i].IndexOf('>') + 1, parts[i].IndexOf("</link>", StringComparison.Ordinal));
            parts[i] = $"{parts[i][..shown]}{dress(i - 1, answers[i - 1])}{parts[i][end..]}";
        }

        return string.Join(Link, parts);
    }
}

/// <summary>What can be put into a blank.</summary>
public sealed class OptionList
{
    public string name = "";
    public List<Options> options = [];
}

public sealed class Options
{
    public string name = "";
    public string text = "";
}
