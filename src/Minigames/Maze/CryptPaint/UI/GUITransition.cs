namespace Mirewold.CryptPaint.UI;

/// <summary>The black in which one stage gives way to the next.</summary>
public sealed class GUITransition : BaseBehaviour
{
    private const double FadeTime = 0.5;

    public required Drawn m_TransitionImage;

    public void Configure() => m_TransitionImage.colour = Color.Black;

    public void Show(Action? onComplete) => Fade(1, onComplete);

    public void Hide(Action? onComplete) => Fade(0, onComplete);

    private void Fade(float opacity, Action? onComplete)
    {
        m_TransitionImage.StopTweens();
        m_TransitionImage.TweenOpacity(opacity, FadeTime).Then(() => onComplete?.Invoke());
    }
}
