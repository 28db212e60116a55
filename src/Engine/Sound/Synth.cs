/*
 * Turns a score into 16-bit mono samples. LengthOf settles the room for the mix, Play makes each
 * distinct note once from its instrument's layers, and Mix adds it at its steps. Echo follows when
 * all notes are in, and loudness comes last, because its gain must measure the finished sound.
 * Rooms start silent, since everything is added to them, and calls share no changing state.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Lumenwise.Engine.Sound;

/// <summary>Plays scores. The same score always gives the same samples; several threads may play at once.</summary>
internal static class Synth
{
    public const int Rate = 44100;

    private const int EchoDelay = Rate * 23 / 100;
    /// <summary>
    /// Each repeat is weaker by the factor echo: at 0.3 the fourth has at most 0.0081 left. AddEcho
    /// also needs this silence, as its first samples look back into the end of the mix.
    /// </summary>
    private const int EchoTail = 4 * EchoDelay;
    private const float SoftNote = 0.5f;
    private const double HighestPeak = 0.7;

    /// <summary>In samples, without making them.</summary>
    public static int LengthOf(Score score)
    {
        // A loop lasts exactly its steps, 16 of 0.1 seconds being 70560 samples; Mix wraps what
        // rings beyond.
        if (score.loop)
            return At(LongestPart(score), score);

        // The last note to fall silent need not be the last to begin. This must agree with the
        // length Play gives a note, or Mix would wrap its tail to the start.
        var end = 0;
        foreach (var part in score.parts)
            for (var i = 0; i < part.Steps.Length; i++)
                foreach (var note in Notes(part, i))
                    end = Math.Max(end, At(i, score) + LengthOf(part.play, Pitch(note.Split('>')[0])));
        return end + (score.echo > 0 ? EchoTail : 0);
    }

    public static byte[] Render(Score score)
    {
        using var room = new SampleRoom(LengthOf(score));
        var mix = room.Samples;
        Render(score, mix);
        var bytes = new byte[mix.Length * sizeof(short)];
        var samples = MemoryMarshal.Cast<byte, short>(bytes.AsSpan());
        // SetLoudness holds peaks to 0.7, about 22937 here, so they fit 16 bits.
        for (var i = 0; i < samples.Length; i++)
            samples[i] = (short)(mix[i] * short.MaxValue);
        return bytes;
    }

    /// <summary>Samples between -1 and 1.</summary>
    private static void Render(Score score, Span<float> mix)
    {
        var longest = LongestPart(score);
        Dictionary<(Instrument, string), SampleRoom> made = []; // tunes repeat their notes
        try
        {
            foreach (var part in score.parts)
                for (var i = 0; i < (score.loop ? longest : part.Steps.Length); i++)
                    foreach (var note in Notes(part, i))
                    {
                        // "C5" and "c5" share their samples; only the level differs, and a glide
                        // takes it from its first letter.
                        var key = (part.play, note.ToUpperInvariant());
                        if (!made.TryGetValue(key, out var played))
                            made[key] = played = Play(part.play, key.Item2, score.step);

                        Mix(played.Samples, (float)part.level * (char.IsLower(note[0]) ? SoftNote : 1), mix, At(i, score));
                    }
        }
        finally
        {
            // A wrong note can throw halfway, and the garbage collector doesn't free native
            // memory.
            foreach (var played in made.Values)
                played.Dispose();
        }

        if (score.echo > 0)
            AddEcho(mix, (float)score.echo, score.loop);
        SetLoudness(mix, score);
    }

    private static int LongestPart(Score score) => score.parts.Max(part => part.Steps.Length);

    private static IEnumerable<string> Notes(ScorePart part, int step) =>
        part.Steps[step % part.Steps.Length].Split('+').Where(note => note != ".");

    private static int At(int step, Score score) => (int)(step * score.step * Rate);

    /// <summary>What rings on beyond the end of a loop goes on at its start.</summary>
    private static void Mix(ReadOnlySpan<float> samples, float level, Span<float> mix, int at)
    {
        // In a mix of 1000, a note of 250 samples at 900 puts 100 at the end and 150 at the start.
        for (; samples.Length > 0; at = 0)
        {
            var count = Math.Min(samples.Length, mix.Length - at);
            Mix(samples[..count], level, mix.Slice(at, count));
            samples = samples[count..];
        }
    }

    // Several at once: it is most of the work.
    private static void Mix(ReadOnlySpan<float> samples, float level, Span<float> mix)
    {
        var from = MemoryMarshal.Cast<float, Vector<float>>(samples);
        var to = MemoryMarshal.Cast<float, Vector<float>>(mix);
        for (var i = 0; i < from.Length; i++)
            to[i] += level * from[i];
        for (var i = from.Length * Vector<float>.Count; i < samples.Length; i++)
            mix[i] += level * samples[i];
    }

    private static SampleRoom Play(Instrument instrument, string note, double step)
    {
        var pitches = note.Split('>').Select(Pitch).ToArray();
        var played = new SampleRoom(LengthOf(instrument, pitches[0]));
        foreach (var layer in instrument.layers)
            Add(layer, pitches[0], pitches[^1], step, played.Samples);
        return played;
    }

    private static void Add(Layer layer, double from, double to, double glide, Span<float> samples)
    {
        const int pitchEvery = 32;

        var noise = new BandNoise(layer.noise);
        int attack = (int)(layer.attack * Rate), hold = attack + (int)(layer.hold * Rate), end = LengthOf(layer, from);
        // Multiplied in once a sample from hold to end, this brings ring down to 0.001.
        double fall = Math.Pow(0.001, 1.0 / (end - hold)), ring = 1, phase = 0, pitch = 0;

        for (var i = 0; i < end; i++)
        {
            if (i % pitchEvery == 0)
            {
                var time = (double)i / Rate;
                // The slide shrinks to nothing over the layer's glide, while the note's own glide
                // grows over one step: "C5>C6" with a step of 0.1 is half an octave up after 0.05
                // seconds.
                var octaves = layer.slide / 12 * Math.Max(0, 1 - time / layer.glide) + Math.Log2(to / from) * Math.Min(1, time / glide);
                pitch = layer.ratio * from * Math.Pow(2, octaves);
                noise.Tune(pitch);
            }

            if (i >= hold)
                ring *= fall;

            // Added up rather than computed from the time, so that a change of pitch doesn't make
            // the wave jump.
            phase += Math.Tau * pitch / Rate;
            if (phase > Math.PI)
                phase -= Math.Tau;

            var wave = layer.noise > 0 ? noise.Next() : MathF.Sin((float)phase);
            // Maps 0.001 to 0, so the sound ends in silence without a click. With no attack, the
            // division is never reached.
            var strength = i < attack ? (double)i / attack : (ring - 0.001) / 0.999;
            samples[i] += (float)(layer.level * strength * wave);
        }
    }

    private static int LengthOf(Instrument instrument, double pitch) => instrument.layers.Max(layer => LengthOf(layer, pitch));

    private static int LengthOf(Layer layer, double pitch)
    {
        const double middleC = 261.63;

        // Two octaves above middle C, a decay of 0.3 becomes 0.15. Noise keeps its decay at every
        // pitch.
        var decay = layer.noise > 0 ? layer.decay : layer.decay * Math.Sqrt(middleC / pitch);
        return (int)((layer.attack + layer.hold + decay) * Rate);
    }

    /// <summary>In Hz: "A4" is 440, "A#4" a semitone more, "a4" the same but softer.</summary>
    private static double Pitch(string note)
    {
        // A letter's place in this text is its semitones above C. "C5" gives 0 and 5, so 440 *
        // 2^(1 - 9/12), about 523 Hz.
        int semitone = "C D EF G A B".IndexOf(char.ToUpperInvariant(note[0])) + (note[1..].StartsWith('#') ? 1 : 0), octave = note[^1] - '0';
        return semitone >= 0 && octave is >= 0 and <= 9
            ? 440 * Math.Pow(2, octave - 4 + (semitone - 9) / 12.0)
            : throw new ContentException($"\"{note}\" is no note.");
    }

    private static void AddEcho(Span<float> mix, float echo, bool loop)
    {
        using var room = new SampleRoom(mix.Length);
        var wet = room.Samples;
        float dull = 0;

        // Going round twice lets the end of a loop echo into its start.
        for (var i = loop ? -mix.Length : 0; i < mix.Length; i++)
        {
            int at = (i + mix.Length) % mix.Length, before = (at - EchoDelay + mix.Length) % mix.Length;
            // Going only 0.4 of the way each sample dampens high tones. Reading wet as well makes
            // echoes of echoes, each duller than the last.
            dull += 0.4f * (mix[before] + wet[before] - dull);
            wet[at] = echo * dull;
        }

        for (var i = 0; i < mix.Length; i++)
            mix[i] += wet[i];
    }

    private static void SetLoudness(Span<float> mix, Score score)
    {
        var now = Loudness.Of(mix, score.loop ? mix.Length : (int)(0.4 * Rate), Rate);
        // From -18 LUFS to -24 the gain is about 0.5, but a peak of 2 allows only 0.35: a sound
        // with sharp peaks stays softer than its score asks.
        var gain = (float)Math.Min(Math.Pow(10, (score.loudness - now) / 20), HighestPeak / Peak(mix));
        for (var i = 0; i < mix.Length; i++)
            mix[i] *= gain;
    }

    private static float Peak(ReadOnlySpan<float> mix)
    {
        var peak = 0f;
        foreach (var sample in mix)
            peak = Math.Max(peak, Math.Abs(sample));
        return peak;
    }
}
