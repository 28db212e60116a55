using System.Globalization;
using System.Text.RegularExpressions;
using Lumenwise.Adventure.Inventory;
using Lumenwise.Adventure.Lists;
using Lumenwise.Game;
using Lumenwise.Game.Playing;
using Lumenwise.Game.WorldState.Counts;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Tests;

/// <summary>The story from its first morning to the last yard, played by children who can't read: they tap what glows and whoever hops.</summary>
public sealed class StoryTests
{
    private const int LastGoal = 18;

    // More than any child needs, even one with many other things in mind.
    private const int MostDeeds = 1500;

    private static readonly string[] places =
    [
        "QEV_PlayerHome", "QEV_Basement", "QEV_TreasureRoom", "QEV_MapRoom", "QEV_MailRoom", "QEV_KnightsYard", "QEV_KnightsYardSouth", "QEV_KnightsYardWest", "QEV_KnightsYardEast",
    ];

    [Fact]
    public void Who_follows_the_light_comes_to_the_end_and_whatever_there_is_to_do_can_be_done()
    {
        using var child = new StoryPlayer();
        child.FollowTo(LastGoal);

        Assert.Equal([2, 3, 4, 5], Enumerable.Range(0, 16).Where(news => AnnouncementManager.NotificationSaveData[news].displayNotification));
        Assert.Equal(3, child.Run.Story.CurrentAdventure);

        Assert.Equal(["Find the socks 3/4", "Find the pieces 5/25"], child.TryEverythingIn(places)); // the story goes on
    }

    [Fact]
    public void Who_has_an_account_goes_on_with_the_story_on_another_device()
    {
        using var child = new StoryPlayer(9);
        child.SignUp();
        child.FollowTo(12);
        var before = Remembered();
        child.ChangeDevice();

        Assert.Equal(before, Remembered());
        child.FollowTo(15);

        string Remembered() => string.Join('\n', [child.Here, $"{child.Goal}", .. ActivityManager.CompletedSpells, .. ActivityManager.UnlockedScenes, .. child.Run.Newest<RuntimeInventory>()!.Carried.Select(item => $"{item.id} {item.count}")]);
    }

    /// <summary>They try out whatever they see, go where nobody sent them, come back to older games, and leave in the middle of it all.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Whatever_a_child_does_the_story_goes_on(int seed)
    {
        using var child = new StoryPlayer();
        var chance = new Random(seed);
        for (var deeds = 0; child.Goal < LastGoal && deeds < MostDeeds; deeds++)
            if (chance.Next(3) > 0)
                child.PlayAbout(chance, mayLoad: deeds < MostDeeds / 3);
            else
                child.Follow(chance.Next());

        Assert.True(child.Goal == LastGoal, child.Trouble());
        Assert.Equal(Enum.GetValues<Spells>().TakeWhile(word => word <= Spells.Do), ActivityManager.CompletedSpells.Order()); // nobody skips a word
    }

    [Fact]
    public void Who_looks_away_at_each_new_thing_has_won_the_same()
    {
        using StoryPlayer called = new(), calm = new();
        var (run, seen, times) = (called.Run, new HashSet<string>(), 0);
        run.Play(LookAway(new Child(run).Follow(LastGoal)));
        calm.FollowTo(LastGoal);
        Assert.InRange(times, 15, int.MaxValue);
        Assert.Equal(Won(calm), Won(called));

        IEnumerable<Func<bool>> LookAway(IEnumerable<Func<bool>> course)
        {
            foreach (var isSo in course)
            {
                yield return isSo;
                if (!seen.Add(string.Join(' ', [called.Here, .. run.Root.FindAll<Panel>().Where(panel => panel.Object.IsActive).Select(panel => panel.Object.Name), .. ActionRunner.Instance.Running.Select(list => $"{list.Object.Name} {list.Step}")])))
                    continue;

                times++;
                foreach (var hasFocus in new[] { false, true })
                {
                    run.Take(new FocusEvent(hasFocus));
                    yield return () => true;
                }
            }
        }

        static string Won(StoryPlayer child) => string.Join('\n', [.. ActivityManager.CompletedSpells, .. child.Run.Newest<RuntimeInventory>()!.Carried.Select(item => $"{item.id} {item.count}")]);
    }

    /// <summary>While he looks into a cupboard, pause, book and bag are away.</summary>
    [Fact]
    public void Closed_with_a_cupboard_open_the_game_has_all_its_buttons_again()
    {
        using var child = new StoryPlayer(2);
        child.Run.Do(child.Run.Newest<Container>()!.Open);
        child.Run.Advance(0.5);
        Assert.False(child.Run.Root.Find("PauseButton")!.IsActive);

        child.Restart();
        Assert.True(child.Run.Root.Find("PauseButton")!.IsActive);
    }

    [Fact]
    public void Each_piece_of_the_picture_lies_somewhere()
    {
        var places = Directory.GetFiles(Path.Combine(TestRun.ContentFolder(), "scenes")).Select(File.ReadAllText);
        var found = places.SelectMany(place => Regex.Matches(place, """
            "foundPiece", "with": \[ (\d+) \]
            """)).Select(match => int.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture));
        Assert.Equal(Enumerable.Range(24, 25), found.Distinct().Order());
    }

    /// <summary>Other tests begin in the middle of the story. Where it was played it stands as it was left; of what comes later the story knows.</summary>
    [Theory]
    [InlineData(9, "QEV_MapRoom", Spells.I)]
    [InlineData(21, "QEV_GardenaMinorNorth", Spells.It)]
    public void The_story_can_begin_at_any_goal(int goal, string place, Spells lastWord)
    {
        using var child = new StoryPlayer(goal);

        Assert.Equal((goal, place), (child.Goal, child.Here));
        Assert.Equal(Enum.GetValues<Spells>().TakeWhile(word => word <= lastWord), ActivityManager.CompletedSpells.Order());
        child.GoTo("QEV_MapRoom");
        Assert.True(child.Run.Root.Find("mural-stone-1")!.IsActive);
    }
}
