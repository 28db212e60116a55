/*
 * Opens the child's book page by page and checks what its stories, maps, badges, tribes and news
 * show, read aloud and give away. Most tests share the run in the field: they set the story, the
 * clock or the place, turn to a page through Open, and then press buttons or read objects. The
 * order counts, since a page shows the state at the time it is opened. The two tests of the mail
 * room's list start a story of their own, which hides the field.
 */
using Lumenwise.Game.Playing;

namespace Lumenwise.Tests.Game;

public sealed class BookTests : IDisposable
{
    /// <summary>
    /// These numbers are what Pages.OpenAt takes, so they have to follow the order of the pages in
    /// the menu.
    /// </summary>
    private const int NewsPage = 0;
    private const int MapsPage = 1;
    private const int StoriesPage = 3;
    private const int BadgesPage = 4;
    private const int TribesPage = 5;

    /// <summary>
    /// The order is that of the panel's signs: the place of a row's picture in that list picks the
    /// word here.
    /// </summary>
    private static readonly string[] stages = ["done", "now", "later"];

    /// <summary>
    /// Made anew for each test, because xUnit creates an instance per test; so clock, gifts and
    /// news start fresh.
    /// </summary>
    private readonly Run run = Story.Start(("QEV_PlayerHome", ""), ("QEV_Basement", ""));

    public void Dispose() => run.Dispose();

    /// <summary>
    /// The list has adventure + 2 rows but stops at 15: adventure 3 gives three done, one now and
    /// one later, while 14 and 15 both give fourteen done and one now.
    /// </summary>
    [Theory]
    [InlineData(0, "now later")]
    [InlineData(3, "done done done now later")]
    [InlineData(13, "done done done done done done done done done done done done done now later")]
    [InlineData(14, "done done done done done done done done done done done done done done now")]
    [InlineData(15, "done done done done done done done done done done done done done done now")]
    public void The_story_is_told_as_far_as_the_child_is_and_one_adventure_further(int adventure, string expected)
    {
        run.Do(() => run.Story.CurrentAdventure = adventure);
        Open(StoriesPage);

        var rows = run.Root.Find("StoryRows")!.Children;
        var signs = run.Newest<AdventuresPanel>()!.signs;
        Assert.Equal(expected, string.Join(' ', rows.Select(row => stages[signs.IndexOf(row.Find("Stage")!.Get<Image>()!.art!)])));
        Assert.Equal(AdventuresManager.Instance.adventureData[Math.Min(adventure, 14)].adventureTitleText, run.Get<Label>("StoryCard/CardTitle").text);
        Assert.True(run.Root.Find("StoryCard/PlayStory")!.IsActive);
        // Past this point the last row is one still to come. With adventure 13 there are 15 rows
        // against 14, so it goes on; with 14 it is 15 against 15, and nothing is left to try.
        if (rows.Length <= adventure + 1)
            return;

        run.Do(() => rows[^1].Get<Toggle>()!.IsOn = true); // what is to come can be looked at, no more
        Assert.False(run.Root.Find("StoryCard/PlayStory")!.IsActive);
    }

    [Fact]
    public void Who_cannot_read_hears_what_the_places_on_the_map_are_called()
    {
        run.Open("QEV_Basement");
        Open(MapsPage);
        List<string> hopping = [];
        run.Call("MapEar.Button.Click");
        run.Until(() =>
        {
            // The condition also collects: at each step it notes the tiles that are enlarged just
            // then, before it asks whether the reading is over. A tile is noted many times during
            // one hop, hence the Distinct below, which keeps the order of first appearance.
            hopping.AddRange(run.Root.Find("Maps")!.Children.Where(tile => tile.Scale.X > 1.05f).Select(tile => tile.Find("MapName")!.Get<Label>()!.text!));
            return !run.Newest<TextToSpeechManager>()!.IsReading;
        });
        Assert.Equal(["Home", "Basement"], hopping.Distinct());

        // The mouse rests on a place.
        run.Take(new MoveEvent(0, Hand.MiddleOf(run.Root.Find("Maps")!.Children.Last())));
        // No click is needed here: resting the pointer on a tile is enough to start the reading.
        run.Until(() => run.Newest<TextToSpeechManager>()!.IsReading);

        run.Take(new MoveEvent(0, Vector2.One)); // and goes on while it hops
        run.Advance(1);
        // Each tile must be back at exactly its own size, even if the pointer left it in the
        // middle of a hop.
        Assert.All(run.Root.Find("Maps")!.Children, tile => Assert.Equal(1, tile.Scale.X));
    }

