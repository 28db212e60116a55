namespace Lumenwise.Game.WorldState.Goals;

/// <summary>On a mark over a thing: it is not seen while the arrow hops there.</summary>
public sealed class GivesWayToArrow : Component
{
    protected override void OnFrame() =>
        Object.Get<Picture>()!.Enabled = Run.Newest<Guide>()?.Things.Contains(Object.Parent!) != true;
}
