
/*
 * Plays single story actions and asks single story questions, without a whole scene around them.
 * run.Play carries out the actions in the order given, and run.Asks returns the answer of a check.
 * Most of the tests use one patch of weeds whose activity count, type and state are the facts
 * asked about; the effects are read from AnnouncementManager and the story variables.
 */
namespace Lumenwise.Tests.Game;

public sealed class StoryActionTests
{
    private const string Weeds = """{ "name": "Weeds", "ActivityType": { "activityName": "Weeds" }, "ObjectState": { "objectStatus": "Ripe" } }""";

    /// <summary>
    /// The weeds are done twice before the question is put. EqualTo holds for 2 and not for 1;
    /// MoreThan is strict, so it holds for 1 and not for 2.
    /// </summary>
    [Theory]
    [InlineData(IntCondition.EqualTo, 2, true)]
    [InlineData(IntCondition.EqualTo, 1, false)]
    [InlineData(IntCondition.MoreThan, 1, true)]
    [InlineData(IntCondition.MoreThan, 2, false)]
    [InlineData(IntCondition.LessThan, 3, false)]
    [InlineData(IntCondition.NotEqualTo, 3, false)]
    public void A_list_asks_how_often_something_was_done(IntCondition condition, int count, bool answer)
    {
        using var run = Story.Start(("QEV_PlayerHome", Weeds), ("QEV_Basement", ""));
        // The action gets only the object; which activity to count comes from the object's
        // ActivityType.
        for (var i = 0; i < 2; i++)
            run.Play(new ActionIncrementActivityCount { objectToCheck = run.Root.Find("Weeds") });

        Assert.Equal(answer, run.Asks(new ActionCheckIndividualActivityCount { activityRequiredForGoal = ActivityNames.Weeds, intCondition = condition, individualActivityCount = count }));
        Assert.Equal(answer, run.Asks(new ActionCheckIndividualActivityCount { isTotalActivityCount = true, intCondition = condition, totalActivityCount = count }));
        run.Open("QEV_Basement");
        // With the basement open, the count made at home is found only by naming that place; the
        // answer must be the same as it was there.
        Assert.Equal(answer, run.Asks(new ActionCheckIndividualActivityCount
        {
            activityRequiredForGoal = ActivityNames.Weeds, intCondition = condition, individualActivityCount = count, isDifferentScene = true, sceneNameToCheck = "QEV_PlayerHome",
        }));
    }

    [Fact]
    public void A_goal_that_needs_something_done_is_announced_at_that_very_count()
    {
        using var run = Story.Start(("QEV_PlayerHome", Weeds));
        // A different goal is offered in each round, numbered like the count, while the needed
        // count stays 2. Round 1 announces nothing and round 2 announces goal 2. Round 3 does not
        // announce goal 3, so variable 12 stays 2: the count must be equal, not merely reached.
        for (var count = 1; count <= 3; count++)
        {
            run.Play(
                new ActionIncrementActivityCount { objectToCheck = run.Root.Find("Weeds") },
                new ActionAnnounceGoal { goalIndex = count, requirementType = GoalAnnouncerRequirement.IndividualActivityCount, activityRequiredForGoal = ActivityNames.Weeds, individualActivityCount = 2 });
            Assert.Equal((count >= 2, count >= 2 ? 2 : 0), (AnnouncementManager.GoalAvailable, run.Variables.GetInt(12)));
        }

        // The count is 3 by now and the requirement still says 2, yet the withdrawal goes through.
        // The equality asked for an announcement does not hold back a Denounce.
        run.Play(new ActionAnnounceGoal { messageToSend = AnnounceGoal.Denounce, requirementType = GoalAnnouncerRequirement.IndividualActivityCount, activityRequiredForGoal = ActivityNames.Weeds, individualActivityCount = 2 });
        Assert.False(run.Asks(new ActionCheckForGoalAvailability()));
    }

    [Fact]
    public void Questions_are_answered_by_how_things_are()
    {
        using var run = Story.Start(("QEV_PlayerHome", Weeds));
        var weeds = run.Root.Find("Weeds")!;

        // The type is compared as text without regard to case: "weeds" matches the activity Weeds.
        Assert.True(run.Asks(new ActionCheckActivityType { objectToCheck = weeds.Get<ActivityType>(), activityTypeToCheck = "weeds" }));
        Assert.False(run.Asks(new ActionCheckActivityType { objectToCheck = weeds.Get<ActivityType>(), activityTypeToCheck = "Boiler" }));
        Assert.True(run.Asks(new ActionCheckObjectState { objectToCheck = weeds.Get<ObjectState>() }));
        Assert.False(run.Asks(new ActionCheckSolCellInactive { objectToCheck = weeds.Get<ObjectState>() }));
        // Neither answer may depend on luck: without a percentage the randomizer says no, with 100
        // it says yes.
        Assert.False(run.Asks(new ActionRandomizer()));
        Assert.True(run.Asks(new ActionRandomizer { randomizePercentage = 100 }));
        Assert.False(run.Asks(new ActionCheckGameRestarted()));
        // The answer comes from the stored preferences, and a missing entry counts as not
        // restarted.
        run.Preferences.Set("GameRestarted", 1);
        Assert.True(run.Asks(new ActionCheckGameRestarted()));
    }

    [Fact]
    public void News_hang_on_the_board_until_they_are_taken_down()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));

        // There is no news 99; it must neither throw nor show up. Of the two real ones, 3 is taken
        // down again, which leaves 5.
        run.Play(new ActionAnnounceNotification { goalIndex = 3 }, new ActionAnnounceNotification { goalIndex = 5 }, new ActionAnnounceNotification { goalIndex = 99 });
        run.Play(new ActionAnnounceNotification { goalIndex = 3, messageToSend = AnnounceGoal.Denounce });

        Assert.Equal([5], AnnouncementManager.NotificationSaveData.Index().Where(news => news.Item.displayNotification).Select(news => news.Index));
    }
}
