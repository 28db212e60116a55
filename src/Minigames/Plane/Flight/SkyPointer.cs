namespace Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;

/// <summary>The plane flies to where a finger or the mouse is held in the sky.</summary>
public sealed class SkyPointer : Component
{
    /// <summary>View points around the plane in which a finger points nowhere.</summary>
    private const float Still = 24;

    public required VirtualJoystick joystick;

    protected override void OnPress(Touch touch) => OnDrag(touch);

    protected override void OnDrag(Touch touch)
    {
        var way = (touch.At - Run.Screen.Size / 2) * new Vector2(1, -1);
        if (way.Length() > Still)
            joystick.Hold(touch.Finger, Vector2.Normalize(way));
    }

    protected override void OnRelease(Touch touch) => joystick.LetGo(touch.Finger);
}