    [Theory]
    [InlineData("CloseMenu.Button.Click")]
    [InlineData("AdventuresMenu.Pages.OpenAt")]
    public void An_ear_reads_no_further_than_its_page(string leave)
    {
        run.Open("QEV_Basement");
        Open(MapsPage);
        run.Call("MapEar.Button.Click");
        run.Advance(0.3);
        Assert.True(run.Newest<TextToSpeechManager>()!.IsReading);

        // Only OpenAt takes a page number; the click on the close button is called without
        // arguments.
        run.Call(leave, leave.EndsWith("OpenAt", StringComparison.Ordinal) ? [StoriesPage] : []);
        run.Advance(0.1);
        Assert.False(run.Newest<TextToSpeechManager>()!.IsReading);
    }

    /// <summary>Each day at the same hour, or a little earlier; also where the clock has gone back to the year 2000, or was put right by an hour.</summary>
    [Theory]
    [InlineData(15, false, "StoryCard/PlayStory")]
    [InlineData(23, true, "StoryCard/PlayStory")]
    [InlineData(15, false, "CloseMenu")]
    [InlineData(23, true, "CloseMenu")]
    [InlineData(-200000, true, "CloseMenu")]
    [InlineData(-1, false, "CloseMenu")]
    public void Who_comes_back_the_next_day_is_given_everything_once(int hours, bool isWelcomed, string wayOut)
    {
        // A new day counts from somewhere between 15 and 23 hours on. A clock set back by one hour
        // brings nothing, but one set back by 200000 hours, nearly 23 years, does, so that a wrong
        // clock can't hold the gifts back for years.
        run.Clock.UtcNow += TimeSpan.FromHours(hours);
        Open(StoriesPage);
        Assert.Equal(isWelcomed, run.Root.Find("BadgesSign")!.IsActive);
        run.Call($"{wayOut}.Button.Click");
        run.Advance(0.1);
        // On a new day either way out leads to the badges first, and the book stays open;
        // otherwise it shuts at once.
        Assert.Equal((isWelcomed, isWelcomed), (run.Root.Find("AdventuresMenu")!.IsActive, run.Root.Find("BadgesPage")!.IsActive));
        if (!isWelcomed)
            return;

        var manager = AdventuresManager.Instance;
        var gifts = manager.badgeInfo[0].badgeRewardInfo.Select(gift => gift.rewardItemId).Order();
        var knight = run.Newest<Player>()!.Object;
        // Puts the knight 0.3 to the right of the middle of the view, where the gifts' distance
        // from him is measured below.
        knight.WorldPosition = knight.WorldPosition with { X = run.Stage.MainCamera!.ToWorld(run.Screen.Size / 2).X + 0.3f };
        // Ends when no button is left, so each click has to take its button away; if one stayed,
        // the test would hang.
        while (run.Newest<BadgeRewardButton>() is { } gift)
        {
            run.Do(gift.OnRewardItemButtonClicked);
            run.Advance(0.1);
        }

        run.Advance(1);
        run.Call("BadgeStory/PlayStory.Button.Click");
        run.Advance(1);
        Assert.False(run.Root.Find("AdventuresMenu")!.IsActive);
        // What was taken in the book now lies in the room, and each piece has to be picked up
        // before it counts as carried.
        while (run.Newest<BadgeReward>() is { } lying)
        {
            Assert.True(Math.Abs(lying.Object.WorldPosition.X - knight.WorldPosition.X) > 0.89); // none is hidden behind him
            run.Do(lying.SpawnRewardToPlayerHand);
            run.Advance(0.1);
        }

        Assert.Equal(gifts, RuntimeInventory.Instance.Carried.Select(item => item.id).Order());
        // After loading, the book must shut at the first try: the saved game has to know that
        // today's gifts were given.
        run.Do(() => SaveSystem.Instance.TryLoad(0));
        run.Advance(1);
        Open(StoriesPage);
        run.Call($"{wayOut}.Button.Click");
        run.Advance(0.1);
        Assert.False(run.Root.Find("AdventuresMenu")!.IsActive);
    }

