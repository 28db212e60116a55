namespace Corvane.Kindling.Prototyping;

/// <summary>Shows a player's score.</summary>
public sealed class ScoreboardUI : Component
{
    public int format = 8;
    public int playerIndex;
    public string prefix = "";
    public string suffix = "";
    public Label? text;

    /// <summary>Also while it is shown.</summary>
    public bool update = true;

    private readonly ReadOut readOut = new();

    protected override void OnCreated() => text ??= Object.Get<Label>();

    protected override void OnEnabled() => Refresh();

    protected override void OnFrame()
    {
        if (update)
            Refresh();
    }

    private void Refresh()
    {
        if (PlayerData.Get(playerIndex) is { } player)
            readOut.Show(text, player.scoreboard, format, prefix, suffix);
    }
}
