namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

/// <summary>The plane flies to what somebody taps in the sky, and on from there. A finger that is held leads it.</summary>
public sealed class SkyPointer : Component
{
    /// <summary>View points around the plane in which a finger points nowhere.</summary>
    private const float Still = 24;

    /// <summary>So near the plane is where it was sent, in view points.</summary>
    private const float Arrived = 72;

    /// <summary>The share of its way that leads there when it flies straight on: 3 degrees are off.</summary>
    private const float Straight = 0.9986f;

    /// <summary>Longer it never turns, or it could circle around something at its side.</summary>
    private const double TurningTime = 1.6;

    /// <summary>Holds the joystick also when the finger is gone.</summary>
    private const int Sky = -1;

    public required VirtualJoystick joystick;

    private readonly List<Touch> fingers = [];
    private readonly Lead lead = new(isHeld: true);

    private Touch? touch;
    private Vector2 goal;
    private double? turnsUntil;

    protected override void OnPress(Touch touch) => fingers.Add(touch);

    protected override void OnDisabled()
    {
        fingers.Clear();
        touch = null;
    }

    protected override void OnFrame()
    {
        if (lead.Among(fingers) is { } next && next != touch)
            (touch, goal, turnsUntil) = (next, Run.Stage.MainCamera!.ToWorld(next.At), Run.Clock.GameTime + TurningTime);
        fingers.RemoveAll(static finger => finger.Phase == TouchPhase.Ended);
        if (touch is null)
            return;

        var isHeld = touch.Phase != TouchPhase.Ended;
        var toGoal = WayTo(Run.Stage.MainCamera!.ToView(goal));
        if (Run.Clock.GameTime > turnsUntil || toGoal.Length() < Arrived || !touch.IsInPlace || Run.Input.Direction != Vector2.Zero)
            turnsUntil = null;

        if (turnsUntil is not null)
        {
            Point(toGoal);
            if (Vector2.Dot(Heading.Of(PlayerController.Instance.Object), Vector2.Normalize(toGoal)) > Straight)
                turnsUntil = null;
        }
        else if (isHeld)
            Point(WayTo(touch.At));
        else
        {
            touch = null;
            joystick.LetGo(Sky);
        }
    }

    private void Point(Vector2 way)
    {
        if (way.Length() > Still)
            joystick.Hold(Sky, Vector2.Normalize(way));
    }

    /// <summary>From the plane, y up.</summary>
    private Vector2 WayTo(Vector2 at) => (at - Run.Screen.Size / 2) * new Vector2(1, -1);
}
