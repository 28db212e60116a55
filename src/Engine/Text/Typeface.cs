using StbTrueTypeSharp;

namespace Lumenwise.Engine.Text;

/// <summary>Andika, in two weights. It measures with no window, exactly and at any size.</summary>
public sealed class Typeface
{
    // In view points: the soft edge of a letter needs it.
    private const float Rim = 1;

    private readonly Dictionary<(int, float, bool), Letter?> letters = [];
    private readonly Weight regular;
    private readonly Weight bold;

    internal Typeface(Run run) => (regular, bold) = (new Weight(run, "fonts/Andika-Regular.ttf"), new Weight(run, "fonts/Andika-Bold.ttf"));

    /// <summary>How far the next letter is from this one, in view points.</summary>
    public float Advance(int codePoint, float size, bool isBold) => Of(isBold).Measure(codePoint).Advance * size;

    /// <summary>The one letter of this kind and size; none for a blank.</summary>
    public Letter? Find(int codePoint, float size, bool isBold)
    {
        if (letters.TryGetValue((codePoint, size, isBold), out var letter))
            return letter;

        var ink = Of(isBold).Measure(codePoint).Ink;
        return letters[(codePoint, size, isBold)] = ink.Size.X == 0 ? null : new Letter
        {
            CodePoint = codePoint,
            Size = size,
            IsBold = isBold,
            Box = new Box(ink.Min * size - new Vector2(Rim), ink.Max * size + new Vector2(Rim)),
        };
    }

    private Weight Of(bool isBold) => isBold ? bold : regular;

    /// <summary>Its file is read when the first text needs it.</summary>
    private sealed unsafe class Weight(Run run, string path)
    {
        private readonly Dictionary<int, Measures> known = [];
        private StbTrueType.stbtt_fontinfo? file;
        private float scale;

        /// <summary>In ems.</summary>
        public Measures Measure(int codePoint)
        {
            if (known.TryGetValue(codePoint, out var measures))
                return measures;

            if (file is null)
            {
                file = StbTrueType.CreateFont(run.Content.Read(path) ?? throw new ContentException($"There is no {path}."), 0);
                scale = StbTrueType.stbtt_ScaleForMappingEmToPixels(file, 1);
            }

            int advance, bearing, left, bottom, right, top;
            StbTrueType.stbtt_GetCodepointHMetrics(file, codePoint, &advance, &bearing);
            if (StbTrueType.stbtt_GetCodepointBox(file, codePoint, &left, &bottom, &right, &top) == 0)
                left = bottom = right = top = 0;
            return known[codePoint] = new Measures(advance * scale, new Box(new Vector2(left, bottom) * scale, new Vector2(right, top) * scale));
        }
    }

    private readonly record struct Measures(float Advance, Box Ink);
}
