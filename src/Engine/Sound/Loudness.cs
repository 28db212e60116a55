namespace Lumenwise.Engine.Sound;

/// <summary>How loud people hear a sound: ITU-R BS.1770, for 44.1 kHz.</summary>
internal static class Loudness
{
    /// <summary>LUFS of the loudest stretch of that many samples.</summary>
    public static double Of(ReadOnlySpan<float> samples, int window)
    {
        var head = new Filter(1.530841230, -2.650979995, 1.169079079, -1.663655113, 0.712595428);
        var bass = new Filter(1, -2, 1, -1.989169673, 0.989199035);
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

    private struct Filter(double b0, double b1, double b2, double a1, double a2)
    {
        private double x1, x2, y1, y2;

        public double Next(double x)
        {
            double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            (x2, x1, y2, y1) = (x1, x, y1, y);
            return y;
        }
    }
}
