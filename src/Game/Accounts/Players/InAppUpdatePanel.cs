using Lumenwise.Game.Journal;

namespace Lumenwise.Game.Accounts.Players;

/// <summary>Says that there is a newer game. Without a page to fetch it from it never shows: there would be no way on.</summary>
public sealed class InAppUpdatePanel : Component
{
    /// <summary>Where phones of either kind find the newer game.</summary>
    public string playStorePage = "";

    public string appStorePage = "";

    /// <summary>The makers can play on with an older one.</summary>
    public bool canSkipInAppUpdate;

    public required Button updateButton;
    public required Button tapToContinueButton;

    private string runtimePlatform = "";

    public bool CanSkipInAppUpdate
    {
        get => canSkipInAppUpdate || Run.Newest<CheatController>() is { CanSkipUpdate: true };
        set => canSkipInAppUpdate = value;
    }

    private bool IsApple => runtimePlatform == "IPhonePlayer";
    private string Page => IsApple ? appStorePage : playStorePage;

    protected override void OnEnabled()
    {
        runtimePlatform = Chronicle.Platform;
        updateButton.Clicked = Update;
        tapToContinueButton.Clicked = () =>
        {
            if (CanSkipInAppUpdate)
                Leave();
        };
        if (Page.Length == 0)
            Leave();
    }

    private void Update()
    {
        Run.Log.Write(IsApple ? "App opening on appstore" : "App opening on playstore");
        Run.OpenPage(Page);
    }

    private void Leave()
    {
        Object.Shown = false;
        ProfileManager.DisableSplashScreen();
    }
}
