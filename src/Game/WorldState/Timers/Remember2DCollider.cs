/*
 * Stores whether the object's box collider is on, and sets it again on restore.
 */
namespace Lumenwise.Game.WorldState.Timers;

public sealed class Collider2DData : RememberData
{
    public bool isOn;
}

public sealed class Remember2DCollider : Remember<Collider2DData>
{
    /// <summary>
    /// An object without the collider is saved as off.
    /// </summary>
    protected override void Save(Collider2DData data) => data.isOn = Object.Get<BoxCollider>() is { Enabled: true };

    protected override void Restore(Collider2DData data) => Object.Get<BoxCollider>()?.Enabled = data.isOn;
}
