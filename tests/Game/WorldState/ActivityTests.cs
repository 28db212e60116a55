/*
 * Checks how activities are counted per place and when places become unlocked, read from the
 * static state of ActivityManager. World.Start gives a disposable run; acts go through run.Do and
 * run.Open moves the player, so a test acts, moves, then asserts.
 */
namespace Lumenwise.Tests.Game;

public sealed class ActivityTests
{
    [Theory]
    [InlineData(ActivityNames.Generator, "turnOnGenerator", 1)]
    [InlineData(ActivityNames.TeaLeafTrees, "teaLeaveTrees", 1)]
    [InlineData(ActivityNames.IGMPositive, "iGMPositive", 1)]
    [InlineData(ActivityNames.RockGolem, "rockGolem", 1)]
    [InlineData(ActivityNames.Waterfall, null, 0)]
    public void What_is_done_counts_where_it_is_done(ActivityNames activity, string? counter, int count)
    {
        using var run = World.Start();
        run.Do(() => ActivityManager.IncrementActivityCount(activity));
        run.Open("QEV_Basement");

        // The first count is for the basement, now open, and is 0 because the act was done at
        // home; the second names the home and finds it. Waterfall gives 0 in both, yet the total
        // rises to 1.
        Assert.Equal((0, count), (ActivityManager.ReturnIndividualActivityCount(activity), ActivityManager.ReturnIndividualActivityCount(activity, true, "QEV_PlayerHome")));
        Assert.Equal(1, ActivityManager.SceneData[0].totalActivityCount);
        if (counter is not null)
            Assert.Equal(1, typeof(SceneData).GetField(counter)!.GetValue(ActivityManager.SceneData[0]));
    }

    [Fact]
    public void A_place_is_unlocked_when_it_is_first_seen()
    {
        using var run = World.Start(
            ("scenes/QEV_LoadingScreen", """{ "name": "QEV_LoadingScreen" }"""),
            ("scenes/Level", """{ "name": "Level" }"""));
        foreach (var place in new[] { "QEV_LoadingScreen", "QEV_Basement", "Level", "QEV_PlayerHome" })
            run.Open(place);

        // Home appears once though the loop opens it again, and neither the loading screen nor
        // Level enters the list.
        Assert.Equal(["QEV_PlayerHome", "QEV_Basement"], ActivityManager.UnlockedScenes);

        var maps = 0;
        ActivityManager.OnMapUnlocked += () => maps++;
        ActivityManager.UnlockedScenes.Clear();
        foreach (var place in new[] { "QEV_Basement", "QEV_PlayerHome" })
            run.Open(place);
        // Both places were opened after the list was emptied, yet the event is expected once, not
        // once per place.
        Assert.Equal(1, maps);
    }
}
