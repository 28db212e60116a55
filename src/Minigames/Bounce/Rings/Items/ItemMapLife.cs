/*
 * A touch pays out life and points together, then removes the item.
 */
namespace Lumenwise.Minigames.Bounce.Rings.Items;

/// <summary>One more life.</summary>
public sealed class ItemMapLife : ItemMapInterface
{
    private const int Points = 1000;

    public GameObject? sparks;

    protected override void OnPlayerEnterEvent(MainCharacterController player)
    {
        Give(Points, lives: 1);
        PlayMySound();
        // Copied into the scene, so they outlast this object.
        sparks?.Copy(Run.Scenes.Current, Object.WorldPosition);
        Object.Destroy();
    }
}
