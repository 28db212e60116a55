namespace Lumenwise.Game.Gliding;

/// <summary>The shadow of something high up: it goes along on the ground, and only a little up and down.</summary>
public sealed class ShadowBelow : Component
{
    private const float Rise = 0.2f; // share of the way up

    public required GameObject of;

    private Vector3 from;

    protected override void OnCreated() => from = Object.Position;

    protected override void OnLateFrame() => Object.Position = from + of.WorldPosition * new Vector3(1, Rise, 0);
}
