namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>A bar that fills picture by picture. It can be seen from its start to its end.</summary>
public sealed class LoadingBarProgress : Component
{
    public List<Art> loadingBarSprites = [];

    /// <summary>Shown with it: what it is about, for instance.</summary>
    public Picture? childSpriteRenderer;

    /// <summary>How many steps are done; more than there are pictures, if somebody goes on.</summary>
    public int SpritesIndex { get; private set; }

    [Callable]
    public void StartProgress() => Show(true);

    [Callable]
    public void IncreaseProgress()
    {
        SpritesIndex++;
        if (SpritesIndex < loadingBarSprites.Count && Object.Get<Picture>() is { } bar)
            bar.art = loadingBarSprites[SpritesIndex];
    }

    [Callable]
    public void EndProgress()
    {
        Show(false);
        SpritesIndex = 0;
        if (loadingBarSprites is [var first, ..] && Object.Get<Picture>() is { } bar)
            bar.art = first;
    }

    protected override void OnEnabled() => Show(false);

    private void Show(bool isShown)
    {
        Object.Get<Picture>()?.Enabled = isShown;
        childSpriteRenderer?.Enabled = isShown;
    }
}
