namespace Lumenwise.Engine.Sound;

/// <summary>How loud people hear a sound: ITU-R BS.1770.</summary>
public static class Loudness
{
    /// <summary>LUFS of the loudest stretch of that many samples.</summary>
    public static double Of(ReadOnlySpan<float> samples, int window, int rate)
    {
        var (head, bass) = (Head(rate), Bass(rate));
        var squares = new double[window < samples.Length ? window : 0]; // the last ones, round and round
        double sum = 0, loudest = 0;

        for (int i = 0; i < samples.Length; i++)
        {
            double heard = bass.Next(head.Next(samples[i]));
            double square = heard * heard, gone = 0;
            if (squares.Length > 0)
                (gone, squares[i % window]) = (squares[i % window], square);
            sum += square - gone;
            loudest = Math.Max(loudest, sum);
        }

        return 10 * Math.Log10(loudest / window) - 0.691;
    }

    // The head lifts what is high by 4 dB.
    private static Biquad Head(int rate)
    {
        double k = Math.Tan(Math.PI * 1681.974450955533 / rate), q = 0.7071752369554196;
        double high = Math.Pow(10, 3.999843853973347 / 20), middle = Math.Pow(high, 0.4996667741545416), all = 1 + k / q + k * k;
        return new((high + middle * k / q + k * k) / all, 2 * (k * k - high) / all, (high - middle * k / q + k * k) / all, 2 * (k * k - 1) / all, (1 - k / q + k * k) / all);
    }

    // What is very low is hardly heard.
    private static Biquad Bass(int rate)
    {
        double k = Math.Tan(Math.PI * 38.13547087602444 / rate), q = 0.5003270373238773, all = 1 + k / q + k * k;
        return new(1, -2, 1, 2 * (k * k - 1) / all, (1 - k / q + k * k) / all);
    }
}
