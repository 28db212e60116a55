/*
 * Holds one option of a FlippedPuzzleLock: its word, whether it is right and whether it is picked.
 * Dress has to come first, as it fills in these values and makes every press switch the selection.
 * The lock reads them to judge the answer, and calls Close or Mark when picking is over.
 */
namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>A word to pick, the right way up or not.</summary>
public sealed class FlippedPuzzleLockButton : Component
{
    public required Button optionButton;
    public required Label optionButtonText;

    /// <summary>Tells afterwards whether it was right.</summary>
    public required Image resultImage;

    public required Art rest;
    public required Art picked;

    public bool IsCorrectAnswer { get; private set; }
    public bool IsSelected { get; private set; }
    public int Accuracy { get; private set; }
    public string SpellsUsed { get; private set; } = "";

    internal void Dress(OptionsInfo option, bool isRight, Clip? sound)
    {
        (optionButtonText.text, IsCorrectAnswer, Accuracy) = (option.text, isRight, option.accuracy);
        // Two spells are joined with a comma; a wrong option reports none, even if its data lists
        // some.
        SpellsUsed = isRight ? string.Join(",", option.spell) : "";
        optionButton.sound = sound;
        optionButton.Clicked = () => Select(!IsSelected);
        // Sets the resting picture along with the flag, so a new option starts out unpicked.
        Select(false);
    }

    /// <summary>
    /// IsSelected is kept, so Mark can still show what was picked.
    /// </summary>
    internal void Close() => optionButton.isInteractive = false;

    /// <summary>All right ones are marked, and whatever was picked beside them.</summary>
    internal void Mark(Art right, Art wrong)
    {
        Close();
        resultImage.art = IsCorrectAnswer ? right : wrong;
        resultImage.Object.Shown = IsCorrectAnswer || IsSelected;
    }

    private void Select(bool isSelected)
    {
        IsSelected = isSelected;
        optionButton.art = optionButton.off = isSelected ? picked : rest;
    }
}
