/*
 * Copies the drop and the pot from their templates when created, then sets their size and the
 * drop's mass in the first frame.
 */
namespace om.driftwing.minigames.inkreachphysics.Levels;

/// <summary>A level on the sheet, with a drop that hangs and a pot that waits for it.</summary>
public sealed class Level : Component
{
    public Vector2 characterPosition;
    public Vector2 targetPosition;
    public required GameObject characterTemplate;
    public required GameObject targetTemplate;
    public required TutorialSetting tutorialSetting;

    /// <summary>
    /// Null until OnCreated has run. The reference stays after the drop is destroyed, which is why
    /// GameController asks whether it exists.
    /// </summary>
    public Character character { get; private set; } = null!;
    public Target target { get; private set; } = null!;

    protected override void OnCreated()
    {
        character = characterTemplate.Copy(Object, new Vector3(characterPosition, 0)).Get<Character>()!;
        target = targetTemplate.Copy(Object, new Vector3(targetPosition, 0)).Get<Target>()!;
    }

    protected override void OnFirstFrame()
    {
        var adjustment = Adjustment.instance;
        // Shared values for all levels replace whatever mass and scale the templates brought
        // along.
        character.Object.Get<Body>()!.Mass = adjustment.characterMass;
        character.Object.Scale = new Vector3(adjustment.characterScale);
        target.Object.Scale = new Vector3(adjustment.targetScale);
    }
}
