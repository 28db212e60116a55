namespace Lumenwise.Game.WorldState;

/// <summary>The first of its class stays for the whole run (its object "lives" so). Whoever comes later goes again.</summary>
public abstract class OneOfItsKind : Component
{
    protected override void OnCreated()
    {
        if (Run.Root.Branch().Exists(member => member != Object && member.Components.Any(component => component.GetType() == GetType())))
            Object.Destroy();
    }
}
