namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>A bar that fills picture by picture.</summary>
public sealed class LoadingBarProgress : Component
{
    /// <summary>How many steps are shown.</summary>
    public int SpritesIndex { get; private set; }

    [Callable]
    public void IncreaseProgress() => SpritesIndex++;

    [Callable]
    public void EndProgress() => SpritesIndex = 0;
}
