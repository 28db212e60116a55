/*
 * Plays goals 24 to 31 with a StoryPlayer, which starts from a saved game and enters later goals
 * as done. The tests then read the counts and words from the static ActivityManager, so the child
 * must still be there.
 */
using Lumenwise.Adventure.World;
using Lumenwise.Game;
using Lumenwise.Game.WorldState.Counts;

namespace Lumenwise.Tests;

/// <summary>From somebody who says hoo to a plant that says burp: mushrooms, bell flowers, the well and the glass house.</summary>
public sealed class SongInTheWellTests
{
    private const int FirstGoal = 24;
    private const int LastGoal = 31;

    private static readonly string[] places = ["QEV_GardenaMinorNorthEast", "QEV_GardenaMinorSouthEast", "QEV_TheWell", "QEV_GardenaMajor"];

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Who_follows_the_light_comes_through_however_often_he_talks_to_friends(int talks)
    {
        using var child = new StoryPlayer(FirstGoal);
        child.FollowTo(LastGoal, talks);

        // Sorted by enum value, not by when they were learned: a word of higher value would push
        // one of these out.
        Assert.Equal(["For", "On", "Are", "Exclamation", "As"], ActivityManager.CompletedSpells.Order().TakeLast(5).Select(word => $"{word}"));
    }

    [Fact]
    public void Whatever_there_is_to_do_can_be_done()
    {
        using var child = new StoryPlayer(FirstGoal);
        child.FollowTo(LastGoal);
        Assert.Empty(child.TryEverythingIn(places));
    }

    /// <summary>Curious children open the glass house before they are sent there.</summary>
    [Fact]
    public void What_is_done_early_counts_when_its_time_comes()
    {
        using var child = new StoryPlayer(28);
        foreach (var thing in (string[])["BoltBox", "Basket", "HungryPlant", "SmallStone"])
            child.Use(child.Run.Get<Hotspot>(thing));
        // Goal 28 asks for three fountain stones, so early taps elsewhere must not move the story
        // on.
        Assert.Equal((28, 6, 0), (child.Goal, child.Run.Story.CurrentAdventure, ActivityManager.ReturnIndividualActivityCount(ActivityNames.StoneFountainStones)));

        child.FollowTo(LastGoal);
        // Feeding belongs to goal 30: it must be neither lost nor counted twice.
        Assert.Equal(1, ActivityManager.ReturnIndividualActivityCount(ActivityNames.FeedPlant));
    }
}
