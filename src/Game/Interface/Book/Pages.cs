namespace Lumenwise.Game.Interface.Book;

/// <summary>A book that is opened at one of its pages. Each page has a mark on the upper edge.</summary>
public sealed class Pages : Component
{
    /// <summary>In the order of the pages. They belong to a toggle group.</summary>
    public required List<Toggle> marks;

    public required List<GameObject> pages;
    public required Panel panel;

    /// <summary>Opens the book there.</summary>
    [Callable]
    public void OpenAt(int page)
    {
        panel.Open(); // first: a hidden mark wouldn't give way
        marks[page].IsOn = true;
    }

    protected override void OnCreated()
    {
        foreach (var (mark, page) in marks.Zip(pages))
        {
            page.Shown = mark.IsOn;
            mark.Changed += isOn => page.Shown = isOn;
        }
    }
}
