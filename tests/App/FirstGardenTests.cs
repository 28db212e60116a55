using Lumenwise.Adventure.Speech;
using Lumenwise.Adventure.World;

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

    /// <summary>The birds have had theirs: the next berry is for him, wherever the child has been meanwhile. Perhaps the game was closed while the bird was still glad.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_Odd_in_the_grass_is_still_near_when_a_child_comes_back_to_the_berry_table(bool isClosed)
    {
        using var child = new StoryPlayer(FirstGoal);
        child.GoTo(places[0]);
        child.Run.Do(Table().Tap);
        child.Run.Until(() => !Table().Enabled);
        child.Run.Until(() => isClosed ? child.Run.Newest<SubtitlePanel>()?.Current?.text.StartsWith("Peep!", StringComparison.Ordinal) == true : Table().Enabled);
        if (isClosed)
            child.Restart();
        else
        {
            child.GoTo("QEV_KnightsYardEast");
            child.GoTo(places[0]);
        }

        child.Use(Table());
        child.Run.Until(() => Table().Enabled);
        Assert.True(child.Run.Root.Find("Odd")!.IsActive);

        Hotspot Table() => child.Run.Get<Hotspot>("BerryTable");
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
