using Lumenwise.Adventure.Inventory;
using Lumenwise.Adventure.Lists;
using Lumenwise.Adventure.Screens;
using Lumenwise.Adventure.Speech;
using Lumenwise.Adventure.World;
using Lumenwise.Game;
using Lumenwise.Game.Interface.Hud;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Tests;

public sealed class GuideTests
{
    // In game seconds: so long nothing happens when there is nothing more to do, and so long a tap may take to change anything.
    private const double Quiet = 25;
    private const double Patience = 15;

    // So often the same may be tapped without leading on.
    private const int MostTries = 6;

    private const int MostTaps = 1500; // in all

    private const int DogFood = 4;

    /// <summary>From the first clock to the last feast: each finger goes where the game points, and nowhere else.</summary>
    [Fact]
    public void Whoever_taps_only_what_glows_comes_to_the_end_of_the_story()
    {
        var content = new ContentFolder(TestRun.ContentFolder());
        using var run = new Run(content.Read, TestRun.Components) { DataFolder = Directory.CreateTempSubdirectory().FullName };
        run.Open("QEV_Introduction");
        run.Do(() => run.Content.Template("moveIn")!.Get<ActionList>()!.Play());
        run.Advance(3);

        List<string> way = [];
        for (var quiet = 0.0; quiet < Quiet;)
        {
            if (StoryPlayer.DoInAMoment(run))
                run.Advance(0.5);
            if (Find(run) is not var (name, at))
            {
                run.Advance(0.5);
                quiet += 0.5;
                continue;
            }

            quiet = 0;
            way.Add($"goal {run.Story.CurrentGoal}, {run.Scenes.Current.Name}: {name} {run.Newest<SubtitlePanel>()?.Current?.text}");
            Assert.False(way.Count > MostTaps || way.Count > MostTries && way[^MostTries..].Distinct().Count() == 1, $"It leads nowhere:\n{string.Join('\n', way.TakeLast(30))}");
            var before = State(run);
            run.Tap(at.X, at.Y);
            for (var waited = 0.0; waited < Patience && (State(run) == before || run.Newest<ActionRunner>()!.IsBlocked && run.Newest<SubtitlePanel>()?.Current is null); waited += 0.25)
                run.Advance(0.25);
            foreach (var thing in run.Newest<Guide>()!.Things.ToList())
                StoryPlayer.Cast(run, thing);
        }

        Assert.Equal(0, run.Newest<RuntimeInventory>()!.Count(DogFood)); // he was shown one, for one bowl

        // The first goal whose place is still to be built.
        var end = run.Newest<AnnouncementManager>()!.goalsData.FindIndex(goal => !run.Content.HasScene(goal.sceneName));
        Assert.True(run.Story.CurrentGoal == (end < 0 ? run.Newest<AnnouncementManager>()!.goalsData.Count - 1 : end), $"The light went out:\n{string.Join('\n', way.TakeLast(30))}");
    }

    /// <summary>Of two arrows for the same thing one would be cut off.</summary>
    [Fact]
    public void What_is_out_of_view_has_its_arrow_at_the_edge_only()
    {
        using var child = new StoryPlayer(45);
        var (run, cart) = (child.Run, child.Run.Newest<Guide>()!.Things[0]);
        foreach (var (x, isNear) in ((float, bool)[])[(3, false), (cart.WorldPosition.X, true)])
        {
            run.Do(() => child.Knight.Object.WorldPosition = child.Knight.Object.WorldPosition with { X = x });
            run.Advance(3);
            Assert.Equal(isNear, run.Newest<GoalLight>()!.arrow.Shown);
            Assert.Equal(!isNear, run.Root.Find("EdgeButton")!.IsActive);
        }
    }

    /// <summary>The clock was touched: nobody says "Touch the clock" any more, while a friend waits to be greeted.</summary>
    [Fact]
    public void The_goal_is_read_again_only_until_it_is_done()
    {
        using var child = new StoryPlayer();
        child.Run.Call("Hud.InGameUI.Remind");
        Assert.Contains("Touch the clock", child.Run.Story.TextToRead, StringComparison.Ordinal);

        child.Follow(0);
        child.Run.Story.TextToRead = "";
        child.Run.Call("Hud.InGameUI.Remind");
        Assert.Equal(0, child.Goal);
        Assert.Equal("", child.Run.Story.TextToRead);
    }

