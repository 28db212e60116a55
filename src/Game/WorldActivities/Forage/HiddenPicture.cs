/*
 * Paints its art as a silhouette in one dark colour while isHidden is set, and leaves all other
 * painting to Image.
 */
namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>Only a dark shape until it is found.</summary>
public sealed class HiddenPicture : Image
{
    private static readonly Color night = Colours.Of(0x33265cff);

    public bool isHidden;

    public HiddenPicture() => keepsShape = true;

    protected override void Paint(Pen pen)
    {
        // Without art there is no shape to darken, so the base paints even while isHidden is set.
        if (isHidden && art is not null)
            pen.Draw(art, Place(Bounds.Without(margin), art.Size), night, Ink.Silhouette);
        else
            base.Paint(pen);
    }
}
