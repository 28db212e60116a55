namespace Lumenwise.Adventure.Actions;

/// <summary>Hangs an object on another one, where it is or in its middle. Without one it stands in the scene by itself.</summary>
[Title("Set parent", "Object")]
public sealed class ActionSetParent : AdventureAction
{
    [Parameter(nameof(targetParameterID), nameof(targetConstantID))] public GameObject? target;
    public int targetParameterID = -1;
    [KnownNumber("object")] public int targetConstantID;

    [Parameter(nameof(parentParameterID), nameof(parentConstantID))] public GameObject? parent;
    public int parentParameterID = -1;
    [KnownNumber("object")] public int parentConstantID;

    public bool staysPut = true;

    protected override void Act()
    {
        if (!target.Exists())
            return;

        target.MoveTo(parent.Exists() ? parent : Run.Scenes.Current);
        if (!staysPut)
            target.Position = Vector3.Zero;
    }
}
