namespace Lumenwise.Speaking;

/// <summary>What every spoken line gets, so that all are equally loud and none hums, clicks or keeps a child waiting.</summary>
public static class Finish
{
    /// <summary>Samples a second of all that speaks.</summary>
    public const int Rate = 24000;

    /// <summary>No sample goes beyond it: -1.2 dB.</summary>
    public const double Peak = 0.871;

    private const double Loud = -16; // LUFS of the loudest 0.4 seconds
    private const double Silence = -70;
    private const double Lowest = 70; // Hz
    private const double Fade = 0.01;
    private const double Before = 0.05;
    private const double After = 0.12;
    private const double LongestEnd = 0.2; // of a soft last consonant
    private const double ShortestHiss = 0.02; // that is heard as an s
    private const double SoftestHiss = 0.002; // of the loudest power
    private const double SoftestVoice = 0.01; // what is softer behind a hiss only fades

    /// <summary>
    /// From just before the first sound to just after the last. Rumble is none, nor is what a voice breathes after its last word: nobody hears it, and a
    /// child would wait for its end.
    /// </summary>
    public static float[] Trimmed(float[] sound)
    {
        var power = PowerOf(sound);
        var loudest = power.DefaultIfEmpty().Max();
        var quiet = Math.Max(loudest * 1e-4, 1e-8);
        var (first, last) = (Array.FindIndex(power, part => part > quiet), Array.FindLastIndex(power, part => part > quiet));
        if (first < 0)
            return sound;

        last = Math.Min(last, Array.FindLastIndex(power, part => part > loudest * 1e-3) + (int)(LongestEnd * Rate));
        var trimmed = new float[last - first + (int)((Before + After) * Rate)];
        var start = first - (int)(Before * Rate);
        var from = Math.Max(start, 0);
        sound.AsSpan(from, Math.Min(trimmed.Length - (from - start), sound.Length - from)).CopyTo(trimmed.AsSpan(from - start));
        return trimmed;
    }

    /// <summary>Up to where the voice ends. Some breathe like an s behind it: "moon" would be "moons".</summary>
    public static float[] WithoutHiss(float[] sound)
    {
        var power = PowerOf(sound);
        var changes = Smoothed([0, .. sound.Zip(sound.Skip(1), (one, next) => Math.Pow(next - one, 2))], 240);
        var loudest = power.DefaultIfEmpty().Max();

        // In a hiss there is more above 4 kHz than below: it changes by more than it has.
        var end = Array.FindLastIndex([.. power.Zip(changes)], part => part.First > loudest * SoftestVoice && part.First > part.Second);
        var hiss = power.Zip(changes).Skip(end + 1).Count(part => part.First > loudest * SoftestHiss && part.First < part.Second);
        return hiss < ShortestHiss * Rate ? sound
            : [.. sound.Take(end + (int)(Fade * Rate)).Select((sample, place) => sample * (float)Math.Min(1, 1 - (place - end) / (Fade * Rate)))];
    }

    /// <summary>Trimmed, without rumble, as loud as all others.</summary>
    public static float[] Of(float[] sound)
    {
        var rumble = Biquad.Above(Lowest, Rate);
        var clear = Array.ConvertAll(Trimmed(sound), sample => (float)rumble.Next(sample));
        var gain = Math.Pow(10, (Loud - Math.Max(Loudness.Of(clear, (int)(0.4 * Rate), Rate), Silence)) / 20);
        for (var place = 0; place < clear.Length; place++)
            clear[place] *= (float)(gain * Edge(place) * Edge(clear.Length - 1 - place));

        return clear;

        static double Edge(int distance) => Math.Min(1, distance / (Fade * Rate));
    }

    /// <summary>Turns single peaks down, gently enough that nobody hears it.</summary>
    public static float[] Limited(float[] sound, double top = Peak)
    {
        const int reach = 120; // samples on both sides of a peak

        var gain = new double[sound.Length];
        Array.Fill(gain, 1);
        for (var place = 0; place < sound.Length; place++)
            if (top / Math.Abs(sound[place]) is < 1 and var need)
                for (var near = Math.Max(place - reach, 0); near <= Math.Min(place + reach, sound.Length - 1); near++)
                    gain[near] = Math.Min(gain[near], need);

        return [.. Smoothed(gain, reach + 1).Zip(sound, (part, sample) => (float)(part * sample))];
    }

    /// <summary>The mean of that many neighbours for each. At its ends the sound is mirrored.</summary>
    public static double[] Smoothed(ReadOnlySpan<double> values, int width)
    {
        var sums = new double[values.Length + width + 1];
        for (var place = 0; place < sums.Length - 1; place++)
            sums[place + 1] = sums[place] + (values.IsEmpty ? 0 : values[Mirrored(place - width / 2, values.Length)]);

        var means = new double[values.Length];
        for (var place = 0; place < means.Length; place++)
            means[place] = (sums[place + width] - sums[place]) / width;

        return means;

        static int Mirrored(int place, int length)
        {
            place = ((place % (2 * length)) + 2 * length) % (2 * length);
            return place < length ? place : 2 * length - 1 - place;
        }
    }

    private static double[] PowerOf(float[] sound)
    {
        var rumble = Biquad.Above(Lowest, Rate);
        return Smoothed(Array.ConvertAll(sound, sample => Math.Pow(rumble.Next(sample), 2)), 240);
    }
}
