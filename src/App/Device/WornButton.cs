namespace Lumenwise.App.Device;

/// <summary>
/// The button of an old mouse lets go for a moment, and closes again: no finger is that quick. What a child pulls would fall, again and again. So from the first time on each
/// release waits until it is sure; whoever has a good mouse never waits.
/// </summary>
internal sealed class WornButton(Action<byte, bool, Vector2> take, Func<double> now)
{
    private const double Slip = 0.05; // real seconds

    private (byte Button, Vector2 At, double Time) release = (0, default, double.NegativeInfinity);
    private bool isWaiting;
    private bool isWorn;

    public void Take(byte button, bool isDown, Vector2 at)
    {
        var isSlip = isDown && button == release.Button && now() < release.Time + Slip;
        isWorn |= isSlip;
        if (isSlip && isWaiting)
        {
            isWaiting = false; // it was never let go
            return;
        }

        Settle();
        if (!isDown)
            release = (button, at, now());
        if (!isDown && isWorn)
            isWaiting = true;
        else
            take(button, isDown, at);
    }

    /// <summary>Once a frame.</summary>
    public void Look()
    {
        if (now() >= release.Time + Slip)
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
