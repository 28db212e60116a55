/*
 * Plays an endless swipe: the hand fades in, moves, fades out and starts over, with a trail that
 * grows from the fade in to the fade out. AnimateByDirection picks the end points and hands them
 * to Swipe, which replaces the sequence running under the name MovingSequence. Hide stops that
 * sequence and puts the hand back to rest, invisible.
 */
using Mirewold.CryptPaint.Players;

namespace Mirewold.CryptPaint.Tutorial;

/// <summary>Shows which way to swipe.</summary>
public sealed class HandAnimation : BaseBehaviour
{
    private const string MovingSequence = "hand_moving_seq";
    private const double Pause = 1;
    private const double FadeTime = 0.3;
    private const double MoveTime = 1.5;

    private static readonly Vector3 restingPlace = new(0, -6.5f, 0);

    /// <summary>The hand itself. It stays upright, whichever way it swipes.</summary>
    public required Picture m_Renderer;
    public required Trail m_TrailParticle;

    public void Configure() => Rest();

    public void Hide()
    {
        // Stopped first, or the repeating sequence would go on moving and fading the hand after
        // Rest.
        Run.Tweens.Stop(MovingSequence);
        Rest();
    }

    public void AnimateByDirection(PlayerMovementType direction)
    {
        EndTrail();
        switch (direction)
        {
            case PlayerMovementType.UP: Swipe(new(0.5f, -6.5f, 0), new(0.5f, -5.5f, 0), turn: 90); break;
            case PlayerMovementType.DOWN: Swipe(new(0.5f, -5.5f, 0), new(0.5f, -6.5f, 0), turn: 90); break;
            case PlayerMovementType.LEFT: Swipe(new(1, -6.5f, 0), new(-1, -6.5f, 0), turn: 0); break;
            case PlayerMovementType.RIGHT: Swipe(new(-1, -6.5f, 0), new(1, -6.5f, 0), turn: 0); break;
        }
    }

    private void Rest()
    {
        m_Renderer.colour = m_Renderer.colour.Fade(0);
        Place(restingPlace, 0);
        EndTrail();
    }

    private void Swipe(Vector3 from, Vector3 to, float turn)
    {
        Run.Tweens.Stop(MovingSequence);
        m_Renderer.colour = m_Renderer.colour.Fade(0);
        Place(from, turn);
        // One round takes 1 + 0.3 + 1.5 + 0.3 = 3.1 seconds. The move of length 0 brings the hand
        // back to its start on each repeat, before the trail grows, so the jump back is not drawn.
        new Sequence(Object)
            .Wait(Pause)
            .Append(Object.TweenPosition(from, 0))
            .Call(() => m_TrailParticle.isGrowing = true)
            .Append(m_Renderer.TweenOpacity(1, FadeTime))
            .Append(Object.TweenPosition(to, MoveTime))
            .Append(m_Renderer.TweenOpacity(0, FadeTime))
            .Call(EndTrail)
            .Repeat()
            .Named(MovingSequence);
    }

    // It goes with the hand: a last dot of it would hang in the air.
    private void EndTrail()
    {
        m_TrailParticle.isGrowing = false;
        m_TrailParticle.Clear();
    }

    private void Place(Vector3 at, float turn)
    {
        (Object.Position, Object.Turn) = (at, turn);
        // Undoes the turn of the whole object: for a vertical swipe 90 - 90 = 0.
        m_Renderer.Object.Turn = -turn;
    }
}
