using System.Globalization;

namespace Corvane.Kindling.Framework;

/// <summary>A number that is read on the screen, with what stands around it. The text is written anew only when the number has changed.</summary>
public abstract class NumberUI : Component
{
    /// <summary>With so many digits at least.</summary>
    public int format;

    public string prefix = "";
    public string suffix = "";

    /// <summary>None for the one on the same object.</summary>
    public Label? text;

    private (int Value, int Format, string Prefix, string Suffix)? shown;

    protected override void OnCreated() => text ??= Object.Get<Label>();

    protected void Show(int value)
    {
        if (text is null || shown == (value, format, prefix, suffix))
            return;

        shown = (value, format, prefix, suffix);
        text.text = prefix + StringHelpers.Format(value.ToString(CultureInfo.InvariantCulture), format) + suffix;
    }
}
