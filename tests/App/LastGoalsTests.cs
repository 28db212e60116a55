namespace Lumenwise.Tests;

/// <summary>The end of the story, from the wood that snores to the feast.</summary>
public sealed class LastGoalsTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Whoever_follows_the_light_comes_from_the_red_door_to_the_last_piece(int talksBefore)
    {
        using var child = new StoryPlayer(46);
        for (var goal = 47; goal <= 50; goal++)
        {
            child.TalkToFriends(talksBefore);
            child.FollowTo(goal);
        }
    }

    [Theory]
    [InlineData("QEV_SmittysYardNorthernForest")]
    [InlineData("QEV_SmittysYardArena")]
    [InlineData("QEV_QuarrySY")]
    public void Whatever_there_is_to_do_in_a_place_can_be_done(string place)
    {
        using var child = new StoryPlayer(46);
        child.FollowTo(50);
        child.GoTo(place);
        child.TryEverything();
        Assert.Empty(child.OpenTasks(place));
    }
}
