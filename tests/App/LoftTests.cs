/*
 * Checks the loft as a place to sleep, to play and to tap about in. Each test puts a StoryPlayer
 * into the game, works the game's own buttons and hotspots, lets time pass, and then looks up
 * objects by name to see what is shown.
 */
using Lumenwise.Adventure.Inventory;
using Lumenwise.Adventure.Saves;
using Lumenwise.Adventure.World;
using Lumenwise.Game;

namespace Lumenwise.Tests;

/// <summary>The room under the roof, where the knight sleeps.</summary>
public sealed class LoftTests
{
    /// <summary>Before there is a ladder at home, too.</summary>
    [Theory]
    [InlineData(9)]
    [InlineData(31)]
    public void Who_falls_asleep_anywhere_wakes_up_rested_and_the_story_goes_on(int goal)
    {
        using var child = new StoryPlayer(goal);
        child.Run.Story.Energy = 5;
        child.Run.Call("Hud.InGameUI.CheckPlayerIsSleepy");
        child.Run.Until(() => child.Run.Root.Find("SleepyScreen")!.IsActive);
        child.Run.Call("ToBed.Button.Click");
        child.Run.Until(() => child.Here == "QEV_Loft");
        child.Run.Advance(1);
        // The sleep brings 30 energy, from 5 to 35. Meanwhile the sleeper in the bed stands in for
        // the knight, and after Settle the two have changed places.
        Assert.Equal((35, false, true), (child.Run.Story.Energy, child.Knight.Object.IsActive, child.Run.Root.Find("bed-asleep")!.IsActive));

        child.Settle();
        Assert.Equal((true, false), (child.Knight.Object.IsActive, child.Run.Root.Find("bed-asleep")!.IsActive));
        child.FollowTo(goal + 1);
    }

    [Fact]
    public void From_the_tenth_goal_on_a_ladder_leads_up_and_all_there_is_to_do_can_be_done()
    {
        using var child = new StoryPlayer(9);
        child.GoTo("QEV_PlayerHome");
        Assert.False(child.Run.Root.Find("Ladder")!.IsActive);

        child.FollowTo(10);
        child.GoTo("QEV_Loft");
        child.TryEverything(2);
        Assert.Empty(child.OpenTasks("QEV_Loft"));

        // The stone is used three times, with one item 7 handed over before each use.
        for (var cell = 0; cell < 3; cell++)
        {
            child.Run.Do(() => RuntimeInventory.Instance.Add(7));
            child.Use(child.Run.Root.Find("SunStone")!.Get<Hotspot>()!);
        }

        // Saved and restarted first, so that the waking of the stone is read from the save and not
        // from the scene just played.
        child.Run.Do(SaveSystem.SaveAutoSave);
        child.Run.Advance(0.2);
        child.Restart();
        Assert.True(child.Run.Root.Find("sun-stone-awake")!.IsActive);

        child.GoTo("QEV_PlayerHome");
        child.FollowTo(11);
    }

    /// <summary>More than three flashes in a second can make a child ill.</summary>
    [Fact]
    public void Whoever_taps_quickly_on_the_window_does_not_make_the_room_flash()
    {
        using var child = new StoryPlayer();
        var run = child.Run;
        run.Open("QEV_Loft");
        run.Advance(1);
        var (wasDark, changes) = (false, 0);

        for (var tap = 0; tap < 10; tap++)
        {
            run.Call("Window.Hotspot.Tap");
            run.Advance(0.2);
            // The left side is read before the assignment on the right, so the old state is
            // compared with the new one and replaced in the same step.
            if (wasDark != (wasDark = run.Root.Find("Dark")!.Shown))
                changes++;
        }

        // Ten taps take 2 seconds, so 5 changes are 2.5 a second. At least 2 are needed to show
        // that the window answers at all.
        Assert.InRange(changes, 2, 5);
    }
}
