namespace Lumenwise.Voice;

/// <summary>Plays a sound faster or slower, and so higher or lower.</summary>
internal static class Resampling
{
    private const int LargestPart = 50;
    private const int Reach = 10; // swings of the filter on both sides
    private const double Steepness = 5;

    public static float[] Faster(float[] sound, double factor)
    {
        // The factor as a fraction: that many samples become so many.
        var up = Enumerable.Range(1, LargestPart).MinBy(part => Math.Abs(Math.Round(factor * part) / part - factor));
        var down = (int)Math.Round(factor * up);
        if (up == down)
            return sound;

        var filter = Filter(Math.Max(up, down), up);
        var middle = filter.Length / 2;
        var result = new float[(sound.Length * up + down - 1) / down];
        for (var place = 0; place < result.Length; place++)
        {
            var center = place * down;
            double sum = 0;
            for (var from = Math.Max((center - middle + up - 1) / up, 0); from < sound.Length && from * up <= center + middle; from++)
                sum += sound[from] * filter[center - from * up + middle];
            result[place] = (float)sum;
        }

        return result;
    }

    // Keeps what both rates can hold: a sinc under a Kaiser window.
    private static double[] Filter(int ratio, int gain)
    {
        double reach = Reach * ratio;
        var filter = Enumerable.Range(-Reach * ratio, 2 * Reach * ratio + 1)
            .Select(place => Sinc((double)place / ratio) * Bessel(Steepness * Math.Sqrt(1 - place / reach * (place / reach))))
            .ToArray();
        var sum = filter.Sum();
        return Array.ConvertAll(filter, part => part * gain / sum);
    }

    private static double Sinc(double x) => x == 0 ? 1 : Math.Sin(Math.PI * x) / (Math.PI * x);

    private static double Bessel(double x)
    {
        double sum = 1, term = 1;
        for (var order = 1; term > sum * 1e-12; order++)
            sum += term *= x * x / 4 / order / order;
        return sum;
    }
}
