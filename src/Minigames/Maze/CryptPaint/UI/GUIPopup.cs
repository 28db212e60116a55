namespace Mirewold.CryptPaint.UI;

/// <summary>A panel that comes down into the maze.</summary>
public abstract class GUIPopup : BaseBehaviour
{
    public required Frame m_ContainerRectTrans;
    public required Drawn m_ShadowImage;

    protected DropPanel Panel { get; private set; } = null!;

    protected bool IsOpen => Panel.IsOpen;

    public virtual void Configure() { }

    public virtual void Show() => Panel.Open();

    protected bool TryHide(Action onHidden) => Panel.TryClose(onHidden);

    // At once: a tap or a key can come before the first frame.
    protected override void OnCreated() => Panel = Object.Add(new DropPanel { card = m_ContainerRectTrans, shade = m_ShadowImage, Closing = PlayHideSound });

    protected virtual void PlayHideSound() => SoundManager.Instance.PlayClick();
}