    [Fact]
    public void Gifts_keep_nobody_in_the_book()
    {
        run.Clock.UtcNow += TimeSpan.FromHours(25);
        Open(StoriesPage);
        // The first click only turns to the badges. The second has to shut the book although no
        // gift was taken.
        run.Call("CloseMenu.Button.Click");
        run.Advance(0.1);
        run.Call("CloseMenu.Button.Click");
        run.Advance(0.1);
        Assert.False(run.Root.Find("AdventuresMenu")!.IsActive);
    }

    [Theory]
    [InlineData("CloseMenu.Button.Click")]
    [InlineData("AdventuresMenu.Pages.OpenAt")]
    public void Who_has_taken_all_gifts_is_given_no_more_however_he_leaves_them(string leave)
    {
        run.Clock.UtcNow += TimeSpan.FromHours(25);
        Open(BadgesPage);
        while (run.Newest<BadgeRewardButton>() is { } gift)
        {
            run.Do(gift.OnRewardItemButtonClicked);
            run.Advance(0.1);
        }

        run.Call(leave, leave.EndsWith("OpenAt", StringComparison.Ordinal) ? [StoriesPage] : []);
        run.Advance(0.1);
        Open(BadgesPage);
        Assert.Null(run.Newest<BadgeRewardButton>());
        run.Do(() => SaveSystem.Instance.TryLoad(0)); // the lists beside it tell when it was
        run.Advance(1);
        Open(BadgesPage);
        Assert.Null(run.Newest<BadgeRewardButton>());
        // Another day has passed without a new start. The way over the stories page makes the
        // badges page open afresh, and only then are there gifts again.
        run.Clock.UtcNow += TimeSpan.FromHours(25); // the lid was shut, and the game stayed open
        Open(StoriesPage);
        Open(BadgesPage);
        Assert.NotNull(run.Newest<BadgeRewardButton>());
    }

    /// <summary>
    /// One gift is taken, then the child looks at another badge and comes back: the other four must
    /// still be there. Only after the last does the story appear, and the other badge still shows
    /// its text instead of gifts.
    /// </summary>
    [Fact]
    public void Gifts_wait_while_the_child_looks_at_another_badge()
    {
        run.Clock.UtcNow += TimeSpan.FromHours(25);
        Open(BadgesPage);
        Take();
        Choose(1);
        Assert.False(run.Root.Find("GiftRow")!.IsActive);
        Assert.Equal("That friend has gifts, too. You can visit one friend each day!", run.Get<Label>("WelcomeText").text);
        Choose(0);
        Assert.True(run.Root.Find("GiftRow")!.IsActive);
        Assert.Equal(4, run.Root.FindAll<BadgeRewardButton>().Count);
        for (var left = 4; left > 0; left--)
            Take();
        run.Advance(1);
        Assert.True(run.Root.Find("BadgeStory")!.IsActive);
        Choose(1);
        Assert.True(run.Root.Find("WelcomeText")!.IsActive);

        void Choose(int badge)
        {
            run.Do(() => run.Root.Find("BadgeGrid")!.Children[badge].Get<Toggle>()!.IsOn = true);
            run.Advance(0.1);
        }

        void Take()
        {
            run.Do(run.Newest<BadgeRewardButton>()!.OnRewardItemButtonClicked);
            run.Advance(0.1);
        }
    }

    [Fact]
    public void Of_one_thing_the_ear_speaks_as_of_one()
    {
        Open(TribesPage);
        var texts = run.Root.Find("TribesPage")!.FindAll<TextToSpeechButton>().Select(ear => ear.text).ToList();
        // Only 1 takes the singular; 0 is spoken with the plural.
        Assert.Contains("In the red bed\n\n1 adventure\n\n0 words\n\n0 tales\n\n0 pictures", texts);
    }

