namespace Corvane.Kindling.Prototyping;

/// <summary>A number that is read on the screen.</summary>
public abstract class NumberUI : Component
{
    /// <summary>So many digits at least.</summary>
    public int format;

    public string prefix = "";
    public string suffix = "";

    /// <summary>None for the one on the same object.</summary>
    public Label? text;

    private int? shown;

    protected override void OnCreated() => text ??= Object.Get<Label>();

    protected void Show(int value)
    {
        if (value == shown || text is null)
            return;

        shown = value;
        text.text = $"{prefix}{StringHelpers.Format($"{value}", format)}{suffix}";
    }
}
