namespace Lumenwise.App.Device;

/// <summary>
/// The button of an old mouse lets go for a moment, and closes again: no finger is that quick. What a child pulls would fall, again and again. So from the first time on each
/// release waits until it is sure; whoever has a good mouse never waits.
/// </summary>
/// <param name="isSteady">The system sees to it itself. There a touchpad tells the end of one tap together with the next: that is no slip.</param>
internal sealed class WornButton(Action<byte, bool, Vector2> take, Func<double> now, bool isSteady = false)
{
    private const double Slip = 0.05; // real seconds
    private const float LongestWay = 100; // view points, that a pull may get on meanwhile

    private (byte Button, Vector2 At, double Time, bool IsTimed) release = (0, default, double.NegativeInfinity, false);
    private bool isWaiting;
    private bool isWorn;
    private double lastLook = double.NegativeInfinity;

    // What happens in a long frame comes all at once: two clicks of a quick child look like a slip.
    private bool IsTimed => now() < lastLook + Slip;

    public void Take(byte button, bool isDown, Vector2 at)
    {
        if (!isDown && isWaiting && button == release.Button)
            return; // it has come as a touch already

        var isSlip = isDown && button == release.Button && now() < release.Time + Slip && Vector2.Distance(at, release.At) < LongestWay;
        isWorn |= isSlip && IsTimed && release.IsTimed && !isSteady;
        if (isSlip && isWaiting)
        {
            isWaiting = false; // it was never let go
            return;
        }

        Settle();
        if (!isDown)
            release = (button, at, now(), IsTimed);
        if (!isDown && isWorn)
            isWaiting = true;
        else
            take(button, isDown, at);
    }

    /// <summary>Once a frame.</summary>
    public void Look()
    {
        lastLook = now();
        if (lastLook >= release.Time + Slip)
            Settle();
    }

    private void Settle()
    {
        if (!isWaiting)
            return;

        isWaiting = false;
        take(release.Button, false, release.At);
    }
}
