namespace Delvework;

/// <summary>Comes when a level has ended: a tap leads on, and so does a little time. So nobody waits for long.</summary>
public sealed class LeadsOn : Component
{
    // In game seconds. First of all everybody sees what has happened, also one who taps without end.
    private const double Soonest = 0.7;

    /// <summary>Game seconds until it goes on by itself.</summary>
    public float patience = 2;

    private double since;

    protected override void OnFirstFrame() => since = Run.Clock.GameTime;

    protected override void OnFrame()
    {
        var passed = Run.Clock.GameTime - since;
        if (passed < patience && (passed < Soonest || !Run.Input.IsPressed))
            return;

        SimpleGameUI.instance?.GoOn();
        Object.Destroy();
    }
}
