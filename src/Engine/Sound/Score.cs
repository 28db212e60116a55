namespace Lumenwise.Engine.Sound;

/// <summary>A sound as notes for the band's instruments.</summary>
[Folder("sounds")]
public sealed class Score : Clip, IChecked
{
    /// <summary>Lines that sound together.</summary>
    public required List<ScorePart> parts;

    /// <summary>Seconds from one note to the next.</summary>
    public double step = 0.1;

    /// <summary>LUFS of the loudest 0.4 seconds, for a loop of the whole piece.</summary>
    public double loudness = -24;

    /// <summary>Share that comes back after a moment, and again: for magic only.</summary>
    public double echo;

    /// <summary>True for what goes round: the last notes ring on into the first, and a shorter part repeats until the longest ends.</summary>
    public bool loop;

    /// <summary>Semitones above the first, for those that follow in a streak.</summary>
    public List<int> climbs = [];

    /// <summary>Up to how many semitones it strays, so that steps don't sound like a machine.</summary>
    public float strays;

    /// <summary>A reward waits until nobody speaks.</summary>
    public bool isReward;

    /// <summary>A small piece of music: the tune is silent for it.</summary>
    public bool standsAlone;

    public override double Length => field > 0 ? field : field = (double)Synth.LengthOf(this) / Rate;
    public override int Rate => Synth.Rate;

    public override float PitchAfter(int streak) => climbs.Count == 0 ? 1 : Semitones(climbs[Math.Clamp(streak, 0, climbs.Count - 1)]);

    /// <summary>Its length needs every note.</summary>
    public IEnumerable<string> FindMistakes()
    {
        string? mistake = null;
        try
        {
            _ = Length;
        }
        catch (ContentException e)
        {
            mistake = e.Message;
        }

        return mistake is null ? [] : [mistake];
    }

    internal static float Semitones(float count) => MathF.Pow(2, count / 12);

    protected override byte[] Make() => Synth.Render(this);
}

/// <summary>One line of a score.</summary>
public sealed class ScorePart
{
    public required Instrument play;

    /// <summary>
    /// One word a step: "C5" loud, "c5" soft, "C5+G5" together, "C5>G5" gliding within the step, "." silence.
    /// New texts and "|" are only for the eye.
    /// </summary>
    public required List<string> notes;

    /// <summary>Factor for the whole line.</summary>
    public double level = 1;

    internal string[] Steps => field ??= string.Join(' ', notes).Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries);
}
