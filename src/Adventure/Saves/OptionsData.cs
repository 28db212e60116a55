namespace Lumenwise.Adventure.Saves;

/// <summary>What belongs to a profile, whatever slot it plays: its name, how loud it likes things, and what its slots are called.</summary>
public sealed class OptionsData
{
    public string label = "";
    public float musicVolume = 1;
    public float effectsVolume = 1;
    public float speechVolume = 1;
    public List<SlotLabel> slots = [];

    /// <summary>How often they were stored: of two, those with more of it are the later ones.</summary>
    public int changes;
}

public sealed class SlotLabel
{
    public int slot;
    public string label = "";
}
