namespace Lumenwise.Game.SpellLearning;

/// <summary>A stone with a face. Once awake it teaches its word.</summary>
public sealed class SpellLearningTemplate : Component
{
    public required Spells spellName;
    public bool isSpellActivated;
    public bool isSpellComplete;
    public bool isDiscovered;
    public bool activateBasedOnTimer;
    public bool activateBasedOnActivityCount;
}
