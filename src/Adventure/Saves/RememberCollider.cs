namespace Lumenwise.Adventure.Saves;

/// <summary>Remembers whether its object is in the way: its wall, or else its collider.</summary>
public sealed class RememberCollider : Remember<SwitchData>
{
    private Component Obstacle => (Component?)Object.Get<Wall>() ?? Object.Get<Collider>()!;

    protected override void Save(SwitchData data) => data.isOn = Obstacle.Enabled;
    protected override void Restore(SwitchData data) => Obstacle.Enabled = data.isOn;
}
