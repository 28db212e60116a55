/*
 * Saves the Enabled flag of the trigger on the same object, and sets it again on restore.
 */
namespace Lumenwise.Adventure.Saves;

/// <summary>Remembers whether its trigger is on.</summary>
public sealed class RememberTrigger : Remember<SwitchData>
{
    private Trigger Trigger => Object.Get<Trigger>()!;

    protected override void Save(SwitchData data) => data.isOn = Trigger.Enabled;
    protected override void Restore(SwitchData data) => Trigger.Enabled = data.isOn;
}
