namespace Lumenwise.Tests;

/// <summary>From the mill over the pond and the clouds to the marsh, and down into the cellar.</summary>
public sealed class MillToCellarTests
{
    private static readonly string[] places = ["QEV_GardenaMajorEast", "QEV_GardenaMajorWest", "QEV_GardenaMinorSkyPort", "QEV_IGMMotherCod", "QEV_OodCellar"];

    [Theory]
    [InlineData(31, 39, 0)]
    [InlineData(31, 39, 3)] // whoever is talked to again and again says so, and the story waits for the deed
    [InlineData(42, 43, 0)]
    [InlineData(42, 43, 3)]
    public void Who_follows_the_light_comes_through(int from, int to, int talks)
    {
        using var child = new StoryPlayer(from);
        child.FollowTo(to, talks);

        Assert.Equal(to, child.Goal);
    }

    [Fact]
    public void Whatever_there_is_to_do_can_be_done()
    {
        using var child = new StoryPlayer(31);
        child.FollowTo(39);
        Assert.Equal(["Bring the plug 0/1"], child.TryEverythingIn(places.Reverse()));
    }
}
