/*
 * Keeps track of the current screen and of the pop-up over it, and leaves their animations to
 * Menu. ShowMenu closes the old screen and opens the new one at once, so both are visible for a
 * moment. Pop-ups have their own state, which ClosePopUpMenu clears only when the closing time is
 * over. Messages and dialogs share a single pop-up, whose labels are found by their path in the
 * scene.
 */
namespace Lumenwise.Minigames.WordWheel.Screens;

/// <summary>One screen at a time, and panels over it.</summary>
public sealed class MenuManager : Component
{
    // In game seconds.
    private const double MenuTime = 0.34;
    /// <summary>
    /// A pop-up still counts as open for this long after it is told to close.
    /// </summary>
    private const double PopUpTime = 1.2;

    private const string Message = "PopUps/PopUpMessage";
    private const string Body = Message + "/AnimationHolder/Body/";

    /// <summary>The one that is shown first. A scene without screens has none.</summary>
    public Menu? currentMenu;

    public List<GameObject> disabledObjects = [];

    public Menu? currentPopUpMenu { get; private set; }
    /// <summary>
    /// Null before the first frame, and after it if the scene has no such pop-up.
    /// </summary>
    public GameObject? ratePopUp { get; private set; }
    public bool popupOpened { get; private set; }

    public void ShowMenu(GameObject menu)
    {
        var next = menu.Get<Menu>()!;
        // A screen that is shown again is only opened anew, as happens with the first one in
        // OnFirstFrame.
        if (currentMenu.Exists() && currentMenu != next)
            currentMenu.Close(MenuTime);
        currentMenu = next;
        next.Open();
    }

    public void CloseMenu(GameObject menu)
    {
        // Gone at once, without the wait that Close has. It remains the currentMenu.
        menu.Get<Menu>()!.IsOpen = false;
        menu.Shown = false;
    }

    public void ShowPopUpMenu(GameObject menu)
    {
        (currentPopUpMenu, popupOpened) = (menu.Get<Menu>()!, true);
        currentPopUpMenu.Open();
        GameplayManager.Play(sounds => sounds.showPopup);
    }

    public void ClosePopUpMenu(GameObject menu)
    {
        var closed = menu.Get<Menu>()!;
        GameplayManager.Play(sounds => sounds.hidePopup);
        // If the same pop-up is opened again within the 1.2 seconds, Open stops this wait, the
        // action never runs and the state stays open.
        closed.Close(PopUpTime, () =>
        {
            if (currentPopUpMenu == closed) // another one may have come meanwhile
                (currentPopUpMenu, popupOpened) = (null, false);
        });
    }

    // The same for the buttons of a scene, which know its name.
    [Callable]
    public void OpenPopUp(string name) => ShowPopUpMenu(Run.Root.Find($"PopUps/{name}")!);

    [Callable]
    public void ClosePopUp(string name) => ClosePopUpMenu(Run.Root.Find($"PopUps/{name}")!);

    public void EnableObject(GameObject? obj)
    {
        if (obj is { Shown: false })
            obj.Shown = true;
    }

    public void DisableObject(GameObject? obj)
    {
        Run.Log.Write("Disable Object");
        if (obj is { Shown: true })
            obj.Shown = false;
    }

    [Callable]
    public void LoadScene(string name)
    {
        if (name == "")
        {
            Run.Log.Write("Can't load scene: Level name to set");
            return;
        }

        // A scene whose content fails to load is only logged, and the player stays where they are.
        // Other exceptions go through.
        try
        {
            Run.Scenes.Open(name);
        }
        catch (ContentException e)
        {
            Run.Log.Write($"Can't load scene: {e.Message}");
        }
    }

    [Callable]
    public void LoadSceneAsync(string name) => LoadScene(name);

    [Callable]
    public void ShowMessage(string text) => Run.Log.Write(text);

    public void ShowPopUpMessage(string title, string text)
    {
        // The title comes first, because writing the text also opens the pop-up.
        ShowPopUpMessageTitleText(title);
        ShowPopUpMessageCustomMessageText(text);
    }

    /// <summary>Opens nothing yet.</summary>
    [Callable]
    public void ShowPopUpMessageTitleText(string title) => Write(Body + "HeaderHolder/TextHeader", title);

    [Callable]
    public void ShowPopUpMessageCustomMessageText(string text)
    {
        Write(Body + "ContentHolder/TextBG/TextMessage", text);
        ShowPopUpMenu(Run.Root.Find(Message)!);
    }

    public void ShowPopUpDialog(string title, string text) => ShowPopUpMessage(title, text);

    [Callable]
    public void ShowPopUpDialogTitleText(string title) => ShowPopUpMessageTitleText(title);

    [Callable]
    public void ShowPopUpDialogCustomMessageText(string text) => ShowPopUpMessageCustomMessageText(text);

    public void StartLoading()
    {
        var loading = Run.Root.Find("LoadingMenu")!;
        loading.Shown = true;
        loading.Find("AnimationHolder")!.Get<Animator>()!.Play("Arriving");
    }

    protected override void OnFirstFrame()
    {
        ratePopUp = Run.Root.Find("PopUps/PopUpRate");
        // Hidden before the first screen opens, so that a screen in this list is still shown if it
        // is the current one.
        foreach (var thing in disabledObjects)
            thing.Shown = false;
        if (currentMenu is not null)
            ShowMenu(currentMenu.Object);
    }

    /// <summary>
    /// The path must lead to an object with a Label, or this throws.
    /// </summary>
    private void Write(string path, string text) => Run.Root.Find(path)!.Get<Label>()!.text = text;
}
