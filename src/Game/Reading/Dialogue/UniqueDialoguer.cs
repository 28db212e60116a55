namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>What the knight thinks at one marker of the story.</summary>
public sealed class UniqueDialoguer : Component
{
    public List<string> storyDotDialogue = [];
}
