namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Begins something that happens a real time later.</summary>
[Title("Trigger Timed Event")]
public sealed class ActionTriggerTimedEvent : AdventureAction
{
    [Parameter(nameof(indexParameterID))] public int index;
    public int indexParameterID = -1;

    protected override void Act() => TimedEventManager.Instance.TriggerTimeEvent(index);
}
