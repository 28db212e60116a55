namespace Lumenwise.Tests;

/// <summary>From the mill over the pond and the clouds to the marsh, and down into the cellar.</summary>
public sealed class MillToCellarTests
{
    [Theory]
    [InlineData(31, 34, 0)]
    [InlineData(34, 39, 0)]
    [InlineData(31, 34, 3)]
    [InlineData(34, 39, 3)] // whoever is talked to again and again says so, and the story waits for the deed
    [InlineData(42, 43, 0)]
    [InlineData(42, 43, 3)]
    public void Who_follows_the_light_comes_through(int from, int to, int talks)
    {
        using var child = new StoryPlayer(from);
        while (child.Goal < to)
        {
            child.TalkToFriends(talks);
            if (child.Goal < to)
                child.FollowTo(child.Goal + 1, mostDeeds: 60);
        }

        Assert.Equal(to, child.Goal);
    }

    [Theory]
    [InlineData(31, 34, new[] { "QEV_GardenaMajorEast" }, new string[0])]
    [InlineData(34, 39, new[] { "QEV_OodCellar", "QEV_IGMMotherCod", "QEV_GardenaMinorSkyPort", "QEV_GardenaMajorWest" }, new[] { "Bring the plug 0/1" })]
    public void Whatever_there_is_to_do_can_be_done(int from, int to, string[] places, string[] left)
    {
        using var child = new StoryPlayer(from);
        child.FollowTo(to);
        foreach (var place in places)
        {
            child.GoTo(place);
            child.TryEverything();
        }

        Assert.Equal(left, child.OpenTasks(places));
    }
}
