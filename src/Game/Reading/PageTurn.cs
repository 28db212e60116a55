namespace Lumenwise.Game.Reading;

/// <summary>A page that has just come stays for a moment. Small children double-click: the second touch would turn it unread.</summary>
internal sealed class PageTurn
{
    private const double Time = 0.4; // real seconds: the game's time can stand still meanwhile

    private double end;

    /// <summary>A page comes.</summary>
    public void Begin() => end = Run.Current.Clock.RealTime + Time;

    /// <summary>Does so, but not while a page comes.</summary>
    public Action Then(Action act) => () =>
    {
        if (Run.Current.Clock.RealTime >= end)
            act();
    };
}
