namespace Mirewold.CryptPaint.UI;

/// <summary>There is no next level yet: the last one again, or all of them.</summary>
public sealed class GUIComingSoon : GUIPopup
{
    [Callable]
    public void PlayLastLevel() => TryHide(GameManager.Instance.PlayLastLevel);

    [Callable]
    public void PlayFromStart() => TryHide(GameManager.Instance.PlayFromStart);
}
