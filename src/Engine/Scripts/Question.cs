/*
 * Reads the words of a question once and turns them into functions that run again at each ask, so
 * one question can change its answer while the run goes on. Take consumes the left side with
 * TakeSlot, then the operator, then the right side with TakeOperand. Paths such as "Lamp.active"
 * end in FindMember, which walks from the owner to the last member.
 */
namespace Lumenwise.Engine.Scripts;

/// <summary>Something that a script asks of the run: "Lamp.active", "global 12 == 50", "log "No reward"".</summary>
internal sealed class Question
{
    private readonly Func<bool> ask;
    private readonly Func<object?> asked;

    private Question(Func<object?> asked, Func<bool> ask) => (this.asked, this.ask) = (asked, ask);

    public bool IsTrue => ask();

    /// <summary>What it found, for whoever expected something else.</summary>
    public string Found => $"it is {Members.Show(asked())}";

    public static Question Take(ScriptPlayer player, Words words)
    {
        var left = TakeSlot(player, words).Read;
        // TryTake moves on only past the operator it finds, so Compare starts at the right side.
        // Without an operator the value itself must show as "true".
        return words.TryTake("==") ? Compare((one, other) => Members.AreEqual(one, other))
            : words.TryTake("!=") ? Compare((one, other) => !Members.AreEqual(one, other))
            : words.TryTake("<") ? Compare((one, other) => Order(one, other) < 0)
            : words.TryTake(">") ? Compare((one, other) => Order(one, other) > 0)
            : new Question(left, () => Members.Show(left()) == "true");

        Question Compare(Func<object?, object?, bool> isSo)
        {
            var right = TakeOperand(player, words);
            return new Question(left, () => isSo(left(), right()));
        }
    }

    /// <summary>Something that can be read: a word of the vocabulary, something kept, or a member of an object.</summary>
    public static Slot TakeSlot(ScriptPlayer player, Words words)
    {
        var word = words.Take("a value");
        // Kept names go before vocabulary words, and those before paths. The kept value is fixed
        // as the line is read, and its slot has no Write.
        if (player.Kept.TryGetValue(word, out var kept))
            return new Slot(() => kept);
        if (player.Vocabulary.Value(word) is { } value)
            return value(player.Run, words);

        // Looked up when it is asked for: until then it may appear, or another may take its place.
        var run = player.Run;
        return new Slot(() => FindMember(run, word).Read(), value =>
        {
            if (FindMember(run, word).Write is not { } write)
                throw new ScriptException($"{word} can't be set");
            write(value);
        });
    }

    /// <summary>A value as above, or the word itself.</summary>
    public static Func<object?> TakeOperand(ScriptPlayer player, Words words)
    {
        var word = words.Peek("a value");
        // Decided once, as the line is read. "Lamp.active" is a value if there is an object Lamp
        // by now, else plain text; in quotes it is text unless kept or in the vocabulary. "12.5"
        // also splits in two, but stays a number unless an object is named 12.
        var isValue = player.Kept.ContainsKey(word) || player.Vocabulary.Value(word) is not null
            || !Words.IsQuoted(word) && Words.Split(word, '.') is [var owner, _, ..] && Names.TryFind(player.Run, owner) is not null;
        if (isValue)
            return TakeSlot(player, words).Read;

        var literal = words.TakeValue();
        return () => literal;
    }

    /// <summary>
    /// Throws because a null compared with 0 is false for both &lt; and &gt;, which would pass for
    /// an answer.
    /// </summary>
    private static int? Order(object? one, object? other) =>
        Members.Compare(one, other) ?? throw new ScriptException($"{Members.Show(one)} and {Members.Show(other)} are not both numbers");

    private static Slot FindMember(Run run, string path)
    {
        // Dots in brackets don't split: "Row[x=1.5].y" gives the owner "Row[x=1.5]" and the member
        // "y".
        if (Words.Split(Words.IsQuoted(path) ? Words.Unquoted(path) : path, '.') is not [var owner, .. { Count: > 0 } members])
            throw new ScriptException($"there is no value {path}");

        object target = Names.TryFind(run, owner) ?? (object?)run.Content.FindClass(owner) ?? throw new ScriptException($"there is no object {owner}");
        // Ends by returning the last member's slot unread, so that the caller can read or set it.
        // Those before it are read, and each result becomes the next target.
        for (var i = 0; ; i++)
        {
            var slot = FindMember(target, members[i]) ?? throw new ScriptException($"{(i == 0 ? owner : members[i - 1])} has no {members[i]}");
            if (i == members.Count - 1)
                return slot;
            target = slot.Read() ?? throw new ScriptException($"{members[i]} is none");
        }
    }

    /// <summary>
    /// On an object, "x", "y" and "active" go before a component of that type name, and that before
    /// the object's own members. A component's slot can only be read.
    /// </summary>
    private static Slot? FindMember(object target, string name) => target is not GameObject thing ? Members.Find(target, name) : name switch
    {
        "x" => new Slot(() => thing.WorldPosition.X, value => thing.WorldPosition = thing.WorldPosition with { X = Convert.ToSingle(value) }),
        "y" => new Slot(() => thing.WorldPosition.Y, value => thing.WorldPosition = thing.WorldPosition with { Y = Convert.ToSingle(value) }),
        "active" => new Slot(() => thing.IsActive, value => thing.Shown = Convert.ToBoolean(value)),
        _ => thing.Components.FirstOrDefault(component => component.GetType().Name == name) is { } component
            ? new Slot(() => component)
            : Members.Find(thing, name),
    };
}
