/*
 * Shows one game with its reward and leads the player from opening its page to claiming the coins.
 * SetInfo fills the row first, because the stored state is looked up by PackageName. From then on
 * the label follows from two things together: that state and whether the package is on the device.
 * Both are looked at again whenever the window gains or loses focus, and once more on a click, so
 * a click never relies on the label.
 */
namespace Lumenwise.Minigames.Bounce.Shell.MoreGames;

/// <summary>A game that pays coins to whoever installs it.</summary>
public sealed class GameElement : Component
{
    public required Image Icon;
    public required Label Title;
    public required Label Description;
    public required Label Price;
    public required Label ButtonText;
    public required Button installButton;

    /// <summary>How the button looks when the coins are due.</summary>
    public Art? claimSprite;

    private bool hadFocus = true;

    public string URL { get; private set; } = "";
    public string PackageName { get; private set; } = "";
    public int gold { get; private set; }

    /// <summary>
    /// Nothing is held here: each read and write goes through DataManager under the current
    /// PackageName.
    /// </summary>
    private AppInstallSate State { get => DataManager.GetAppState(PackageName); set => DataManager.SetAppState(PackageName, value); }

    public void SetInfo(string Title, string Descrtiption, string iconURL, int Price, string URL, string PackageName)
    {
        (this.Title.text, Description.text, this.Price.text) = (Title, Descrtiption, $"+{Price}");
        (this.URL, this.PackageName, gold) = (URL, PackageName, Price);
        // Has to come after PackageName is set, or the state of another package would be read and
        // perhaps written.
        UpdateButtonState();
        Start(AppIcon.Load(Icon, iconURL, isThere => Object.Shown = isThere));
    }

    public void UpdateButtonState()
    {
        // A game that is on the device without a tap here moves from NotInstall to Installing, so
        // the switch below gives "Claim" and its coins can be had too. With Installing stored and
        // the package absent, the label is "Installing".
        var isInstalled = PackageUtils.CheckInstalled(PackageName);
        if (State == AppInstallSate.NotInstall && isInstalled)
            State = AppInstallSate.Installing;
        ButtonText.text = (State, isInstalled) switch
        {
            (AppInstallSate.Removed, _) => "Removed",
            (AppInstallSate.Installing, true) => "Claim",
            (AppInstallSate.Installing, false) => "Installing",
            _ => "Install",
        };
        if (ButtonText.text == "Claim")
            installButton.art = claimSprite ?? installButton.art;
    }

    [Callable]
    public void OnOpenButtonClick()
    {
        switch (State)
        {
            case AppInstallSate.Removed:
                break;

            // Pays only if the package is there at the moment of the click. An Installing game
            // that is still absent falls to the default case, which opens its page again.
            case AppInstallSate.Installing when PackageUtils.CheckInstalled(PackageName):
                DataManager.AddGolds(gold, static () => { });
                // Removed is what keeps the coins from being paid twice: the first case then
                // ignores clicks, and FreeCoinBox leaves the game out when it next builds its
                // list.
                State = AppInstallSate.Removed;
                Object.Shown = false;
                Analytics.LogInstalledApp(PackageName);
                break;

            default:
                MoreGameContext.Open(URL);
                State = AppInstallSate.Installing;
                break;
        }
    }

    // The player comes back, perhaps with the other game.
    protected override void OnFrame()
    {
        // Compares with the last frame, so the package check runs only when focus changes, not on
        // every frame.
        if (hadFocus == Run.Input.HasFocus)
            return;

        hadFocus = Run.Input.HasFocus;
        UpdateButtonState();
    }
}
