namespace Lumenwise.Tests;

/// <summary>From the lamp cave by train to the maze, and with the plug by the marsh to the red wood and its path.</summary>
public sealed class CellarsAndRedWoodTests
{
    // More than any child needs, even one with many other things in mind.
    private const int MostDeeds = 1500;

    private static readonly string[] places = ["QEV_SmittysYardPath", "QEV_SmittysYardSouthernForest", "QEV_IGMMaze", "QEV_OodCellarTW", "QEV_OodCellarMR"];

    /// <summary>Some children first talk to every friend, again and again.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Who_follows_the_light_comes_through_and_whatever_there_is_to_do_can_be_done(int talksBefore)
    {
        using var child = new StoryPlayer(39);
        child.FollowTo(46, talksBefore);
        Assert.Empty(child.TryEverythingIn(places));
    }

    /// <summary>They try out whatever they see, go where nobody sent them, come back to older games, and leave in the middle of it all.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(5)]
    public void Whatever_a_child_does_the_story_goes_on(int seed)
    {
        using var child = new StoryPlayer(39);
        var chance = new Random(seed);
        for (var deeds = 0; child.Goal < 46; deeds++)
        {
            Assert.True(deeds < MostDeeds, child.Trouble());
            if (chance.Next(3) > 0)
                child.PlayAbout(chance, mayLoad: deeds < MostDeeds / 3);
            else
                child.Follow(chance.Next());
        }
    }
}
