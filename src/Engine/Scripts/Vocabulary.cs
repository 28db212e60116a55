namespace Lumenwise.Engine.Scripts;

/// <summary>Does what a line says. It gives back what must come true before the script goes on, as often as it likes; each is tested after a frame.</summary>
public delegate IEnumerable<Func<bool>> ScriptCommand(ScriptPlayer player, Words words);

/// <summary>The commands and values that player scripts know, by their first word. Higher floors add theirs; a later one takes the place of an earlier one.</summary>
public sealed class Vocabulary
{
    private readonly Dictionary<string, ScriptCommand> commands = [];
    private readonly Dictionary<string, Func<Run, Words, Slot>> values = [];

    public Vocabulary()
    {
        CommonCommands.AddTo(this);
        PlayerCommands.AddTo(this);
        DeviceWords.AddTo(this);
    }

    /// <summary>A command that takes time.</summary>
    public void Add(string word, ScriptCommand command) => commands[word] = command;

    /// <summary>A command that is done at once.</summary>
    public void Add(string word, Action<ScriptPlayer, Words> command) => commands[word] = (player, words) =>
    {
        command(player, words);
        return [];
    };

    /// <summary>A value that begins with this word, as "global 12" does.</summary>
    public void AddValue(string word, Func<Run, Words, Slot> value) => values[word] = value;

    internal ScriptCommand? Command(string word) => commands.GetValueOrDefault(word);
    internal Func<Run, Words, Slot>? Value(string word) => values.GetValueOrDefault(word);
}
