namespace Mirewold.CryptPaint.UI;

/// <summary>A panel that comes down into the dimmed maze, and goes up again.</summary>
public abstract class GUIPopup : BaseBehaviour
{
    private const float Above = 1500;
    private const float Dimness = 0.7f;
    private const double DimTime = 0.3;
    private const double MoveTime = 0.5;

    public required Frame m_ContainerRectTrans;

    /// <summary>Dims the maze, and keeps touches from it.</summary>
    public required Drawn m_ShadowImage;

    /// <summary>In the middle of coming, or there.</summary>
    protected bool IsOpen { get; private set; }

    /// <summary>How long the maze takes to be bright again.</summary>
    protected virtual double BrightenTime => MoveTime;

    public virtual void Configure() => Rest();

    public virtual void Show()
    {
        IsOpen = true;
        m_ShadowImage.Object.Shown = m_ContainerRectTrans.Object.Shown = true;
        StopMoving();
        m_ShadowImage.TweenOpacity(Dimness, DimTime);
        m_ContainerRectTrans.At = new Vector2(0, Above);
        m_ContainerRectTrans.TweenAt(Vector2.Zero, MoveTime).Eased(Ease.OutBack);
    }

    /// <summary>Only the first call counts: what was chosen then is done when the panel has gone.</summary>
    protected bool TryHide(Action onHidden)
    {
        if (!IsOpen)
            return false;

        IsOpen = false;
        PlayHideSound();
        StopMoving();
        m_ShadowImage.TweenOpacity(0, BrightenTime);
        m_ContainerRectTrans.TweenAt(new Vector2(0, Above), MoveTime).Eased(Ease.InBack).Then(() =>
        {
            Rest();
            onHidden();
        });
        return true;
    }

    protected virtual void PlayHideSound() => SoundManager.Instance.PlayClick();

    private void Rest()
    {
        m_ContainerRectTrans.At = new Vector2(0, Above);
        m_ShadowImage.colour = m_ShadowImage.colour.Fade(0);
        m_ShadowImage.Object.Shown = m_ContainerRectTrans.Object.Shown = false;
    }

    private void StopMoving()
    {
        m_ContainerRectTrans.StopTweens();
        m_ShadowImage.StopTweens();
    }
}
