namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>A bar that fills picture by picture. It can be seen from its start to its end.</summary>
public sealed class LoadingBarProgress : Component
{
    private const double FeastTime = 0.7; // game seconds that a full bar can still be seen

    public List<Art> loadingBarSprites = [];

    /// <summary>Shown with it: what it is about, for instance.</summary>
    public Picture? childSpriteRenderer;

    /// <summary>How many steps are done; more than there are pictures, if somebody goes on.</summary>
    public int SpritesIndex { get; private set; }

    [Callable]
    public void StartProgress()
    {
        if (SpritesIndex == 0)
            Reset();
        Show(true);
    }

    [Callable]
    public void IncreaseProgress()
    {
        SpritesIndex++;
        if (SpritesIndex < loadingBarSprites.Count && Object.Get<Picture>() is { } bar)
            bar.art = loadingBarSprites[SpritesIndex];
        Object.Pulse();
    }

    [Callable]
    public void EndProgress()
    {
        var isFull = SpritesIndex > 0 && SpritesIndex >= loadingBarSprites.Count - 1;
        SpritesIndex = 0;
        if (isFull)
            Start(Celebrate());
        else
            Reset();
    }

    protected override void OnEnabled() => Reset();

    private IEnumerator<Wait> Celebrate()
    {
        Run.Content.Template("effect/stars")?.FlyOff(Run.Scenes.Current, Object.WorldPosition);
        yield return Wait.Seconds(FeastTime);
        Reset();
    }

    private void Reset()
    {
        Stop(nameof(Celebrate));
        Show(false);
        if (loadingBarSprites is [var first, ..] && Object.Get<Picture>() is { } bar)
            bar.art = first;
    }

    private void Show(bool isShown)
    {
        Object.Get<Picture>()?.Enabled = isShown;
        childSpriteRenderer?.Enabled = isShown;
    }
}
