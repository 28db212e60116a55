/*
 * Holds a caster's progress as plain fields; its cheat only enables the hotspot on the same
 * object, if there is one.
 */
namespace Lumenwise.Game.Reading;

/// <summary>Something that opens for the right spells.</summary>
public sealed class SpellCaster : Component
{
    public bool spellCasterComplete;
    public bool requirementFulfilled;
    public bool introductionComplete;
    public float announceDistance;

    [Callable]
    public void EnableCheatsForActivity()
    {
        if (Object.Get<Hotspot>() is { } hotspot)
            hotspot.Enabled = true;
    }
}
