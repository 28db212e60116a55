using Lumenwise.Game.Media;
using Lumenwise.Game.Saves;

namespace Lumenwise.Game.Accounts.Players;

/// <summary>A child on the list of those who play here, with his picture.</summary>
public sealed class ProfileButton : Component
{
    public required Label profileName;
    public required Image profileImage;

    /// <summary>Shown with whoever has played last.</summary>
    public required GameObject lastPlayed;

    public required TextToSpeechButton ear;

    private string name = "";

    /// <summary>Each word of a name is recorded once.</summary>
    internal static string Spoken(string name) => name.Replace(" ", TextToSpeechManager.Gap);

    protected override void OnFrame()
    {
        if (profileName.text is { } text && text != name)
            ear.text = Spoken(name = text);
        lastPlayed.Shown = name == Profiles.Instance.Options.label;
        if (Run.Newest<ProfileManager>() is { } title)
            profileImage.art = title.profileImages.ElementAtOrDefault(ProfileSystemManager.GetProfileIconIndexByProfileName(name));
    }
}
