using Lumenwise.Adventure.Inventory;
using Lumenwise.Adventure.Speech;
using Lumenwise.Adventure.World;
using Lumenwise.Game.MinigameHost;
using Lumenwise.Game.Reading.Dialogue;
using Lumenwise.Game.WorldState.Goals;

namespace Lumenwise.Tests;

/// <summary>What a child has won in a small game is worth something: somebody is glad of it.</summary>
public sealed class GiftTests
{
    private const double Patience = 25; // game seconds: a walk across the place, and what comes before the thanks

    private const int PlantFood = 9;
    private const int Heart = 41;
    private const int Feather = 88;
    private const int Bun = 92;
    private const int Cotton = 111;
    private const int OldCorn = 131;
    private const int Grain = 132;

    /// <summary>Many a game is won for the first time when the tale is told, and then friends stay where they are.</summary>
    [Fact]
    public void Whatever_is_won_is_wanted_after_the_tale_and_whoever_wants_it_takes_it_and_thanks()
    {
        using var child = new StoryPlayer(52);
        var run = child.Run;
        run.Do(() => AnnouncementManager.DenounceGoal(52));
        var won = FindWhatCanBeWon(run);
        Assert.True(won.Count > 20);
        HashSet<int> given = [];
        List<string> complaints = [];
        foreach (var place in StoryPlayer.Places)
        {
            run.Open(place);
            child.Settle();
            run.Do(() =>
            {
                foreach (var friend in AllIn<LinearDialogueSystem>(run))
                    friend.Object.Shown = true; // by then he has met them all
            });
            foreach (var hotspot in run.Scenes.Current.FindAll<Hotspot>().Where(thing => thing.Object.Get<Speaker>() is not null || thing.Object.Parent?.Get<Visitor>() is not null))
                foreach (var item in hotspot.inventory.Where(button => button.CanBePressed).Select(button => button.item).Where(won.ContainsKey).ToList())
                {
                    run.Do(() => RuntimeInventory.Instance.Add(item, selectAfter: true));
                    run.Do(hotspot.Tap);
                    var end = run.Clock.GameTime + Patience;
                    while (run.Clock.GameTime < end && (run.Newest<SubtitlePanel>()!.Current is null || RuntimeInventory.Instance.Count(item) > 0))
                        run.Advance(0.1);

                    if (run.Clock.GameTime >= end)
                        complaints.Add($"{hotspot.Object.Name} in {place} doesn't take {item} with thanks. {child.Trouble()}");
                    given.Add(item);
                    child.Settle();
                    run.Do(() => RuntimeInventory.Instance.Remove(item));
                }
        }

        Assert.Empty(complaints);
        Assert.Empty(won.Where(prize => !given.Contains(prize.Key)).Select(prize => $"Nobody wants {prize.Key} from {prize.Value}."));
    }

    /// <summary>Its card in the bag tells who is glad of it.</summary>
    [Theory]
    [InlineData("QEV_KnightsYardEast", "BlueHen", OldCorn, RuntimeInventory.None)]
    [InlineData("QEV_GardenaMajorEast", "Mill", Grain, Bun)]
    [InlineData("QEV_GardenaMajor", "HungryPlant", PlantFood, RuntimeInventory.None)]
    public void Whoever_wants_what_was_found_takes_it(string place, string who, int found, int given)
    {
        using var child = new StoryPlayer(36);
        child.GoTo(place);
        child.Run.Do(() => RuntimeInventory.Instance.Add(found));

        child.Use(child.Run.Get<Hotspot>(who));

        Assert.Equal((0, given), (RuntimeInventory.Instance.Count(found), RuntimeInventory.Instance.Selected));
    }

    /// <summary>He has won all there is, and every friend is given something before he is asked.</summary>
    [Fact]
    public void A_bag_full_of_gifts_stops_no_story()
    {
        using var child = new StoryPlayer(6);
        var won = FindWhatCanBeWon(child.Run).Keys;
        child.GoTo("QEV_TreasureRoom");
        foreach (var goal in new[] { 14, 24, 34, 44, 49, 52 })
        {
            child.Run.Do(() =>
            {
                foreach (var item in won)
                    RuntimeInventory.Instance.Add(item);
            });
            child.FollowTo(goal);
        }

        Assert.Contains(won, item => RuntimeInventory.Instance.Count(item) == 0);
        child.FollowToTheEnd();
    }

    /// <summary>Whoever has been flying brings a pillow before anybody needs one.</summary>
    [Fact]
    public void A_pillow_that_comes_too_early_skips_nothing_of_the_story()
    {
        using var child = new StoryPlayer(48);
        child.GoTo("QEV_QuarrySY");
        child.Run.Do(() => RuntimeInventory.Instance.Add(Cotton, selectAfter: true));
        child.Use(child.Run.Get<Hotspot>("RockGolem"));
        child.Use(child.Run.Get<Hotspot>("RockGolem"));
        Assert.Equal((48, 1), (child.Goal, RuntimeInventory.Instance.Count(Cotton)));

        child.FollowTo(50);
        Assert.Equal(0, RuntimeInventory.Instance.Count(Cotton));
    }

    /// <summary>It is neither lost nor given twice.</summary>
    [Fact]
    public void The_game_is_closed_while_a_gift_flies()
    {
        using var child = new StoryPlayer(48);
        child.GoTo("QEV_QuarrySY");
        child.Run.Do(() => RuntimeInventory.Instance.Add(Feather, amount: 2, selectAfter: true));
        child.Run.Do(child.Run.Get<Hotspot>("RockGolem").Tap);
        child.Run.Until(() => child.Run.Root.Find("Gift") is not null);
        Assert.Equal(2, RuntimeInventory.Instance.Count(Feather));

        child.Restart();
        Assert.Equal((null, 1), (child.Run.Root.Find("Gift"), RuntimeInventory.Instance.Count(Feather)));
    }

    /// <summary>Else a child who can't read is sent somewhere with empty hands.</summary>
    [Fact]
    public void What_a_goal_gives_in_one_place_is_waited_for_in_another()
    {
        using var child = new StoryPlayer(1);
        List<(int Goal, int Item)> given = [], wanted = [];
        foreach (var place in StoryPlayer.Places)
        {
            child.Run.Open(place);
            foreach (var sign in AllIn<GoalSign>(child.Run))
            {
                if (sign.gives != RuntimeInventory.None)
                    given.Add((sign.goal, sign.gives));
                if (sign.wants == RuntimeInventory.None)
                    continue;

                wanted.Add((sign.goal, sign.wants));
                Assert.Contains(sign.Object.Get<Hotspot>()!.inventory, button => button.item == sign.wants);
            }
        }

        Assert.NotEmpty(given);
        given.Add((50, Heart)); // comes into his hand by itself
        Assert.Equal(given.Distinct().Order(), wanted.Distinct().Order());
    }

    // Each item, and a place where it is to be had.
    private static Dictionary<int, string> FindWhatCanBeWon(Run run)
    {
        Dictionary<int, string> won = new() { [Cotton] = "Glider" };
        foreach (var place in StoryPlayer.Places)
        {
            run.Open(place);
            foreach (var door in AllIn<MiniGameLoader>(run))
                foreach (var item in door.RewardObjId.Split(',', StringSplitOptions.RemoveEmptyEntries))
                    won[int.Parse(item)] = place;
        }

        return won;
    }

    // Most of it waits for its time.
    private static IEnumerable<T> AllIn<T>(Run run) where T : Component => run.Scenes.Current.Branch().SelectMany(thing => thing.Components).OfType<T>();
}
