namespace Corvane.Kindling.SpriteSystem;

/// <summary>A weapon. It shoots by itself, or when somebody lets it.</summary>
public abstract class BulletSpawnerBase : Component
{
    public bool automatically = true;
    public string id = "";

    public virtual void UpdateSpawner() { }

    protected override void OnLateFrame()
    {
        if (automatically)
            UpdateSpawner();
    }
}
