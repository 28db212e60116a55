namespace Lumenwise.Adventure.Actions;

/// <summary>Brings a saved game back. That ends this list; it only goes on if the slot holds none.</summary>
[Title("Load", "Save")]
public sealed class ActionLoad : AdventureAction
{
    [Parameter(nameof(slotParameterID))] public int slot;
    public int slotParameterID = -1;

    protected internal override bool IsFinished => !SaveSystem.Instance.IsAwaited;

    protected override void Act() => SaveSystem.Instance.TryLoad(slot);
}
