namespace com.driftwing.minigames.pingpongball;

/// <summary>Shows a child who does nothing where to touch, so that the bat goes to the ball. The first ball of a visit waits for it.</summary>
public sealed class BatHint : Component
{
    // In game seconds: the hand has been there three times.
    private const double FirstPatience = 6;

    private static readonly PerVisit<bool> hasPlayed = new();

    public required HelpingHand hand;

    /// <summary>Where a finger draws the bat to this side.</summary>
    public required GameObject left;

    public required GameObject right;

    /// <summary>The same for a second child. The hand is there every other time.</summary>
    public required GameObject friendLeft;

    public required GameObject friendRight;

    private bool isBelow;

    protected override void OnEnabled() => GameManager.OnGameStageChanged += Watch;
    protected override void OnDisabled() => GameManager.OnGameStageChanged -= Watch;

    private void Watch(GameStage stage)
    {
        if (stage != GameStage.PLAY)
            return;

        hand.Watch(Next, atOnce: !hasPlayed.Value);
        if (!hasPlayed.Value)
            Start(HoldFirstBall());
        hasPlayed.Value = true;
    }

    private static IEnumerator<Wait> HoldFirstBall()
    {
        var game = GameManager.instance;
        var end = game.Run.Clock.GameTime + FirstPatience;
        game.ball.Pause();
        game.ai.Pause();
        game.isPause = true; // the clock waits, too
        yield return Wait.Until(() => game.gameStage != GameStage.PLAY || game.character.direction != 0 || game.character2.direction != 0 || game.Run.Clock.GameTime > end);

        if (game.gameStage != GameStage.PLAY) // who goes on after a pause has it then
            yield break;

        game.isPause = false;
        game.ball.Resume();
        game.ai.Resume();
    }

    private (GameObject, GameObject?)? Next()
    {
        if (GameManager.instance is not { character.isStart: true } game)
            return null;

        isBelow = !isBelow || !game.character2.Enabled;
        var ball = game.ball.Object.Position.X;
        return (isBelow
            ? ball < game.character.Object.Position.X ? left : right
            : ball < game.character2.Object.Position.X ? friendLeft : friendRight, null);
    }
}
