using Lumenwise.Game.MinigameHost;

namespace Lumenwise.Game.WorldState.Actions;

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
