namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>Fixed lines of each friend, by number.</summary>
public sealed class PersistentGameDialogueManager : Component, IChecked
{
    // Hello, not yet, look for the light, well done, bye.
    private const int LinesOfEach = 5;

    public List<PersistentGameDialogue> persistentGameDialogue = [];

    /// <summary>None if the friend has no such line.</summary>
    public string? GetDialogueAtIndex(Characters character, int index) =>
        persistentGameDialogue.Find(lines => lines.character == character)?.dialogue.ElementAtOrDefault(index);

    public IEnumerable<string> FindMistakes()
    {
        var words = Enum.GetValues<Spells>().Length;
        return persistentGameDialogue.Find(lines => lines.character == Characters.LittleKnight)?.dialogue.Count - LinesOfEach is { } own && own != words
            ? [$"the knight has lines for {own} words, but there are {words}: a new word's stands before his \"Hello!\", and moves the dialogueIndex in lists/notYet.json on"]
            : [];
    }
}

public sealed class PersistentGameDialogue
{
    public required Characters character;
    public List<string> dialogue = [];
}