    /// <summary>The goal hangs over the picture when it is new: just then the arrow matters most.</summary>
    [Fact]
    public void The_arrow_keeps_clear_of_the_open_goal()
    {
        using var run = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = Directory.CreateTempSubdirectory().FullName };
        run.Open("QEV_Basement");
        run.Advance(1);
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 4));
        run.Advance(2.5);

        var cover = run.Get<ScreenCover>("GoalLine").InView;
        var tip = run.Newest<GoalLight>()!.arrow.WorldPosition;
        Assert.Equal("Breaker", run.Newest<GoalLight>()!.Thing?.Name);
        Assert.True(run.Stage.MainCamera!.ToView(new Vector2(tip.X, tip.Y + 1)) is var head && cover.Min.X < head.X && head.X < cover.Max.X && head.Y > cover.Max.Y, $"{head} lies under {cover}.");
    }

    [Fact]
    public void The_arrow_keeps_clear_of_the_buttons_in_the_corner()
    {
        using var run = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = Directory.CreateTempSubdirectory().FullName };
        run.Open("QEV_IGMMotherCod");
        run.Advance(1);
        run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, 37));
        run.Advance(8); // the goal has rolled up again

        var buttons = run.Root.FindAll<ScreenCover>().Where(cover => cover.Object.Name.EndsWith("Button")).Select(cover => cover.InView).ToList();
        var tip = run.Newest<GoalLight>()!.arrow.WorldPosition;
        Assert.Equal("MotherCod", run.Newest<GoalLight>()!.Thing?.Name);
        Assert.Equal(3, buttons.Count);
        Assert.DoesNotContain(buttons, button => button.Contains(run.Stage.MainCamera!.ToView(new Vector2(tip.X, tip.Y + 1))));
    }

    /// <summary>The mouse often rests on the very thing that the arrow shows.</summary>
    [Fact]
    public void The_name_under_the_mouse_leaves_the_arrow_to_be_seen()
    {
        using var child = new StoryPlayer(1);
        var (run, camera) = (child.Run, child.Run.Stage.MainCamera!);
        run.Until(() => run.Newest<GoalLight>() is { Thing.Name: "Tea" });
        var at = Reach(run, run.Root.Find("Tea")!)!.Value.Item2;
        run.Tap(at.X, at.Y);
        run.Advance(0.1);

        var (name, arrow) = (run.Root.Find("HotspotName")!, run.Root.Find("GoalArrow")!);
        var middle = name.Canvas!.ToView(name.WorldPlace.Outward(name.Frame!.Box.Middle));
        var tip = camera.ToView(new Vector2(arrow.WorldPosition.X, arrow.WorldPosition.Y));
        Assert.True(name.Shown);
        Assert.False(Box.Around(middle, name.Frame.Size).Meets(Box.Around(tip - new Vector2(0, 75), new Vector2(60, 130))), $"{middle} lies over {tip}");
    }

    /// <summary>The first thing that a child does isn't lost with a battery.</summary>
    [Fact]
    public void The_clock_that_was_turned_off_rings_no_more()
    {
        using var child = new StoryPlayer();
        child.Use(child.Run.Get<Hotspot>("Clock"));
        for (var second = 0; second < 5; second++)
        {
            child.Run.Advance(1);
            child.Run.Disk.Finish(); // the next save waits for the one before
        }

        var copy = Directory.CreateTempSubdirectory(); // what is on the disk now, without a last save
        foreach (var file in Directory.GetFiles(child.Run.DataFolder))
            File.Copy(file, Path.Combine(copy.FullName, Path.GetFileName(file)));

        using var next = new Run(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { DataFolder = copy.FullName };
        next.Open("QEV_Existence");
        next.Advance(3);
        next.PlayFromTitle();
        next.Until(() => next.Scenes.Current.Name == "QEV_PlayerHome");
        next.Advance(1);

        Assert.Equal("quiet", next.Get<Guise>("Clock").Now);
        Assert.True(next.Root.Find("MrCubbs")!.IsActive);
        Assert.False(next.Root.Find("Night")!.IsActive);
    }

    /// <summary>What a child would tap next, and where: a line to go on, or whatever shines. None while the story goes on by itself.</summary>
    private static (string Name, Vector2 At)? Find(Run run)
    {
        if (run.Newest<SubtitlePanel>()?.Current is not null)
            return Reach(run, run.Root.Find("UpperSkip") is { IsActive: true } more ? more : run.Root.Find("LowerSkip")!);
        if (run.Story.IsContainerOpen)
            return Reach(run, run.Newest<WantedSign>()!.Wanted ?? run.Root.Find("CloseContainer")!);

        var edge = run.Root.Find("EdgeButton")!;
        return run.Newest<Guide>()!.Things.Select(thing => Reach(run, thing)).FirstOrDefault(found => found is not null) ?? (edge.IsActive ? Reach(run, edge) : null);
    }

    /// <summary>Where a finger would reach it: not covered, and in view.</summary>
    private static (string, Vector2)? Reach(Run run, GameObject thing)
    {
        var collider = thing.Get<BoxCollider>();
        var box = thing.Frame?.Box ?? Box.Around(collider!.offset, collider.size);
        foreach (var share in (ReadOnlySpan<float>)[0.5f, 0.35f, 0.65f, 0.2f, 0.8f])
            foreach (var height in (ReadOnlySpan<float>)[0.5f, 0.3f, 0.7f, 0.15f, 0.85f])
            {
                var point = thing.WorldPlace.Outward(box.Min + box.Size * new Vector2(share, height));
                var at = thing.Canvas?.ToView(point) ?? run.Stage.MainCamera!.ToView(point);
                if (new Box(Vector2.Zero, run.Screen.Size).Contains(at) && run.Pointing.Find(at) is { } taker && thing.Branch().Contains(taker))
                    return (thing.Name, at);
            }

        return null;
    }

    /// <summary>Whatever a tap can change.</summary>
    private static string State(Run run) => string.Join(' ', [
        run.Scenes.Current.Name, $"{run.Story.CurrentGoal}", run.Newest<SubtitlePanel>()?.Current?.text ?? "", $"{run.Story.IsContainerOpen}",
        .. run.Newest<RuntimeInventory>()!.Carried.Select(item => $"{item.id}x{item.count}"), .. run.Newest<Guide>()!.Things.Select(thing => thing.Name),
    ]);
}
