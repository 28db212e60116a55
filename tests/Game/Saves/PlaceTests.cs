/*
 * Checks that places, gifts and learned words survive leaving a room, loading a save and closing
 * the game. The tests share a pattern: a run is started on the temporary folder, something is
 * done, and then the room is entered again or a second run loads what the first has saved.
 * LookInto and Describe turn the state of a room into text that can be compared, and Dispose
 * removes the folder after each test.
 */
namespace Lumenwise.Tests.Game;

public sealed class PlaceTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Who_only_looks_into_a_place_finds_it_as_it_was()
    {
        const int goal = 30;

        using var run = Start();
        // The places are found in the content by their scene files, so a new one with
        // SceneSettings is tested without being listed here.
        var places = Directory.GetFiles(Path.Combine(TestRun.ContentFolder(), "scenes"), "QEV_*.json")
            .Where(file => File.ReadAllText(file).Contains("\"SceneSettings\"")).Select(file => Path.GetFileNameWithoutExtension(file)).Order().ToList();
        foreach (var place in places)
        {
            // Set again for each place, so that what happened in the one before can't change the
            // goal this one is seen with.
            run.Story.CurrentGoal = goal;
            var seen = LookInto(run, place);
            run.Open("QEV_PlayerHome");
            Assert.Equal(seen, LookInto(run, place));
            run.Save(2);

            // The second run reads slot 2 from the same folder, so the place has to come out of
            // the save alone as it was seen, not only out of the memory of the first run.
            using var next = Start();
            next.Load(2);
            next.Advance(2);
            Assert.Equal(seen, Describe(next));
        }

        Run Start() => Story.StartIn(folder, ("QEV_PlayerHome", ""));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_goes_while_his_gifts_still_lie_there_has_them_in_his_bag(bool isClosed)
    {
        const int badgesPage = 4;

        using var run = Story.StartIn(folder, ("QEV_PlayerHome", ""), ("QEV_Basement", ""));
        run.Clock.UtcNow += TimeSpan.FromHours(25);
        run.Call("AdventuresMenu.Pages.OpenAt", badgesPage);
        run.Advance(0.1);
        // Each click takes away the button of its gift, so the loop ends when none is left.
        while (run.Newest<BadgeRewardButton>() is { } gift)
        {
            run.Do(gift.OnRewardItemButtonClicked);
            run.Advance(0.1);
        }

        run.Call("CloseMenu.Button.Click");
        run.Advance(1);
        // The gifts have been taken from the page but not picked up in the room. This makes sure
        // that they reach the bag only by what follows.
        Assert.Empty(RuntimeInventory.Instance.Carried);

        if (isClosed)
            run.Load(0); // it was saved with the last gift
        else
            run.Open("QEV_Basement");
        // Both sides are sorted, as it doesn't matter in which order the gifts got there.
        Assert.Equal(AdventuresManager.Instance.badgeInfo[0].badgeRewardInfo.Select(gift => gift.rewardItemId).Order(), RuntimeInventory.Instance.Carried.Select(item => item.id).Order());
    }

    [Fact]
    public void Each_gift_comes_once_though_some_are_left_for_later()
    {
        const int badgesPage = 4;

        using (var run = Start())
        {
            // The five gifts are taken in four visits, 2 + 1 + 1 + 1, with a change of room and a
            // closed game between them. The argument before says how many must already be gone.
            Take(run, before: 0, count: 2);
            Take(run, before: 2, count: 1);
            run.Open("QEV_Basement");
            run.Open("QEV_PlayerHome");
            Take(run, before: 3, count: 1);
            SaveSystem.SayGoodbye(run);
            run.Frame(0);
        }

        using var next = Start();
        next.Load(0);
        Take(next, before: 4, count: 1);
        next.Call("AdventuresMenu.Pages.OpenAt", badgesPage);
        next.Advance(0.1);
        Assert.Null(next.Newest<BadgeRewardButton>());
        next.Open("QEV_Basement");
        // The count of 1 beside each gift matters: one that came both on leaving the room and on
        // loading would show up as 2.
        Assert.Equal(AdventuresManager.Instance.badgeInfo[0].badgeRewardInfo.Select(gift => (gift.rewardItemId, 1)).Order(), RuntimeInventory.Instance.Carried.Select(item => (item.id, item.count)).Order());

        Run Start()
        {
            var run = Story.StartIn(folder, ("QEV_PlayerHome", ""), ("QEV_Basement", ""));
            run.Clock.UtcNow += TimeSpan.FromHours(25);
            return run;
        }

        static void Take(Run run, int before, int count)
        {
            run.Call("AdventuresMenu.Pages.OpenAt", badgesPage);
            run.Advance(0.1);
            // What is left and what is taken always make five: after three, there have to be 2
            // buttons and 3 things called TakenGift.
            Assert.Equal((5 - before, before), (run.Root.FindAll<BadgeRewardButton>().Count, run.Root.Find("GiftRow")!.Children.Count(thing => thing.Name == "TakenGift")));
            for (var taken = 0; taken < count; taken++)
            {
                run.Do(run.Newest<BadgeRewardButton>()!.OnRewardItemButtonClicked);
                run.Advance(0.1);
            }

            run.Call("CloseMenu.Button.Click");
            run.Advance(1);
        }
    }

    /// <summary>There nothing can be saved.</summary>
    [Fact]
    public void Who_closes_the_game_on_a_long_way_has_all_that_he_did_before_and_arrives()
    {
        const string yard = "QEV_KnightsYard";

        using (var run = Start())
        {
            // Saved before the word is learned, so this save lacks it. That the word is there
            // after loading shows that it was kept later, on the way.
            run.Save(0);
            run.Do(() =>
            {
                ActivityManager.AddSpellToList(Spells.The);
                LoadingScreenManager.Go(AnnouncementManager.Instance.mapInfo.Find(map => map.sceneName == yard)!, 0, InGameUI.Instance.sceneSwitcherActionList);
            });
            // The game has to be closed while the loading screen is the current scene, neither
            // before he has left nor after he has arrived.
            run.Until(() => run.Scenes.Current.Name == "QEV_LoadingScreen");
            SaveSystem.SayGoodbye(run);
            run.Frame(0);
        }

        using var next = Start();
        next.Load(0);
        Assert.Equal([Spells.The], ActivityManager.CompletedSpells);
        // Loading alone has to take him on to the yard; nothing here sends him there a second
        // time.
        next.Until(() => next.Scenes.Current.Name == yard);

        Run Start() => Story.StartIn(folder, ("QEV_PlayerHome", ""), (yard, ""));
    }

    /// <summary>
    /// Gives the place two seconds to settle before it is described. The text has one line for each
    /// hotspot, with its switches and its look, so a failed comparison shows which thing has
    /// changed.
    /// </summary>
    private static string LookInto(Run run, string place)
    {
        run.Open(place);
        run.Advance(2);
        return Describe(run);
    }

    // What can be done there, and how it looks.
    private static string Describe(Run run) => string.Join('\n', run.Scenes.Current.FindAll<Hotspot>().Select(thing =>
        $"{run.Scenes.Current.Name}/{thing.Object.Name}: {thing.Enabled} {string.Join(' ', thing.use.Select(button => button.enabled))} {thing.Object.Get<Guise>()?.Now}"));
}
