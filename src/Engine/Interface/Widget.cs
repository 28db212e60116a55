namespace Lumenwise.Engine.Interface;

/// <summary>Something to tap. It shows whether a finger is on it. What stands after it on its object, and all below, moves with its face.</summary>
public abstract class Widget : Image
{
    /// <summary>Under the mouse, and when keys would press it.</summary>
    public Art? hover;

    public Art? pressed;

    /// <summary>While it can't be used.</summary>
    public Art? off;

    /// <summary>How far its face goes down when pressed, in view points.</summary>
    public float sink;

    public bool isInteractive = true;

    private bool isUnderMouse;
    private Touch? touch;

    /// <summary>Whether it answers now: it and all groups around it.</summary>
    public bool CanBeUsed
    {
        get
        {
            if (!isInteractive)
                return false;

            for (var around = Object; around is not null; around = around.Parent)
                if (around.Get<Group>() is { IsRunning: true, isInteractive: false })
                    return false;

            return true;
        }
    }

    /// <summary>A finger came down here and is still over it.</summary>
    public bool IsPressed => touch is { Phase: not TouchPhase.Ended } && Run.Pointing.HolderOf(touch.Finger) == Object && IsUnder(touch) && CanBeUsed;

    internal float Sunk => IsPressed ? sink : 0;

    protected override Art? Shown =>
        !CanBeUsed ? off ?? art
        : IsPressed ? pressed ?? art
        : isUnderMouse ? hover ?? art
        : art;

    protected internal override void OnPress(Touch touch) => this.touch = touch;

    protected internal override void OnHover(bool isOver) => isUnderMouse = isOver;

    protected bool IsUnder(Touch touch) =>
        Object.Canvas is { } canvas && Object.Frame is { } frame && frame.Covers(canvas.FromView(touch.At));
}
