namespace Lumenwise.Adventure.Actions;

/// <summary>Makes a new profile and switches to it.</summary>
[Title("Create profile", "Save")]
public sealed class ActionCreateProfile : AdventureAction
{
    [Parameter(nameof(labelParameterID))] public string label = "";
    public int labelParameterID = -1;

    protected override void Act() => Profiles.Instance.Switch(Profiles.Instance.Create(label));
}
