using Microsoft.Xna.Framework.Input;

namespace Corvane.Kindling.SpriteSystem;

/// <summary>Its weapons shoot as long as a key is held.</summary>
public sealed class SpawnerTrigger : Component
{
    public Keys key = Keys.Space;

    /// <summary>None for all on the same object.</summary>
    public List<BulletSpawnerBase> spawners = [];

    protected override void OnEnabled()
    {
        if (spawners.Count == 0)
            spawners.AddRange(Object.Components.OfType<BulletSpawnerBase>());
        foreach (var spawner in spawners)
            spawner.automatically = false;
    }

    protected override void OnLateFrame()
    {
        if (!Run.Input.IsKeyHeld(key))
            return;

        foreach (var spawner in spawners)
            if (!spawner.automatically)
                spawner.UpdateSpawner();
    }
}
