namespace Lumenwise.Game.WorldState.Dialogue;

/// <summary>What the knight thinks at one marker of the story.</summary>
public sealed class UniqueDialoguer : Component
{
    public List<string> storyDotDialogue = [];
}
