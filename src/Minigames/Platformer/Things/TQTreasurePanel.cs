/*
 * Shows a number of treasures, with animation and sound only when it changes; the property's
 * setter takes the same way.
 */
namespace Lumenwise.Platformer.Things;

/// <summary>Over the level: how much of its treasure is found.</summary>
public sealed class TQTreasurePanel : Component
{
    public required Label label;

    private int found;

    public int treasure { get => found; set => SetTreasure(value); }

    public void SetTreasure(int value)
    {
        // As found begins at 0, a first 0 stays silent.
        if (value == found)
            return;

        found = value;
        var animator = Object.Get<Animator>()!;
        animator.Set("treasure", value);
        animator.Fire("appear");
        label.text = $"{value}";
        TQSoundManager.instance.Play("treasure_collect");
    }
}
