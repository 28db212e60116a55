namespace Lumenwise.Game.Accounts.Players;

/// <summary>The form for a new child: it begins anew whenever it is opened.</summary>
public sealed class NewProfile : Component
{
    protected override void OnEnabled() => ProfileManager.Instance.BeginProfile();
    protected override void OnDisabled() => Run.Newest<ProfileManager>()?.GiveUpProfile();
}
