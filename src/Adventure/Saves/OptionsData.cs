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

    /// <summary>When somebody has chosen how loud it is, in ticks. Each choice is later than those that it replaces, also where a clock is wrong.</summary>
    public long chosen;

    /// <summary>Two devices have met: on both it is as loud as was chosen last. Only voices that one has lost come back.</summary>
    public void TakeLaterChoice(OptionsData other)
    {
        var (later, earlier) = other.chosen > chosen ? (other, this) : (this, other);
        (musicVolume, effectsVolume, chosen) = later.chosen > earlier.chosen
            ? (later.musicVolume, later.effectsVolume, later.chosen)
            : (Math.Min(musicVolume, other.musicVolume), Math.Min(effectsVolume, other.effectsVolume), chosen); // older files don't tell when: what was made quiet isn't suddenly loud
        speechVolume = later.speechVolume > 0 ? later.speechVolume : earlier.speechVolume;
    }
}

public sealed class SlotLabel
{
    public int slot;
    public string label = "";
}
