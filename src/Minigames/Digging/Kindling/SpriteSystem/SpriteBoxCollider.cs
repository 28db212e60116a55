namespace Corvane.Kindling.SpriteSystem;

/// <summary>Brings a box as large as its picture, where nobody has given it a shape.</summary>
public class SpriteBoxCollider : SpriteColliderBase
{
    public bool generateBoxCollider = true;

    /// <summary>None for the one on the same object.</summary>
    public Picture? spriteRenderer;

    protected override void OnCreated()
    {
        spriteCollider ??= Object.Get<Collider>();
        spriteRenderer ??= Object.Get<Picture>();
        if (!generateBoxCollider || spriteCollider is not null)
            return;

        BoxCollider box = new() { isTrigger = true };
        if (spriteRenderer is not null)
            box.size = spriteRenderer.Bounds.Size;
        spriteCollider = Object.Add(box);
        Run.Log.Write($"BoxCollider for {Object.Name}is missing");
    }
}
