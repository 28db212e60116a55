namespace Lumenwise.Adventure.Saves;

/// <summary>What belongs to a profile, whatever slot it plays: its name, how loud it likes things, and what its slots are called.</summary>
public sealed class OptionsData
{
    public string label = "";
    public float musicVolume = 1;
    public float effectsVolume = 1;
    public float speechVolume = 1;
    public List<SlotLabel> slots = [];
}

public sealed class SlotLabel
{
    public int slot;
    public string label = "";
}
