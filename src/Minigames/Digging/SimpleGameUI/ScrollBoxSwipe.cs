/*
 * While the pointer is held over the box, its way feeds a speed; each frame the page moves by that
 * speed, is kept between its ends, and slows down.
 */
namespace Corvane.SimpleGameUI;

/// <summary>Lets a finger push a page. It glides on, and bounces a little at its ends.</summary>
public sealed class ScrollBoxSwipe : Component
{
    private const float Bounce = -0.05f;
    private const float Friction = 0.99f;
    private const float Push = 10;

    public required ScrollBox scrollBox;

    private Vector2? before;
    private Touch? finger;
    private Vector2 speed;

    protected override void OnFrame()
    {
        var (time, page) = ((float)Run.Clock.RealFrameTime, scrollBox.content);
        if (Run.Input.IsHeld && scrollBox.IsMouseOver())
        {
            // Another finger begins without a former place, so the page doesn't leap by the
            // distance between the two.
            if (Run.Input.Leader != finger)
                (finger, before) = (Run.Input.Leader, null);
            var pointer = Object.Canvas!.FromView(Run.Input.Pointer);
            speed += (pointer - (before ?? pointer)) * Push * time;
            before = pointer;
        }
        else
            before = null;

        speed *= new Vector2(scrollBox.horizontal ? 1 : 0, scrollBox.vertical ? 1 : 0);
        page.WorldPosition += new Vector3(speed, 0);
        // A page no longer than its box gives 0 and can't leave its top.
        var most = MathF.Max(0, scrollBox.contentHeight - scrollBox.Size.Y);
        if (page.Position.Y < 0 || page.Position.Y > most)
        {
            page.Position = page.Position with { Y = Math.Clamp(page.Position.Y, 0, most) };
            // Turns back with a twentieth of the speed.
            speed *= Bounce;
        }

        speed /= time * Friction + 1;
    }
}
