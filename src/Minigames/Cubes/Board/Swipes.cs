namespace Lumenwise.Minigames.Cubes.Board;

/// <summary>Reads the finger on the board, once for all that slides. A slow way adds up; one that is slanted moves nothing.</summary>
public sealed class Swipes : Component
{
    private const float Straight = 0.5f; // how much of a swipe may go to the side

    /// <summary>The square of the shortest swipe, in view points.</summary>
    public int minSwipeRecognition = 500;

    private Touch? finger;
    private Point direction; // of this finger
    private Vector2 swipePosLastFrame;

    protected override void OnFrame()
    {
        if (Run.Clock.IsHeld || Run.Input.Leader is not { } touch || Run.Pointing.IsTaken(touch.Finger))
            return;

        if (touch != finger) // one that was down before the last one left begins where it is now
            (finger, direction, swipePosLastFrame) = (touch, Point.Zero, touch.Phase == TouchPhase.Began ? touch.StartedAt : touch.At);
        Follow(touch);
        if (touch.Phase == TouchPhase.Ended && direction == Point.Zero)
            Merging.Instance.Wobble();
    }

    private void Follow(Touch touch)
    {
        var swipePosCurrentFrame = touch.At;
        var currentSwipe = swipePosCurrentFrame - swipePosLastFrame;
        if (currentSwipe.LengthSquared() < minSwipeRecognition)
            return;

        swipePosLastFrame = swipePosCurrentFrame;
        currentSwipe.Normalize();
        var way = MathF.Abs(currentSwipe.X) < Straight ? new Point(0, MathF.Sign(currentSwipe.Y))
            : MathF.Abs(currentSwipe.Y) < Straight ? new Point(MathF.Sign(currentSwipe.X), 0)
            : direction;
        if (way == direction) // a long stroke is one swipe
            return;
        if (direction != Point.Zero && Merging.Instance.IsSliding) // the hook at the end of a quick one is none
            return;

        direction = way;
        Merging.Instance.Swipe(way);
    }
}
