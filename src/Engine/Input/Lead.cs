namespace Lumenwise.Engine.Input;

/// <summary>
/// The one of several fingers that counts. Whoever does something leads, unless the one that leads does as much: see <see cref="Doing"/>.
/// So a hand may lie on the screen, come down there, or hold the device. Once the one that leads is lifted, nobody does until somebody does something.
/// </summary>
/// <param name="isMeant">Which fingers could lead; without it all of them.</param>
/// <param name="isHeld">What they lead goes where a finger lies. So whoever has come last goes on when the one that leads is lifted.</param>
public sealed class Lead(Func<Touch, bool>? isMeant = null, bool isHeld = false)
{
    /// <summary>Until it has been seen lifted.</summary>
    public Touch? Finger { get; private set; }

    /// <summary>Asked in each step.</summary>
    public Touch? Among(List<Touch> fingers)
    {
        if (Finger is not null && !(fingers.Contains(Finger) && IsMeant(Finger)))
            Finger = isHeld ? FindNext(fingers, Finger.ActedAt) : null;
        foreach (var finger in fingers)
            if (finger.Acts && Surpasses(finger) && IsMeant(finger))
                Finger = finger;
        return Finger;
    }

    private bool Surpasses(Touch finger) => Finger is null || finger.Does > Finger.Does || Finger.Phase == TouchPhase.Ended && finger.Phase == TouchPhase.Began;

    private Touch? FindNext(List<Touch> fingers, double since) => fingers.FindLast(finger => finger.StartedTime >= since && IsMeant(finger));

    private bool IsMeant(Touch finger) => isMeant?.Invoke(finger) ?? true;
}
