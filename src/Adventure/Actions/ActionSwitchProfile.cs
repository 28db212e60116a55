namespace Lumenwise.Adventure.Actions;

[Title("Switch profile", "Save")]
public sealed class ActionSwitchProfile : AdventureAction
{
    /// <summary>Its place in the list of profiles.</summary>
    [Parameter(nameof(profileParameterID))] public int profile;
    public int profileParameterID = -1;

    protected override void Act() => Profiles.Instance.Switch(profile);
}
