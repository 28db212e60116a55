using Lumenwise.Game.Media;

namespace com.driftwing.minigames.pingpongball;

/// <summary>Shows a child who does nothing where to touch, so that the bat goes to the ball.</summary>
public sealed class BatHint : Component
{
    private static readonly PerVisit<bool> hasPlayed = new();

    public required HelpingHand hand;

    /// <summary>Where a finger draws the bat to this side.</summary>
    public required GameObject left;

    public required GameObject right;

    protected override void OnEnabled() => GameManager.OnGameStageChanged += Watch;
    protected override void OnDisabled() => GameManager.OnGameStageChanged -= Watch;

    private void Watch(GameStage stage)
    {
        if (stage != GameStage.PLAY)
            return;

        hand.Watch(Next, atOnce: !hasPlayed.Value);
        hasPlayed.Value = true;
    }

    private (GameObject, GameObject?)? Next() => GameManager.instance is { isPlaying: true, character: { isStart: true } bat, ball: var ball }
        ? (ball.Object.Position.X < bat.Object.Position.X ? left : right, null)
        : null;
}
