using Lumenwise.Engine.Scripts;

namespace Lumenwise.Adventure.Scripts;

/// <summary>What player scripts can say of the story: "global 12", "set global 12 = 4", "run saveGame".</summary>
public static class AdventureWords
{
    public static Vocabulary WithAdventure(this Vocabulary vocabulary)
    {
        vocabulary.AddValue("global", FindVariable);
        vocabulary.Add("run", Play);
        return vocabulary;
    }

    private static Slot FindVariable(Run run, Words words)
    {
        var number = (int)words.TakeNumber("a variable's number");
        var variable = run.Variables.ElementAtOrDefault(number) ?? throw new ScriptException($"there is no variable {number}");
        return new Slot(() => variable.Value, value => variable.Value = value);
    }

    // A shared list, or one that stands in the scene.
    private static void Play(ScriptPlayer player, Words words)
    {
        var name = words.TakeText("a list");
        var owner = player.Run.Root.Find(name) ?? player.Run.Content.Template(name);
        (owner?.Get<ActionList>() ?? throw new ScriptException($"there is no list {name}")).Play();
    }
}
