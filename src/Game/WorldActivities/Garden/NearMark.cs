namespace Lumenwise.Game.WorldActivities.Garden;

/// <summary>A mark over something to do, as long as the player is near.</summary>
internal sealed class NearMark(Component owner)
{
    private const double FadeTime = 0.1;

    private GameObject? look;
    private GameObject? shown;

    public bool IsShown => shown.Exists();

    /// <summary>Shows it, or another one in its place.</summary>
    public void Show(GameObject? template, Vector3 position)
    {
        if (IsShown && look == template)
            return;

        shown?.Destroy();
        (look, shown) = (template, template?.Copy(owner.Object, position));
    }

    public void Hide()
    {
        if (IsShown)
            owner.Start(TakeAway(shown!));
        shown = null;
    }

    private static IEnumerator<Wait> TakeAway(GameObject old)
    {
        yield return Wait.Seconds(FadeTime);
        old.Destroy();
    }
}
