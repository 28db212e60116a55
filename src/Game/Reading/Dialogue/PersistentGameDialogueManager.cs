namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>Fixed lines of each friend, by number.</summary>
public sealed class PersistentGameDialogueManager : Component
{
    public List<PersistentGameDialogue> persistentGameDialogue = [];

    /// <summary>None if the friend has no such line.</summary>
    public string? GetDialogueAtIndex(Characters character, int index) =>
        persistentGameDialogue.Find(lines => lines.character == character)?.dialogue.ElementAtOrDefault(index);
}

public sealed class PersistentGameDialogue
{
    public required Characters character;
    public List<string> dialogue = [];
}
