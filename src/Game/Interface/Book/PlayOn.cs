using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Book;

/// <summary>The way into the book, whichever page it opens at, and the way out, whichever button the child takes. Who was away for long is welcomed first.</summary>
public sealed class PlayOn : Component
{
    public required Pages book;

    /// <summary>With the gifts for who comes back.</summary>
    public int badgePage = 4;

    [Callable]
    public void Leave()
    {
        if (AdventuresManager.Instance.HasGifts && !book.IsAt(badgePage))
            book.OpenAt(badgePage);
        else
            AdventuresPanel.CloseAdventurePanel();
    }

    protected override void OnEnabled() => AdventuresPanel.TellOfAdventure();
}
