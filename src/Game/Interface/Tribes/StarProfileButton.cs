using Lumenwise.Game.Accounts;
using Lumenwise.Game.Accounts.Players;

namespace Lumenwise.Game.Interface.Tribes;

/// <summary>Beside a child's name: a tap makes him the star, who plays for his account in all tribes. Without an account nobody needs one.</summary>
public sealed class StarProfileButton : Component
{
    public required Label profileNameText;
    public required Art starOn;
    public required Art starOff;

    /// <summary>The title tells what the star is for.</summary>
    public void OnStarProfileButtonClicked()
    {
        LeaderboardManager.SetStarProfile(profileNameText.text!);
        if (Run.Newest<ProfileManager>() is not { } title)
            return;

        Run.Root.Find("Profiles")?.Get<Panel>()?.Close();
        title.OnStarProfileInfoButtonClicked();
    }

    protected override void OnEnabled()
    {
        LeaderboardManager.OnStarProfileChanged += OnStarProfileChanged;
        Object.Get<Button>()!.Clicked += OnStarProfileButtonClicked;
    }

    protected override void OnDisabled()
    {
        LeaderboardManager.OnStarProfileChanged -= OnStarProfileChanged;
        Object.Get<Button>()!.Clicked -= OnStarProfileButtonClicked;
    }

    protected override void OnFirstFrame()
    {
        OnStarProfileChanged(LeaderboardManager.StarProfileName);
        Object.Shown = FirebaseManager.UserName.Length > 0;
    }

    private void OnStarProfileChanged(string starProfileName) => Object.Get<Sign>()!.art = starProfileName == profileNameText.text ? starOn : starOff;
}
