/*
 * Slides a card from startPos to endPos while the shadow behind it fades in, and back again when
 * the popup goes. Each way raises the frame rate first, and the end of the card's tween calls the
 * handler that sets it again and lets BaseScreen finish the change.
 */
using Mirewold;
using Curve = Lumenwise.Engine.Animation.Curve;

namespace ScreenMgr;

/// <summary>A card that slides in over a dimmed screen, and out again.</summary>
public sealed class GUIBasePopup : BaseScreen
{
    private const double MovingRate = 60;
    private const double RestingRate = 30;
    private const string RestingScene = "Home";

    public required Frame popupContent;
    public required PopupAnimationConfigures configures;

    private Drawn? m_backgroundShadow;
    private float m_normalShadowAlpha;

    protected override void OnAnimationIn()
    {
        Run.Clock.FrameRate = MovingRate;
        // The shadow's own opacity is read only once, before the next line fades it to 0; read
        // again later, it could be 0.
        if (m_backgroundShadow is null && Object.Get<Drawn>() is { } shadow)
            (m_backgroundShadow, m_normalShadowAlpha) = (shadow, shadow.colour.A / 255f);
        m_backgroundShadow?.colour = m_backgroundShadow.colour.Fade(0);
        popupContent.At = configures.startPos;
        Slide(configures.endPos, configures.animInTime, configures.animInEase, m_normalShadowAlpha, OnAnimationInEnd);
    }

    protected override void OnAnimationInEnd()
    {
        base.OnAnimationInEnd();
        Run.Clock.FrameRate = RestingRate;
    }

    protected override void OnAnimationOut()
    {
        Run.Clock.FrameRate = MovingRate;
        Slide(configures.startPos, configures.animOutTime, configures.animOutEase, 0, OnAnimationOutEnd);
    }

    protected override void OnAnimationOutEnd()
    {
        // Set before the base call, which may destroy the object and starts what follows the
        // popup.
        Run.Clock.FrameRate = Run.Scenes.Current.Name == RestingScene ? RestingRate : MovingRate;
        base.OnAnimationOutEnd();
    }

    protected override void OnDestroyed() => BaseBehaviour.Release(this, typeof(BaseScreen));

    private void Slide(Vector2 to, double seconds, Curve ease, float shadowAlpha, Action end)
    {
        popupContent.StopTweens();
        m_backgroundShadow?.StopTweens();
        m_backgroundShadow?.TweenOpacity(shadowAlpha, seconds);
        // The end hangs on the card's tween, so it also comes without a shadow.
        popupContent.TweenAt(to, seconds).Eased(ease).Then(end);
    }
}
