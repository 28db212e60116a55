namespace Lumenwise.Engine.Sound;

/// <summary>One of the band. Everything that sounds in the game is played on these.</summary>
[Folder("instruments")]
public sealed class Instrument : Asset
{
    public required List<Layer> layers;
}

/// <summary>One of the tones or noises that make up an instrument. Times are seconds.</summary>
public sealed class Layer
{
    /// <summary>Pitch, as a multiple of the note's.</summary>
    public double ratio = 1;

    public double level = 1;

    /// <summary>0 is a pure tone; above it, noise around the pitch: 0.1 whistles, 1 rustles.</summary>
    public double noise;

    public double attack = 0.002;
    public double hold;

    /// <summary>From full strength to silence, for middle C; higher tones ring shorter.</summary>
    public double decay = 0.3;

    /// <summary>Semitones off the pitch at the start, gone after the glide.</summary>
    public double slide;

    public double glide = 0.05;
}
