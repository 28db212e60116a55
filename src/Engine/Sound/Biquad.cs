namespace Lumenwise.Engine.Sound;

/// <summary>A filter that remembers two samples.</summary>
public struct Biquad(double b0, double b1, double b2, double a1, double a2)
{
    private double x1, x2, y1, y2;

    /// <summary>Takes away what is lower than this, in Hz.</summary>
    public static Biquad Above(double pitch, int rate)
    {
        double k = Math.Tan(Math.PI * pitch / rate), all = 1 + Math.Sqrt(2) * k + k * k;
        return new(1 / all, -2 / all, 1 / all, 2 * (k * k - 1) / all, (1 - Math.Sqrt(2) * k + k * k) / all);
    }

    public double Next(double x)
    {
        double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        (x2, x1, y2, y1) = (x1, x, y1, y);
        return y;
    }
}
