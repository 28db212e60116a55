using System.Text.RegularExpressions;
using Lumenwise.Engine.Scripts;

namespace Lumenwise.Game.Journal;

/// <summary>What player scripts can do to the cloud: "cloud off", "cloud on", "cloud fail 2 players", "cloud cut 1 players". "cloud discreet" hides from then on who has an account, as the real one does. And "cloud key" types the key that came with the last mail.</summary>
public static partial class CloudWords
{
    public static Vocabulary WithCloud(this Vocabulary vocabulary)
    {
        vocabulary.Add("cloud", Trouble);
        return vocabulary;
    }

    private static void Trouble(ScriptPlayer player, Words words)
    {
        var connection = player.Run.Cloud.Connection;
        switch (words.TakeText("off, on, fail, cut, discreet or key"))
        {
            case "key":
                var key = MailedKey().Match(player.Run.Cloud.Local.LastMail ?? "") is { Success: true } found ? found.Groups[1].Value : throw new ScriptException("no key was mailed");
                foreach (var letter in key)
                    player.Run.Take(new TypeEvent(letter));
                break;
            case "discreet":
                player.Run.Cloud.Local.IsDiscreet = true;
                break;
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
                throw new ScriptException($"the cloud can be off or on, fail or cut, discreet, or key, not {other}");
        }
    }

    [GeneratedRegex(@"^ +(\w+)\r?$", RegexOptions.Multiline)]
    private static partial Regex MailedKey();
}
