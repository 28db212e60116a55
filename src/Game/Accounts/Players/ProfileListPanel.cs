namespace Lumenwise.Game.Accounts.Players;

/// <summary>Who plays today? All who are known here, and room for one more.</summary>
public sealed class ProfileListPanel : Component
{
    /// <summary>What it asks. It is said, too.</summary>
    public required Label question;

    public required Button newProfileButton;

    /// <summary>Opens the wheels.</summary>
    public required ActionList createNewProfile;

    protected override void OnEnabled()
    {
        Object.FindAll<ScrollView>()[0].Position = Vector2.One; // whoever has gone on too far closes it, and finds himself again
        newProfileButton.Clicked = createNewProfile.Play;
        Run.Newest<ProfileManager>()?.Say(question.text!);
    }
}
