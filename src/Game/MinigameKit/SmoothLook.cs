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
        var parent = Object.Parent!.WorldPlace;
        var behind = (before - parent.Position) * (1 - Run.Clock.PhysicsShare);
        var late = (parent with { Position = Vector3.Zero }).ToInner(new Place(behind, 0, Vector3.One)).Position;
        if (Object.Position != own + late)
            Object.Position = own + late;
    }
}
