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

    /// <summary>Two devices have met: what was made quiet on one of them isn't suddenly loud. Only voices that one has lost come back.</summary>
    public void Soften(OptionsData other)
    {
        (musicVolume, effectsVolume) = (Math.Min(musicVolume, other.musicVolume), Math.Min(effectsVolume, other.effectsVolume));
        speechVolume = speechVolume > 0 && other.speechVolume > 0 ? Math.Min(speechVolume, other.speechVolume) : Math.Max(speechVolume, other.speechVolume);
    }
}

public sealed class SlotLabel
{
    public int slot;
    public string label = "";
}
