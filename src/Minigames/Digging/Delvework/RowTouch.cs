namespace Delvework;

/// <summary>Whoever touches the earth sends the digger into that row, one after the other. So a child needn't know the two big buttons.</summary>
public sealed class RowTouch : Component
{
    // In game seconds: as fast as he is seen to change.
    private const double StepTime = 0.12;

    public required Player player;

    private float? goal;
    private double nextStep;
    private float row;

    private float Row => player.Object.WorldPosition.Y;

    protected override void OnFrame()
    {
        if (!player.settings!.scrollEnabled || Timing.Paused)
            return;

        foreach (var touch in Run.Input.Touches)
            if (touch.Phase == TouchPhase.Began)
                (goal, row) = (Run.Pointing.IsTaken(touch.Finger) ? null : MathF.Round(Run.Stage.MainCamera!.ToWorld(touch.At).Y), Row);
        if (goal is null || Run.Clock.GameTime < nextStep)
            return;

        if (Row != row || Row == goal) // a key or a button has led elsewhere, or he is there
        {
            goal = null;
            return;
        }

        if (Row < goal)
            player.Up();
        else
            player.Down();
        goal = Row == row ? null : goal; // something is in the way
        (row, nextStep) = (Row, Run.Clock.GameTime + StepTime);
    }
}
