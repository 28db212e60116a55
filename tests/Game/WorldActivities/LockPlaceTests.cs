/*
 * Goes to the real places of the village and checks that each lock can be reached on foot, touched
 * and started. The test opens the place with the story far advanced, finds the one lock meant by
 * kind and index, and lets WalkTo tap its way there. Afterwards it waits for the riddle to appear
 * and compares the index the game has noted.
 */
using Lumenwise.Game.Playing;

namespace Lumenwise.Tests.Game;

/// <summary>Where the locks of the village are.</summary>
public sealed class LockPlaceTests
{
    private const int Goal = 45; // all places have what they will ever have to open
    /// <summary>
    /// The most taps a walk may take before the test gives up, so that an unreachable lock fails
    /// instead of looping forever.
    /// </summary>
    private const int Steps = 12;

    /// <summary>
    /// A kind of null stands for a clicker lock, whose index isn't looked at. The others are
    /// numbered from 0 within their kind, and one place may hold several kinds:
    /// QEV_GardenaMinorNorth has all five and a clicker lock as well.
    /// </summary>
    [Theory]
    [InlineData("QEV_KnightsYardSouth", LockType.BoltLock, 0)]
    [InlineData("QEV_GardenaMinorNorth", LockType.BoltLock, 1)]
    [InlineData("QEV_GardenaMajor", LockType.BoltLock, 2)]
    [InlineData("QEV_OodCellarTW", LockType.BoltLock, 3)]
    [InlineData("QEV_QuarrySY", LockType.BoltLock, 4)]
    [InlineData("QEV_KnightsYardWest", LockType.ChaserLock, 0)]
    [InlineData("QEV_GardenaMinorNorth", LockType.ChaserLock, 1)]
    [InlineData("QEV_TheWell", LockType.ChaserLock, 2)]
    [InlineData("QEV_GardenaMajorEast", LockType.ChaserLock, 3)]
    [InlineData("QEV_OodCellarMR", LockType.ChaserLock, 4)]
    [InlineData("QEV_GardenaMinorNorth", LockType.SpinnerLock, 0)]
    [InlineData("QEV_GardenaMinorSouthEast", LockType.SpinnerLock, 1)]
    [InlineData("QEV_GardenaMajorWest", LockType.SpinnerLock, 2)]
    [InlineData("QEV_IGMMaze", LockType.SpinnerLock, 3)]
    [InlineData("QEV_SmittysYardArena", LockType.SpinnerLock, 4)]
    [InlineData("QEV_SkyHookKnightsYard", LockType.FlipperLock, 0)]
    [InlineData("QEV_GardenaMinorNorth", LockType.FlipperLock, 1)]
    [InlineData("QEV_GardenaMinorSkyPort", LockType.FlipperLock, 2)]
    [InlineData("QEV_SmittysYardPath", LockType.FlipperLock, 3)]
    [InlineData("QEV_GardenaMinorNorth", LockType.DyslexicLock, 0)]
    [InlineData("QEV_GardenaMinorEast", LockType.DyslexicLock, 1)]
    [InlineData("QEV_OodCellar", LockType.DyslexicLock, 2)]
    [InlineData("QEV_SmittysYardNorthernForest", LockType.DyslexicLock, 3)]
    [InlineData("QEV_KnightsYardEast", null, 0)]
    [InlineData("QEV_GardenaMinorNorth", null, 0)]
    [InlineData("QEV_GardenaMinorNorthEast", null, 0)]
    [InlineData("QEV_IGMMotherCod", null, 0)]
    [InlineData("QEV_SmittysYardSouthernForest", null, 0)]
    public void A_child_gets_to_each_lock_and_it_asks_its_riddle(string place, LockType? kind, int index)
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        run.Story.IsGameInProgress = true;
        // Set before the place is opened, so that it is already opened with this goal.
        run.Story.CurrentGoal = Goal;
        run.Open(place);
        run.Advance(1);

        // Single also fails when there are two that fit. A lock hotspot has to be active, so a
        // hidden one with the same kind and index doesn't disturb.
        var box = kind is null
            ? Assert.Single(run.Scenes.Current.FindAll<ClickerLock>()).Object
            : Assert.Single(run.Scenes.Current.FindAll<LockHotspot>(), riddle => riddle.lockType == kind && riddle.lockIndex == index && riddle.Object.IsActive).Object;
        WalkTo(run, box);

        // A clicker lock puts its boards on the box itself, while the other kinds open a stage
        // elsewhere under the root.
        run.Await(() => kind is null ? box.FindAll<ClickerLockButton>().Count > 0 : run.Root.FindAll<LockStage>().Exists(stage => stage.Object.IsActive));
        if (kind is not null)
            Assert.Equal(index, run.Variables.GetInt(34));
    }

    // Its finger goes as near to it as can be seen, until it can touch it.
    private static void WalkTo(Run run, GameObject box)
    {
        const float margin = 60;

        var hand = new Hand(run);
        for (var step = 0; step < Steps; step++)
        {
            // While actions block the game or the player still walks, the view may change, so the
            // next look waits for both to end.
            run.Until(() => !ActionRunner.Instance.IsBlocked && !Player.Instance.IsWalking);
            if (hand.Reach(box) is { } at)
            {
                run.Play(hand.Tap(box.Name, at));
                return;
            }

            var size = run.Screen.Size;
            // A box beyond the edge pulls the finger to that edge: on a screen 1200 wide, anything
            // right of 1140 gives 1140.
            var x = Math.Clamp(Hand.MiddleOf(box).X, margin, size.X - margin);
            // Searches upward from the bottom in steps of 30 for a point with nothing to touch, as
            // a tap on a thing would use it instead of walking. With a height of 800 it tries 740,
            // 710 and so on down to 410. If none is free, this step passes without a tap.
            for (var y = size.Y - margin; y > size.Y / 2; y -= margin / 2)
                if (run.Pointing.Find(new Vector2(x, y)) is null)
                {
                    run.Play(hand.Tap("ground", new Vector2(x, y)));
                    break;
                }
        }

        Assert.Fail($"Nobody gets to {box.Name}.");
    }
}
