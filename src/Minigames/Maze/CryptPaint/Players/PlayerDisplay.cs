/*
 * Turns what the hero does into pictures, trails and colours. Each Animate method sets m_State
 * first and then starts PlayFrames anew, which picks its frames by that state: idle and running go
 * round, dying and winning play once and leave no picture. Configure has to come first, since it
 * takes the size and the theme that the others use. The colours of a revival run beside the frames
 * until ResetColor ends them.
 */
namespace Mirewold.CryptPaint.Players;

/// <summary>Shows the chosen hero in what he does.</summary>
public sealed class PlayerDisplay : BaseBehaviour
{
    private const string ReviveSequence = "revive_sequence";
    private const double ReviveColourTime = 0.2;
    private const float Flatness = 0.3f;
    private const double SpringTime = 0.35;

    private static readonly Color[] reviveColours = [new(255, 0, 0), new(0, 255, 0), new(0, 0, 255), Color.White];

    /// <summary>He stands upright, wherever the wall is that he stands on.</summary>
    public required Picture m_Renderer;

    public List<Trail> m_Trails = [];

    /// <summary>The air behind him while he slides.</summary>
    public required GameObject m_Streaks;

    private PlayerThemeData m_Data = null!;
    private Vector3 size;
    private State m_State;

    public enum State { NONE, IDLE, RUNNING, DIED, WON }

    public void Configure()
    {
        // Taken before the first bump, as Squash measures from it and springs back to it.
        size = m_Renderer.Object.Scale;
        SetTrails(isGrowing: false);
        UpdateTheme();
    }

    /// <summary>Shows the hero that is now chosen. All profiles share him.</summary>
    public void UpdateTheme()
    {
        m_Data = GameManager.Instance.playerThemeConfigures.Chosen;
        // Forced, because he may be idle already, and the running animation would go on with the
        // frames of the old hero.
        AnimateIdle(force: true);
    }

    public void AnimateIdle(bool force)
    {
        if (m_State == State.IDLE && !force)
            return;

        m_State = State.IDLE;
        ClearTrails();
        SetTrails(isGrowing: false);
        Animate(null);
    }

    public void AnimateRun()
    {
        // Without this a repeated call would begin the run again at its first picture and wipe the
        // trail.
        if (m_State == State.RUNNING)
            return;

        m_State = State.RUNNING;
        ClearTrails();
        SetTrails(isGrowing: true);
        Animate(null);
        ResetColor();
    }

    public void AnimateDie() => Vanish(State.DIED);

    public void AnimateWin() => Vanish(State.WON);

    /// <summary>Runs through the colours until he moves.</summary>
    public void AnimateRevive()
    {
        var colours = new Sequence(m_Renderer.Object);
        foreach (var colour in reviveColours)
            colours.Append(m_Renderer.TweenColour(colour, ReviveColourTime));
        // One round takes four times 0.2, so 0.8 seconds. It has no end of its own: ResetColor
        // stops it by this name when he runs, dies or wins.
        colours.Repeat().Named(ReviveSequence);
    }

    public void ResetColor()
    {
        Run.Tweens.Stop(ReviveSequence);
        // The sequence may have been stopped between two colours, so white is set by hand.
        m_Renderer.colour = Color.White;
    }

    /// <summary>He looks where he goes. Up and down he looks as before.</summary>
    public void Face(Vector2 direction)
    {
        if (direction.X != 0)
            m_Renderer.isFlipped = direction.X < 0;
    }

    /// <summary>He bumps softly against what stops him on this side.</summary>
    public void Squash(Vector2 side)
    {
        var look = m_Renderer.Object;
        look.StopTweens();
        // Reckoned from the stored size, not from the present scale, or bumps in quick succession
        // would add up. A wall at his right or left makes him 0.7 as wide and 1.3 as high, a floor
        // or ceiling the reverse.
        look.Scale = size * (side.X == 0 ? new Vector3(1 + Flatness, 1 - Flatness, 1) : new Vector3(1 - Flatness, 1 + Flatness, 1));
        look.TweenScale(size, SpringTime).Eased(Ease.OutBack);
    }

    /// <summary>
    /// Takes back the turn of the whole hero: at 90 the picture gets -90.
    /// </summary>
    protected override void OnLateFrame() => m_Renderer.Object.Turn = -Object.Turn;

    private void Vanish(State state)
    {
        m_State = state;
        SetTrails(isGrowing: false);
        Animate(() => m_Renderer.art = null);
        ResetColor();
    }

    private void Animate(Action? onCompleted) => Start(PlayFrames(onCompleted), anew: true);

    private IEnumerator<Wait> PlayFrames(Action? onCompleted)
    {
        var (frames, loops) = m_State switch
        {
            State.IDLE => (m_Data.idleAnimation, true),
            State.RUNNING => (m_Data.runAnimation, true),
            _ => (m_Data.dieAnimation, false),
        };
        // An empty list has to leave the loop: it would go round without ever waiting, and the
        // game would hang.
        do
            foreach (var frame in frames)
            {
                m_Renderer.art = frame;
                yield return Wait.Seconds(m_Data.animationRate);
            }
        while (loops && frames.Count > 0);
        onCompleted?.Invoke();
    }

    private void ClearTrails()
    {
        foreach (var trail in m_Trails)
            trail.Clear();
    }

    private void SetTrails(bool isGrowing)
    {
        foreach (var trail in m_Trails)
            trail.isGrowing = isGrowing;
        m_Streaks.Shown = isGrowing;
    }
}
