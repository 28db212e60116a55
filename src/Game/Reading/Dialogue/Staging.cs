namespace Lumenwise.Game.Reading.Dialogue;

/// <summary>What a friend says can be seen in this place: as a line comes, a list begins beside it.</summary>
public sealed class Staging : Component, IChecked
{
    public List<StagedLine> lines = [];

    public IEnumerable<string> FindMistakes() =>
        from line in lines
        where Object.Get<LinearDialogueSystem>()?.dialogueData.Find(talk => talk.conversationName == line.talk)?.dialogueData.ElementAtOrDefault(line.line) is null
        select $"there is no line {line.line} in a talk \"{line.talk}\" here";

    internal void Begin(string talk, int number)
    {
        foreach (var line in lines)
            if (line.talk == talk && line.line == number)
                line.run.Play();
    }

    internal bool LeavesOut(string talk, int number) => lines.Exists(line => line.talk == talk && line.line == number && line.unless is { IsActive: true });
}

public sealed class StagedLine
{
    /// <summary>The conversation's name.</summary>
    public required string talk;

    /// <summary>The first is 0.</summary>
    public int line;

    public required ActionList run;

    /// <summary>As long as this can be seen the line would be wrong: it is left out, with its list.</summary>
    public GameObject? unless;
}
