using System.Globalization;

namespace Corvane.Kindling.Framework;

/// <summary>A number with what stands around it. The text is written anew only when the number has changed.</summary>
public sealed class ReadOut
{
    private (int Value, int Format, string Prefix, string Suffix)? shown;

    /// <param name="format">With so many digits at least.</param>
    public void Show(Label? label, int value, int format, string prefix, string suffix)
    {
        if (label is null || shown == (value, format, prefix, suffix))
            return;

        shown = (value, format, prefix, suffix);
        label.text = prefix + StringHelpers.Format(value.ToString(CultureInfo.InvariantCulture), format) + suffix;
    }
}