    private void Open(int page)
    {
        run.Call("AdventuresMenu.Pages.OpenAt", page);
        // Gives the page a moment to be built, without which the checks would look at the one
        // before.
        run.Advance(0.1);
    }

    /// <summary>The board has room for four. From the beginning to the feast, whatever is told as new hangs there.</summary>
    [Fact]
    public void What_is_new_is_on_the_notice_board()
    {
        const int feedTheHen = 17;

        List<string> before = [];
        for (var goal = 0; goal < AnnouncementManager.Goals.Count; goal++)
        {
            run.Do(() => AnnouncementManager.AnnounceGoalAvailable(true, goal));
            run.Advance(0.5);
            // From goal 18 on the hen's news is played again after each goal, so it competes with
            // the goal's own news for the room on the board.
            if (goal > feedTheHen)
                run.Do(() => run.Content.Template("henHasLaid")!.Get<ActionList>()!.Play()); // with an account that comes late, at any time
            var news = AnnouncementManager.NotificationData.Zip(AnnouncementManager.NotificationSaveData).Where(pair => pair.Second.displayNotification).Select(pair => pair.First.notificationText).ToList();
            Open(NewsPage);
            // Only news that was not there at the goal before has to hang. If A to D were known
            // and E is added, E must be among the rows, while A may have made room. What is
            // missing is listed with its goal, so a failure tells where it happened.
            Assert.Empty(news.Except(before).Except(run.Root.Find("NewsRows")!.Children.Select(row => row.Get<Label>()!.text!)).Select(missing => $"{goal}: {missing}"));

            run.Call("CloseMenu.Button.Click");
            run.Advance(0.5);
            before = news;
        }
    }

    /// <summary>In the order of the table, whenever they were hung up.</summary>
    [Fact]
    public void The_bell_in_the_mail_room_calls_all_news()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        // Hung up as 5 and then 2, but expected as 2 and then 5.
        run.Play(new ActionAnnounceNotification { goalIndex = 5 }, new ActionAnnounceNotification { goalIndex = 2 });

        run.Call("AllNews.Panel.Open");
        Assert.Equal(["The picture fell down", "The hen laid an egg"], Lines());

        run.Call("LeaveNews.Button.Click");
        Assert.Equal((false, 0), (run.Root.Find("AllNews")!.IsActive, Lines().Count()));

        // Goes through the whole branch and drops whatever has no label or no text. It looks
        // afresh at each call, so it also shows that the lines are gone once the panel is shut.
        IEnumerable<string> Lines() => run.Root.Find("NewsLines")!.Branch().Select(line => line.Get<Label>()?.text).OfType<string>();
    }

    [Fact]
    public void However_many_news_there_are_none_hangs_below_the_board()
    {
        using var run = Story.Start(("QEV_PlayerHome", ""));
        // Six pieces of news, numbers 3 to 8, are more than fit on the board at once.
        run.Play([.. Enumerable.Range(3, 6).Select(news => new ActionAnnounceNotification { goalIndex = news })]);
        run.Call("AllNews.Panel.Open");
        run.Advance(0.5);
        Assert.Equal(("A letter from Floretta", null), (LineAt(220), LineAt(680)));

        // Drags the list up by 300 points, with a pause after each event so that press, move and
        // release are not taken as one. A line from further down then comes to lie on the board.
        run.Take(new PressEvent(0, new Vector2(640, 500)));
        run.Advance(0.1);
        run.Take(new MoveEvent(0, new Vector2(640, 200)));
        run.Advance(0.1);
        run.Take(new ReleaseEvent(0, new Vector2(640, 200)));
        run.Advance(0.5);
        Assert.Equal("Do not wave at the plant", LineAt(540));

        // Asks what a finger would hit at this height in the middle, not what exists: a line that
        // is cut off below the board gives null, as does a thing without a label.
        string? LineAt(float y) => run.Pointing.Find(new Vector2(640, y))?.Get<Label>()?.text;
    }
}
