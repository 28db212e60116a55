using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Engine.Interface;

/// <summary>The widget that answers to keys. Tab moves on, Enter presses it, Escape goes back.</summary>
public sealed class Focus
{
    /// <summary>Real seconds from one time that something opens a panel to the next.</summary>
    internal const double Rest = 0.45;

    private readonly Run run;
    private bool isShown;
    private (GameObject? Thing, double Time) last;
    private (GameObject? Thing, double Time) opener;
    private double restsUntil;
    private Widget? widget;
    private Widget? left; // where keys went until nothing took their place
    private bool isOffered;

    internal Focus(Run run) => this.run = run;

    /// <summary>None if keys are for the game itself.</summary>
    public Widget? Widget => widget is { IsRunning: true, CanBeUsed: true } ? widget : null;

    /// <summary>Keys are letters now.</summary>
    public bool IsWriting => Widget is InputLine;

    /// <summary>Only who uses keys wants to see where they go.</summary>
    public bool IsShownOn(Widget asked) => isShown && asked == widget;

    /// <summary>What the Escape key presses: of all ways out that a finger could press now, the one that has come last. So whatever was opened last is left first. None if there is nothing to leave.</summary>
    public Button? WayBack => Reachable().OfType<Button>().Where(known => known.isWayBack).OrderBy(known => known.ShownSince).LastOrDefault();

    public void MoveTo(Widget? next, bool byKey = true)
    {
        left = next is null ? widget ?? left : null;
        (widget, isShown, isOffered) = (next, byKey, false);
        next?.OnFocus();
    }

    /// <summary>Keys go there now, without a Tab. Whoever presses one all the same, as he has learned it elsewhere, stays there; and the Escape key still goes back at once.</summary>
    public void Offer(Widget next)
    {
        MoveTo(next);
        isOffered = true;
    }

    /// <summary>
    /// Whether a press counts, of a finger or a key. Two thumbs that drum on what opens a panel and on what closes it would make the picture flash:
    /// so who has opened and closed one finds that it rests, and all else with it. Whoever taps up to four times a second doesn't notice.
    /// </summary>
    public bool Counts(GameObject pressed)
    {
        var now = run.Clock.RealTime;
        if (now < restsUntil)
            return false;

        if (pressed == opener.Thing && pressed != last.Thing && now < opener.Time + Rest)
        {
            restsUntil = opener.Time + Rest;
            return false;
        }

        var hasComeSince = pressed.Get<Button>()?.ShownSince >= last.Time;
        if (hasComeSince && pressed != opener.Thing && pressed != last.Thing && last.Thing is { } before && IsCovered(before))
            opener = last; // it has opened what is pressed now
        last = (pressed, now);
        return true;
    }

    internal void Deliver(Controls controls)
    {
        foreach (var happened in controls.Events)
            switch (happened)
            {
                case PressEvent press when run.Pointing.HolderOf(press.Finger)?.Get<Widget>() is null:
                    MoveTo(null);
                    break;
                case TypeEvent type when !char.IsControl(type.Letter) || type.Letter == '\n':
                    isOffered = false;
                    Widget?.OnLetter(type.Letter);
                    break;
                case KeyEvent { IsDown: true } key when (isOffered && key.Key is Keys.Tab or Keys.Escape) || Widget?.OnKey(key.Key, controls) != true:
                    Press(key.Key, controls);
                    break;
            }
    }

    private void Press(Keys key, Controls controls)
    {
        switch (key)
        {
            case Keys.Tab when isOffered && Widget is not null:
                isOffered = false;
                break;
            case Keys.Tab:
                MoveOn(controls.IsEitherHeld(Keys.LeftShift, Keys.RightShift) ? -1 : 1);
                break;
            case Keys.Enter or Keys.Space when isShown && Widget is { } chosen && CanBeTouched(chosen.Object): // or a panel lies over it by now
                chosen.Tap();
                break;
            case Keys.Escape when Widget?.Cancelled is { } cancelled:
                cancelled();
                break;
            case Keys.Escape:
                if (WayBack is { } back && Counts(back.Object))
                    back.Click();
                break;
        }
    }

    // Of the world, only what lies on the screen covers anything.
    private bool IsCovered(GameObject thing) => thing.Canvas is null && run.Stage.MainCamera is { } camera
        ? run.Pointing.Find(camera.ToView(thing.WorldPlace.Outward(Vector2.Zero))) is { Canvas: not null }
        : !CanBeTouched(thing);

    private void MoveOn(int by)
    {
        var known = Reachable();
        if (known.Count == 0)
            return;

        var now = (Widget ?? left) is { } from ? known.IndexOf(from) : -1;
        var next = known[now < 0 && by < 0 ? ^1 : new Index((now + by + known.Count) % known.Count)];
        for (var around = next.Object.Parent; around is not null; around = around.Parent)
            around.Get<ScrollView>()?.Show(next.Object);
        MoveTo(next);
    }

    /// <summary>All widgets that a finger could press now, in the order of the tree.</summary>
    private List<Widget> Reachable() => [.. run.Root.FindAll<Widget>().Where(known => known is { IsRunning: true, CanBeUsed: true } && CanBeTouched(known.Object))];

    // What has been scrolled away can be scrolled back.
    private bool CanBeTouched(GameObject thing)
    {
        if (thing is not { Canvas: not null, Frame: { } frame })
            return false;

        if (thing.Parent.Above<ScrollView>() is { } view)
            return CanBeTouched(view.Object);

        var at = frame.InView.Middle;
        return new Box(Vector2.Zero, run.Screen.Size).Contains(at) // beyond it nothing covers anything
            && run.Pointing.Find(at).IsPartOf(thing);
    }
}
