using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts.Players;

/// <summary>A child on the list of those who play here, with his picture.</summary>
public sealed class ProfileButton : Component
{
    public required Label profileName;
    public required Image profileImage;

    protected override void OnFrame()
    {
        if (Run.Newest<ProfileManager>() is { } title)
            profileImage.art = title.profileImages.ElementAtOrDefault(ProfileSystemManager.GetProfileIconIndexByProfileName(profileName.text ?? ""));
    }
}
