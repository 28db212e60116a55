namespace Lumenwise.Game.MinigameKit;

/// <summary>Stands below what physics moves and turns, with the picture on it: it goes on in every frame, however many there are to a physics step.</summary>
public sealed class SmoothLook : Component
{
    private Place before;
    private Vector3 own;
    private float ownTurn;
    private float turned;

    protected override void OnCreated() => (own, ownTurn) = (Object.Position, Object.Turn);
    protected override void OnEnabled() => before = Object.Parent!.WorldPlace;
    protected override void OnPhysicsStep() => before = Object.Parent!.WorldPlace;

    protected override void OnLateFrame()
    {
        var (now, rest) = (Object.Parent!.WorldPlace, 1 - Run.Clock.PhysicsShare);
        var late = new Place(now.Position + (before.Position - now.Position) * rest, now.Turn + (before.Turn - now.Turn) * rest, now.Scale);
        var place = now.ToInner(late.ToOuter(new Place(own, ownTurn, Vector3.One)));
        if (Object.Position != place.Position)
            Object.Position = place.Position;

        // Others may turn it, too: only the difference is its own.
        var turn = place.Turn - ownTurn;
        if (turn != turned)
            (Object.Turn, turned) = (Object.Turn + turn - turned, turn);
    }
}
