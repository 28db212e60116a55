namespace Lumenwise.Game.Media;

/// <summary>Opens and closes a cover to the fingers, and lays a new one on.</summary>
public sealed class ScratchCardManager : Component
{
    public required Cover cover;

    public bool canScratch;

    public bool CanScratch { get => canScratch; set => canScratch = value; }

    /// <summary>What lies on top, until it is rubbed away.</summary>
    public Art? UnrevealedSprite { get => cover.art; set => cover.art = value; }

    /// <summary>All is covered again.</summary>
    [Callable]
    public void ResetScratchCard()
    {
        cover.Reset();
        cover.Object.Get<EraseProgress>()?.Reset();
    }
}
