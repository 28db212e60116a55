namespace Lumenwise.Minigames.Bounce.Rings.Menus;

/// <summary>A level in the list, with the stars that were won in it.</summary>
public sealed class ButtonLevelSelect : Component
{
    private const float ArtScale = 1.1f;

    public int myLevelIndex = 1;
    public List<Image> starImages = [];
    public required Label myLevelText;
    public required Art open;

    /// <summary>The one that comes next.</summary>
    public required Art next;

    public required Art star;
    public required Art starOff;

    /// <summary>Open, and not won yet.</summary>
    public bool IsNext => myLevelIndex == GameData.Instance.CurrentUnlockLevel;

    private Button Button => Object.Get<Button>()!;

    /// <summary>Shows how far the child is by now.</summary>
    public void LoadButton()
    {
        var (data, button) = (GameData.Instance, Button);
        var (stars, isOpen) = (data.GetLevelStar(myLevelIndex), myLevelIndex <= data.CurrentUnlockLevel);
        myLevelText.text = $"{myLevelIndex}";
        myLevelText.Object.Shown = isOpen;
        for (var i = 0; i < starImages.Count; i++)
            (starImages[i].art, starImages[i].Object.Shown) = (i < stars ? star : starOff, isOpen);

        button.art = IsNext ? next : open;
        Object.Frame!.Size = button.art.Size * ArtScale;
        (button.isInteractive, button.Clicked) = (isOpen, isOpen ? OnButtonPress : null);
    }

    [Callable]
    public void OnButtonPress()
    {
        GameData.Instance.currentLevel = myLevelIndex;
        Context.LoadLevelAsyn("Play", true);
    }

    protected override void OnFirstFrame() => LoadButton();
}
