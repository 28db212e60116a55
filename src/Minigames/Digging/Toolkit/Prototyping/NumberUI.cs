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

    private readonly ReadOut readOut = new();

    protected override void OnCreated() => text ??= Object.Get<Label>();

    protected void Show(int value) => readOut.Show(text, value, format, prefix, suffix);
}
