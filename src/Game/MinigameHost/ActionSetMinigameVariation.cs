namespace Lumenwise.Game.MinigameHost;

/// <summary>Chooses the mini-game that is entered next, and how it looks.</summary>
[Title("Set Minigame Variation")]
public sealed class ActionSetMinigameVariation : AdventureAction
{
    public Minigames minigame;
    public MinigamesVersion minigameVersion;
    public string minigameVariationName = "";

    protected override void Act() =>
        (MinigamesManager.Minigame, MinigamesManager.MinigameVersion, MinigamesManager.MinigameVariationName) = (minigame, minigameVersion, minigameVariationName);
}
