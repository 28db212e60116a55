/*
 * Moves the player between the main menu, the dishes, their levels and the shop, and opens the
 * Level scene. Steps between menu, dishes and levels run through Change, which swaps screens while
 * the curtain is closed; the shop opens and closes without it. MenuManager holds the current
 * screen, and Current reads it to decide where the back button leads. After a level, flags in
 * GlobalVariables make OnCreated start at the levels.
 */
namespace Lumenwise.Minigames.WordWheel.Screens;

/// <summary>From the first screen to the dishes, to their levels, and into a level.</summary>
public sealed class LevelSelectManager : Component
{
    // In game seconds.
    private const double ArriveTime = 0.1;
    /// <summary>
    /// The pause behind the closed curtain once the new screen is in place. A whole change takes
    /// about 0.1 + 0.2 + 0.1 = 0.4 seconds.
    /// </summary>
    private const double ClosedTime = 0.2;
    private const double DepartTime = 0.1;

    public required GameObject mainMenu;
    public required GameObject worldSelectMenu;
    public required GameObject levelSelectMenu;
    public required GameObject shopMenu;
    public required MenuManager menuManager;

    public required LoadingCurtain loadingHolder;

    public required GameObject clicksBlocker;
    public required Label starNumberText;
    public required GameObject soundOffImageHolder;
    public required GameObject soundOnImageHolder;

    /// <summary>Asks how good the game is, and is only there if it has a page in the store.</summary>
    public required GameObject rateButton;

    /// <summary>
    /// Null until the shop is first opened; CloseShop then falls back to the main menu.
    /// </summary>
    private GameObject? menuBeforeShopWasOpened;

    public static LevelSelectManager levelSelectManager => LevelSelectManager.Instance;

    private GameObject? Current => menuManager.currentMenu?.Object;

    /// <summary>The big button: straight on to the newest level, or to the dishes.</summary>
    [Callable]
    public void ShowWorldSelectMenu()
    {
        if (!GlobalVariables.playLastLevel)
        {
            Start(Change(ShowWorlds));
            return;
        }

        // Used up by one press: the next one leads to the dishes again.
        GlobalVariables.playLastLevel = false;
        LevelsParser.Selected = LevelsParser.levelParser.Frontier;
        LevelSelected();
    }

    public void WorldSelected() => Start(Change(ShowLevels));

    public void LevelSelected() => Start(Enter());

    [Callable]
    public void BackButtonPressed()
    {
        // One step back at a time: levels, dishes, main menu. On another screen, or with none,
        // nothing happens.
        if (Current == worldSelectMenu)
            Start(Change(() =>
            {
                menuManager.ShowMenu(mainMenu);
                LevelsParser.Selected = LevelsParser.levelParser.Frontier;
            }));
        else if (Current == levelSelectMenu)
            Start(Change(ShowWorlds));
    }

    [Callable]
    public void OpenShop()
    {
        // A second call would remember the shop itself, and CloseShop would lead back into it.
        if (Current == shopMenu)
            return;

        // Read before ShowMenu, which changes what Current returns.
        menuBeforeShopWasOpened = Current;
        menuManager.ShowMenu(shopMenu);
    }

    [Callable]
    public void CloseShop() => menuManager.ShowMenu(menuBeforeShopWasOpened ?? mainMenu);

    [Callable]
    public void ToggleSound()
    {
        // The music switch decides for both: with music on and effects off, both go off.
        SoundManager.Instance.SwitchAll();
        ShowSwitch();
        // Has to follow the switch, as it starts nothing while music is off.
        SoundManager.Instance.Play_MenuMusic();
    }

    [Callable]
    public void PlayButtonClickSound() => SoundManager.Instance.Play_ButtonClick();

    /// <summary>Coins refresh themselves.</summary>
    public void RefreshStarsAndCoins() => starNumberText.text = $"{GlobalVariables.stars}";

    [Callable]
    public void openRateUrl() => Splash.RateManager.instance.openRateUrl();

    protected override void OnCreated()
    {
        RefreshStarsAndCoins();
        rateButton.Shown = Splash.RateManager.instance.rateUrlAndroid != "";
        if (!GlobalVariables.backFromGameplay || !GlobalVariables.playLoadingDepartAtTheBegining)
            return;

        // This makes the levels the current menu, so MenuManager opens them again on its first
        // frame instead of the scene's own first screen.
        ShowLevels();
        Start(loadingHolder.Depart(DepartTime));
    }

    protected override void OnFirstFrame()
    {
        SoundManager.Instance.Play_MenuMusic();
        // Fades out under the menu music: 0.005 * 60 = 0.3 of volume a second, so from 1 it takes
        // about 3.3 seconds.
        SoundManager.Instance.Stop_GameplayMusic();
        ShowSwitch();
    }

    /// <summary>The one for all that sounds.</summary>
    internal void ShowSwitch() => (soundOnImageHolder.Shown, soundOffImageHolder.Shown) = (SoundManager.musicOn == 1, SoundManager.musicOn == 0);

    private void ShowWorlds()
    {
        menuManager.ShowMenu(worldSelectMenu);
        var worlds = Run.Root.Find("WorldPacksHolder")!;
        if (worlds.Children.Length > 0)
            LevelsParser.levelParser.SetTabs(worlds);
        else
            LevelsParser.levelParser.SetPackWorlds();
    }

    private void ShowLevels()
    {
        menuManager.ShowMenu(levelSelectMenu);
        // Pack and world must be chosen before this runs.
        LevelsParser.levelParser.SetWorldLevels(LevelsParser.selectedPack, LevelsParser.selectedWorld);
    }

    /// <summary>Changes the screen behind the curtain.</summary>
    private IEnumerator<Wait> Change(Action change)
    {
        clicksBlocker.Shown = true;
        loadingHolder.Arrive();
        yield return Wait.Seconds(ArriveTime);
        change();
        yield return Wait.Seconds(ClosedTime);
        // Waits until the curtain is hidden, and only then lifts the blocker.
        yield return Start(loadingHolder.Depart(DepartTime));
        clicksBlocker.Shown = false;
    }

    private IEnumerator<Wait> Enter()
    {
        clicksBlocker.Shown = true;
        loadingHolder.Arrive();
        GlobalVariables.playLoadingDepartAtTheBegining = true;
        yield return Wait.Seconds(ArriveTime);
        // The blocker stays up, since the scene is left with the curtain closed.
        Run.Scenes.Open("Level");
    }
}
