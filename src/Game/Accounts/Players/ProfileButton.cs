using Lumenwise.Game.Media;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts.Players;

/// <summary>A child on the list of those who play here, with his picture.</summary>
public sealed class ProfileButton : Component
{
    public required Label profileName;
    public required Image profileImage;
    public required TextToSpeechButton ear;

    /// <summary>Each word of a name is recorded once.</summary>
    internal static string Spoken(string name) => name.Replace(" ", TextToSpeechManager.Gap);

    protected override void OnFrame()
    {
        ear.text = Spoken(profileName.text ?? "");
        if (Run.Newest<ProfileManager>() is { } title)
            profileImage.art = title.profileImages.ElementAtOrDefault(ProfileSystemManager.GetProfileIconIndexByProfileName(profileName.text ?? ""));
    }
}
