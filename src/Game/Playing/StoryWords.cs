using Lumenwise.Engine.Scripts;

namespace Lumenwise.Game.Playing;

/// <summary>
/// "follow 8" plays the story until that goal, "follow end" until all of it is told: a child taps what glows, and whatever is offered.
/// With "talk 3" it first talks three times to each friend whom it meets; "homesick", it goes home in the middle of each goal; "naughty 5", it touches whatever else is there, in the order of that seed; "closing", its game is closed again and again.
/// </summary>
public static class StoryWords
{
    public static Vocabulary WithStory(this Vocabulary vocabulary)
    {
        vocabulary.Add("follow", Follow);
        return vocabulary;
    }

    private static IEnumerable<Func<bool>> Follow(ScriptPlayer player, Words words)
    {
        int? goal = words.TryTake("end") ? null : (int)words.TakeNumber("a goal");
        var talks = words.TryTake("talk") ? (int)words.TakeNumber("how often") : 0;
        var isHomesick = words.TryTake("homesick");
        var chance = words.TryTake("naughty") ? new Random((int)words.TakeNumber("a seed")) : null;
        return words.TryTake("closing") ? new Closing(player, Begin).Follow(goal) : Begin().Follow(goal);

        Child Begin() => new(player.Run) { Talks = talks, IsHomesick = isHomesick, Mischief = chance is null ? null : new Mischief(player.Run, chance) };
    }
}
