namespace Mirewold.CryptPaint.UI;

/// <summary>The black in which one stage gives way to the next.</summary>
public sealed class GUITransition : BaseBehaviour
{
    public required Drawn m_TransitionImage;

    private Curtain curtain = null!;

    public void Configure()
    {
        curtain = Object.Add(new Curtain { cover = m_TransitionImage });
        curtain.Close();
    }

    public void Show(Action? onComplete) => curtain.Fall(onComplete);

    public void Hide(Action? onComplete) => curtain.Rise(onComplete);
}
