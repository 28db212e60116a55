/*
 * Plays a row of pictures once and then tells the caller; a new Show or a Hide cuts the row short,
 * and then that caller isn't told.
 */
namespace Mirewold.CryptPaint.Players;

/// <summary>Dust where the hero meets a wall.</summary>
public sealed class LandingEffect : BaseBehaviour
{
    public required Picture m_Renderer;
    public required SpriteAnimationData m_AnimationData;

    public void Show(Action onCompleted)
    {
        Hide();
        Start(PlayFrames(onCompleted));
    }

    public void Hide()
    {
        Stop(nameof(PlayFrames));
        m_Renderer.art = null;
    }

    private IEnumerator<Wait> PlayFrames(Action onCompleted)
    {
        foreach (var sprite in m_AnimationData.sprites)
        {
            m_Renderer.art = sprite;
            // The last picture gets its time too: five pictures at 0.06 seconds take 0.3 before
            // the caller hears of it.
            yield return Wait.Seconds(m_AnimationData.animationRate);
        }

        m_Renderer.art = null;
        onCompleted();
    }
}

public sealed class SpriteAnimationData
{
    /// <summary>Seconds for each picture.</summary>
    public float animationRate = 0.06f;

    public required List<Art> sprites;
}
