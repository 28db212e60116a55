using Microsoft.Xna.Framework.Input;

namespace com.driftwing.minigames.pingpongball;

/// <summary>A bat in a child's hand: a finger in its half of the screen draws it to the finger's side. Each child has a finger, or two keys.</summary>
public abstract class HandBat : Bat
{
    /// <summary>In units a second.</summary>
    public float speed = 30;

    /// <summary>The middle of the screen.</summary>
    public float centerPosX;

    public float centerPosY;

    /// <summary>Where the finger was last.</summary>
    public Vector3 inputPos;

    /// <summary>-1 to the left, 1 to the right.</summary>
    public int direction;

    /// <summary>It can be moved.</summary>
    public bool isStart;

    private Lead Lead => field ??= new Lead(IsMine, isHeld: true);

    private protected abstract Keys Left { get; }
    private protected abstract Keys Right { get; }

    public void Play() => isStart = true;

    public void Pause()
    {
        isStart = false;
        if (Enabled)
            Move(0);
    }

    public override void Cont()
    {
        isStart = false;
        if (Enabled)
            base.Cont();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Run.Stage.MainCamera is { } camera)
            (centerPosX, centerPosY) = (camera.WorldBounds.Middle.X, camera.WorldBounds.Middle.Y);
    }

    protected override void OnPhysicsStep()
    {
        if (!isStart)
            return;

        direction = Finger() ?? (Run.Input.IsKeyHeld(Right) ? 1 : 0) - (Run.Input.IsKeyHeld(Left) ? 1 : 0);
        Move(speed * direction);
    }

    /// <summary>Whether a touch at this height is for it.</summary>
    private protected abstract bool IsMine(float y);

    private int? Finger()
    {
        if (Lead.Among(Run.Input.Touches) is not { Phase: not TouchPhase.Ended } finger)
            return null;

        inputPos = new Vector3(At(finger), 0);
        return inputPos.X > centerPosX ? 1 : -1;
    }

    private bool IsMine(Touch touch) => !Run.Pointing.IsTaken(touch.Finger) && IsMine(At(touch).Y);
    private Vector2 At(Touch touch) => Run.Stage.MainCamera!.ToWorld(touch.At);
}
