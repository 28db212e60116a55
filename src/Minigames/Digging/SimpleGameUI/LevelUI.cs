namespace Corvane.SimpleGameUI;

/// <summary>Shows the number of the level.</summary>
public sealed class LevelUI : Component
{
    public int format;
    public string prefix = "";
    public string suffix = "";
    public Label? text;

    private readonly ReadOut readOut = new();

    protected override void OnCreated() => text ??= Object.Get<Label>();

    protected override void OnFrame()
    {
        if (SimpleGameUI.instance is { } shell)
            readOut.Show(text, shell.GetCurrentLevel(), format, prefix, suffix);
    }
}
