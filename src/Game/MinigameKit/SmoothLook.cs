namespace Lumenwise.Game.MinigameKit;

/// <summary>Stands below what physics moves, with the picture on it: it goes on in every frame, however many there are to a physics step.</summary>
public sealed class SmoothLook : Component
{
    private Vector3 before;
    private Vector3 own;

    protected override void OnCreated() => own = Object.Position;
    protected override void OnEnabled() => before = Object.Parent!.WorldPosition;
    protected override void OnPhysicsStep() => before = Object.Parent!.WorldPosition;

    protected override void OnLateFrame()
    {
        var late = (before - Object.Parent!.WorldPosition) * (1 - Run.Clock.PhysicsShare);
        if (Object.Position != own + late)
            Object.Position = own + late;
    }
}
