/*
 * Moves the camera by means of a box around the target. Each late frame the box is pushed along if
 * the target crosses its edge, and the camera takes its place from the box's centre. Horizontally
 * a smoothed look-ahead is added to the centre, while vertically the whole way is smoothed. The
 * box is made on the first frame, and playerInput has to be set from outside for the full
 * look-ahead.
 */
namespace Lumenwise.Minigames.Bounce.Shell.Tools;

/// <summary>Follows somebody as soon as he leaves the middle of the picture, and looks ahead of him.</summary>
public sealed class CameraFollow : Component
{
    private const float Depth = -10;

    public required Collider target;

    // In units and game seconds.
    public float verticalOffset;
    public float lookAheadDstX;
    public float lookSmoothTimeX;
    public float verticalSmoothTime;
    public Vector2 focusAreaSize;

    private FocusArea focusArea;
    private float currentLookAheadX;
    /// <summary>
    /// Where currentLookAheadX is heading. It keeps its last value while the box stands still
    /// horizontally.
    /// </summary>
    private float targetLookAheadX;
    private float lookAheadDirX;
    /// <summary>
    /// This and smoothVelocityY are handed on by ref and must last from frame to frame for the
    /// smoothing to carry on.
    /// </summary>
    private float smoothLookVelocityX;
    private float smoothVelocityY;
    private bool lookAheadStopped;

    /// <summary>Where the one that it follows wants to go.</summary>
    public Vector2 playerInput { get; set; }

    protected override void OnFirstFrame() => focusArea = new FocusArea(target.Bounds, focusAreaSize);

    protected override void OnLateFrame()
    {
        focusArea.Update(target.Bounds);
        if (focusArea.velocity.X != 0)
            LookAhead(MathF.Sign(focusArea.velocity.X));

        currentLookAheadX = Damping.Follow(currentLookAheadX, targetLookAheadX, ref smoothLookVelocityX, lookSmoothTimeX, Run.Clock.FrameTime);
        var y = Damping.Follow(Object.Position.Y, focusArea.centre.Y + verticalOffset, ref smoothVelocityY, verticalSmoothTime, Run.Clock.FrameTime);
        Object.Position = new Vector3(focusArea.centre.X + currentLookAheadX, y, Depth);
    }

    /// <summary>
    /// Input in the direction of the push aims at the full distance. Without it the aim goes a
    /// quarter of the remaining way, once: from 1 with a distance of 4 to the right it becomes 1 +
    /// (4 - 1) / 4 = 1.75. Further pushes leave that aim alone until matching input clears
    /// lookAheadStopped; otherwise the quarter would be added again on each frame.
    /// </summary>
    private void LookAhead(float direction)
    {
        lookAheadDirX = direction;
        var isMeant = playerInput.X != 0 && MathF.Sign(playerInput.X) == direction;
        if (isMeant)
            targetLookAheadX = lookAheadDirX * lookAheadDstX;
        else if (!lookAheadStopped)
            targetLookAheadX = currentLookAheadX + (lookAheadDirX * lookAheadDstX - currentLookAheadX) / 4;
        lookAheadStopped = !isMeant;
    }

    /// <summary>Somebody moves within it. At its edges he takes it with him.</summary>
    public struct FocusArea
    {
        public Vector2 centre;
        /// <summary>
        /// The box's shift in the latest update, in units and not per second; zero on an axis where
        /// the target stayed inside.
        /// </summary>
        public Vector2 velocity;

        private Box area;

        public FocusArea(Box targetBounds, Vector2 size)
        {
            // The box stands on the target's lower edge and is centred on it sideways. With the
            // foot at (5, 0) and a size of (3, 4) it reaches from (3.5, 0) to (6.5, 4).
            var foot = new Vector2(targetBounds.Middle.X, targetBounds.Min.Y);
            area = new Box(foot - new Vector2(size.X / 2, 0), foot + new Vector2(size.X / 2, size.Y));
            centre = area.Middle;
        }

        public void Update(Box targetBounds)
        {
            velocity = new Vector2(
                Shift(targetBounds.Min.X, targetBounds.Max.X, area.Min.X, area.Max.X),
                Shift(targetBounds.Min.Y, targetBounds.Max.Y, area.Min.Y, area.Max.Y));
            area = new Box(area.Min + velocity, area.Max + velocity);
            centre = area.Middle;
        }

        /// <summary>
        /// Just enough to bring the crossed edge level again: for a box from 0 to 3, a target from
        /// 2.5 to 3.5 gives 0.5, and one from -1 to 0 gives -1.
        /// </summary>
        private static float Shift(float from, float to, float low, float high) => from < low ? from - low : to > high ? to - high : 0;
    }
}
