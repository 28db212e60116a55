using Lumenwise.Game.Media;

namespace Lumenwise.Game.Interface.Book;

/// <summary>A book that is opened at one of its pages. Each page has a mark on the upper edge, and may come late.</summary>
public sealed class Pages : Component
{
    public List<BookPage> pages = [];
    public required Panel panel;

    private readonly HashSet<string> seen = [];

    /// <summary>Opens the book there.</summary>
    [Callable]
    public void OpenAt(int page)
    {
        panel.Open(); // first: a hidden mark wouldn't give way
        pages[page].mark.IsOn = true;
    }

    public bool IsAt(int page) => pages[page].mark.IsOn;

    protected override void OnCreated()
    {
        foreach (var page in pages)
            page.mark.Changed += isOn => Turn(page, isOn);
    }

    protected override void OnEnabled()
    {
        foreach (var page in pages)
            Turn(page, page.mark.IsOn);
    }

    // What an ear reads belongs to its page.
    protected override void OnDisabled() => Run.Newest<TextToSpeechManager>()?.Hush();

    private void Turn(BookPage page, bool isOn)
    {
        if (isOn && Object.IsActive)
        {
            seen.Add(page.name);
            TextToSpeechManager.Instance.Hush();
        }

        if (seen.Contains(page.name))
            Object.Find(page.name)!.Shown = isOn;
    }
}

public sealed class BookPage
{
    /// <summary>Turns to it. All marks belong to one group.</summary>
    public required Toggle mark;

    [ObjectName] public required string name;
}
