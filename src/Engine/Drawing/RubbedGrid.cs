namespace Lumenwise.Engine.Drawing;

/// <summary>Tells where a cover has been rubbed away. It is exact with no window.</summary>
public sealed class RubbedGrid(int width, int height)
{
    private readonly byte[] rubbed = new byte[width * height];
    private long sum;

    public int Width => width;
    public int Height => height;

    /// <summary>The share that is rubbed away: 0 none, 1 all of it.</summary>
    public float Share => rubbed.Length == 0 ? 0 : sum == rubbed.Length * 255L ? 1 : Math.Min(0.99999f, sum / (rubbed.Length * 255f));

    /// <summary>How much is left of a cell, 0 to 255. The lower left one is 0, 0; outside all is as at the edge.</summary>
    public byte Left(int x, int y) => (byte)(255 - rubbed[Math.Clamp(y, 0, height - 1) * width + Math.Clamp(x, 0, width - 1)]);

    /// <summary>Rubs with a round brush, in cells. Its edge is a cell wide and soft. False if nothing was left there.</summary>
    public bool Rub(Vector2 at, float radius)
    {
        var before = sum;
        var (reach, core) = (radius + 1, radius - 0.5f);
        var (left, right) = (Math.Max(0, (int)(at.X - reach)), (int)Math.Clamp(MathF.Ceiling(at.X + reach), 0, width));
        for (var y = Math.Max(0, (int)(at.Y - reach)); y < Math.Min(height, at.Y + reach); y++)
        {
            var up = y + 0.5f - at.Y;
            for (var x = left; x < right; x++)
            {
                ref var cell = ref rubbed[y * width + x];
                if (cell == 255)
                    continue;

                var aside = x + 0.5f - at.X;
                var square = up * up + aside * aside;
                var now = core > 0 && square <= core * core ? (byte)255 : (byte)(Math.Clamp(radius + 0.5f - MathF.Sqrt(square), 0, 1) * 255);
                if (now <= cell)
                    continue;

                sum += now - cell;
                cell = now;
            }
        }

        return sum != before;
    }
}
