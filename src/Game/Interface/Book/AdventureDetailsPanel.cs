using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Game.Interface.Book;

/// <summary>An adventure with its picture, and the way on for who is in it.</summary>
public sealed class AdventureDetailsPanel : Component
{
    public required Label titleText;
    public required Label adventureDetails;
    public required Image adventureImage;
    public required Button continueToAdventureButton;

    /// <summary>Told when the child wants to play on.</summary>
    internal Action? Continued { get; set; }

    public void Show(AdventureData adventure, bool isCurrent)
    {
        titleText.text = adventure.adventureTitleText;
        adventureDetails.text = adventure.adventureDetails.adventureText;
        adventureImage.art = adventure.adventureDetails.adventureImage;
        ToggleContinueToAdventureButton(isCurrent);
    }

    public void ToggleContinueToAdventureButton(bool state) => continueToAdventureButton.Object.Shown = state;

    protected override void OnCreated() => continueToAdventureButton.Clicked += () => Continued?.Invoke();
}
