namespace Lumenwise.Tests;

/// <summary>From the berry table over the windy hill into the garden.</summary>
public sealed class FirstGardenTests
{
    private const int FirstGoal = 18;
    private const int LastGoal = 24;

    private static readonly string[] places = ["QEV_KnightsYardEastOodFeeder", "QEV_SkyHookKnightsYard", "QEV_GardenaMinor", "QEV_GardenaMinorNorth", "QEV_GardenaMinorEast"];

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Who_follows_the_light_comes_through_however_often_he_talks_to_friends(int talks)
    {
        using var child = new StoryPlayer(FirstGoal);
        child.FollowTo(LastGoal, talks);
    }

    [Fact]
    public void Whatever_there_is_to_do_can_be_done()
    {
        using var child = new StoryPlayer(FirstGoal);
        child.FollowTo(LastGoal);
        Assert.Equal([], child.TryEverythingIn(places));
    }

    /// <summary>Through all gardens, over the pond and under the earth, up to the wood that snores.</summary>
    [Fact]
    public void Whatever_a_child_does_the_story_goes_on_to_the_red_door()
    {
        const int redDoor = 46;
        const int mostDeeds = 4000;

        using var child = new StoryPlayer(FirstGoal);
        var chance = new Random(2);
        for (var deeds = 0; child.Goal < redDoor && deeds < mostDeeds; deeds++)
            if (chance.Next(3) > 0)
                child.PlayAbout(chance, mayLoad: deeds < mostDeeds / 8);
            else
                child.Follow(chance.Next());

        Assert.True(child.Goal >= redDoor, child.Trouble());
    }
}
