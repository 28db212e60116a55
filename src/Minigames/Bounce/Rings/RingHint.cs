namespace Lumenwise.Minigames.Bounce.Rings;

/// <summary>Lets the hand show what to press, to a child who has won nothing yet: the arrow, and where a wall stops the ball the jump.</summary>
public sealed class RingHint : Component
{
    public required MainCharacterController ball;

    /// <summary>The buttons.</summary>
    public required GameObject roll;

    public required GameObject jump;

    protected override void OnFirstFrame()
    {
        if (GameData.Instance.CurrentUnlockLevel == 1)
            Object.Get<HelpingHand>()!.Watch(() => Next() is { } button ? (button, null) : null, atOnce: true);
    }

    private GameObject? Next()
    {
        if (ball.playerStatus != PlayerStatus.LIVE || !ball.IsGrounded || ball.myBody!.Velocity.Length() > 1)
            return null;

        return ball.IsAtWall(1) ? jump : roll;
    }
}
