namespace Lumenwise.Adventure.Saves;

/// <summary>Remembers whether its object is shown.</summary>
public sealed class RememberShown : Remember<SwitchData>
{
    protected override void Save(SwitchData data) => data.isOn = Object.Shown;
    protected override void Restore(SwitchData data) => Object.Shown = data.isOn;
}
