namespace Lumenwise.Game.Reading.Arcade;

/// <summary>A little theatre in the world.</summary>
public sealed class SpellArcadeHotspot : Component
{
    /// <summary>Its place in <see cref="SpellArcadeTable"/>.</summary>
    public int spellArcadeIndex;

    /// <summary>Opens the theatre.</summary>
    public required ActionList actionListOnClick;

    [Callable]
    public void EnableArcadeMechanic()
    {
        Run.Story.SpellArcadeIndex = spellArcadeIndex;
        actionListOnClick.Play();
    }
}
