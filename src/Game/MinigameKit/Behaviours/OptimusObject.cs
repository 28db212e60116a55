namespace Lumenwise.Game.MinigameKit.Behaviours;

/// <summary>What nobody sees can't be touched either: physics has less to do.</summary>
public sealed class OptimusObject : Component
{
    private Sight sight;

    protected override void OnFrame()
    {
        if (sight.Look(Object) is not { } isInView)
            return;

        Object.Get<Collider>()!.Enabled = isInView;
        if (isInView)
            Run.Log.Write($"{Object.Name} vision");
    }
}
