namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Holds moments for an activity, to be saved.</summary>
public sealed class ActivityTimer : Component
{
    public bool initialSet;
    public bool timersSet;
    public List<double> timers = [];
}
