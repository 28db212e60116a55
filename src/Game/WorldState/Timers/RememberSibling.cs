namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Remembers another component of its object, which must have one.</summary>
public abstract class RememberSibling<TSibling, TData> : Remember<TData> where TSibling : Component where TData : RememberData, new()
{
    protected TSibling Sibling => Object.Get<TSibling>()!;
}
