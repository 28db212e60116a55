namespace Lumenwise.Game.Reading;

/// <summary>A spell that a tale or a caster wants, ticked off if the child knows it.</summary>
public sealed class RequiredSpell : Component
{
    public required Image requirementCompleteImage;
    public required Label spellNameText;

    public Image RequirementCompleteImage => requirementCompleteImage;
    public Label SpellNameText => spellNameText;
}
