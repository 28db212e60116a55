namespace Lumenwise.Game.Accounts.Players;

/// <summary>Tells what the star on one of the children means.</summary>
public sealed class StarProfileInfoPanel : Component
{
    public required Label descriptionText;
    public required Button tapToContinueButton;

    protected override void OnEnabled()
    {
        Run.Story.TextToRead = descriptionText.text ?? "";
        tapToContinueButton.Clicked = () =>
        {
            Object.Shown = false;
            Run.Log.Write("Button clicked !");
        };
    }
}
