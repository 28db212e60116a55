namespace Lumenwise.Adventure.World;

/// <summary>Shows where the player is going. It vanishes when he is near, or does something else.</summary>
public sealed class ClickMarker : Component
{
    public float hideDistance = 0.5f;

    protected override void OnFrame()
    {
        var input = PlayerInput.Instance;
        if (Vector2.Distance(Player.Instance.Foot, Object.WorldPosition.Flat) > hideDistance
            && !input.isHotspotClicked && Player.Instance.IsWalking)
            return;

        input.isHotspotClicked = false;
        Object.Destroy();
    }
}
