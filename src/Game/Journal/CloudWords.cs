using Lumenwise.Engine.Scripts;

namespace Lumenwise.Game.Journal;

/// <summary>What player scripts can do to the cloud: "cloud off", "cloud on", "cloud fail 2 players", "cloud cut 1 players".</summary>
public static class CloudWords
{
    public static Vocabulary WithCloud(this Vocabulary vocabulary)
    {
        vocabulary.Add("cloud", Trouble);
        return vocabulary;
    }

    private static void Trouble(ScriptPlayer player, Words words)
    {
        var connection = player.Run.Cloud.Connection;
        switch (words.TakeText("off, on, fail or cut"))
        {
            case "off":
                connection.IsOff = true;
                break;
            case "on":
                connection.IsOff = false;
                break;
            case "fail":
                connection.Fail((int)words.TakeNumber("how many calls"), words.TakeText("what they hold"));
                break;
            case "cut":
                connection.CutOff((int)words.TakeNumber("how many calls"), words.TakeText("what they hold"));
                break;
            case var other:
                throw new ScriptException($"the cloud can be off or on, fail or cut, not {other}");
        }
    }
}
