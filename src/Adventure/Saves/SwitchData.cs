namespace Lumenwise.Adventure.Saves;

/// <summary>The record of whatever is only on or off.</summary>
public sealed class SwitchData : RememberData
{
    public bool isOn;
}
