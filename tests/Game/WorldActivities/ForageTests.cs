/*
 * Plays the search of a heap: open the window, find what is hidden in the middle row, and leave it
 * or be sent out after the last find. Start puts the heap beside the knight, Open, Close and Find
 * act as the player, and Hidden, Debris and Lying read what the window and the heap show. The
 * layout and the finds are kept in ForageUIManager.ForageUIBackupData, so a heap looks the same
 * when it is opened again, until it has been emptied and has rested.
 */
namespace Lumenwise.Tests.Game;

public sealed class ForageTests : IDisposable
{
    // The knight stands beside it.
    private const string Heap = """
        {
          "name": "Heap", "id": 71, "template": "searched", "Forage": { "forageUIDataIndex": 1 }, "Guise": {},
          "children": [ { "name": "heap-idle" }, { "name": "heap-awake", "hidden": true }, { "name": "heap-resting", "hidden": true } ]
        }
        """;

    /// <summary>
    /// In UTC, like the clock of the run that it is compared with.
    /// </summary>
    private static readonly DateTime Noon = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc);

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Also on a computer whose clock was ahead when it was emptied.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void What_is_hidden_stays_until_it_is_found_and_then_the_place_rests(int yearsAhead)
    {
        // The layout must stay the same while something is left to find, and be a new one after
        // the rest.
        using var run = Start();
        run.Clock.UtcNow = Noon.AddYears(yearsAhead);
        Open(run);
        var debris = Debris(run);
        // The debris lies in two rows of nine, hence the division by two; cells without a picture
        // give empty text and do not count.
        Assert.Equal((9, 3), (debris.Count(name => name.Length > 0) / 2, Hidden(run).Count));

        Find(run, 2);
        Close(run);
        Assert.Equal(2, Lying(run).Count);
        Open(run);
        Assert.Equal(debris, Debris(run));
        Find(run, 1);
        run.Until(() => !run.Root.Find("Forage")!.IsActive && !ActionRunner.Instance.IsBlocked && run.Newest<SubtitlePanel>()?.Current is null);

        Assert.Equal(("resting", false, 3), (run.Get<Guise>("Heap").Now, run.Get<Hotspot>("Heap").Enabled, Lying(run).Count));
        // Turns the clock back by three years in the second row. The rest must then still end
        // between 14 and 16 minutes from here, and not after three years.
        run.Clock.UtcNow = Noon;
        run.Advance(0.1);
        run.Clock.UtcNow = Noon.AddMinutes(14);
        run.Advance(0.1);
        Assert.False(run.Get<Hotspot>("Heap").Enabled);
        run.Clock.UtcNow = Noon.AddMinutes(16);
        run.Advance(0.1);
        Assert.Equal("awake", run.Get<Guise>("Heap").Now);
        Open(run);
        Assert.Equal(3, Hidden(run).Count);
        Assert.NotEqual(debris, Debris(run));
    }

    /// <summary>The feast of the last find is short, but not shorter than a child's next tap, or than somebody who closes the window.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_can_leave_before_the_last_find_is_counted(bool closes)
    {
        using var run = Start();
        Open(run);
        // Finds everything with no time in between, so the next check falls before the last find
        // is over.
        foreach (var thing in Hidden(run))
            run.Do(thing.Click);
        Assert.False(run.Get<Button>("LeaveForage").CanBeUsed);
        if (closes)
        {
            // Closes the search at once, without waiting for the feast, and the heap must still
            // come to rest.
            SaveSystem.SayGoodbye(run);
            Assert.False(run.Root.Find("Forage")!.IsActive);
        }

        run.Until(() => !run.Root.Find("Forage")!.IsActive && !ActionRunner.Instance.IsBlocked);
        Assert.Equal("resting", run.Get<Guise>("Heap").Now);
    }

    /// <summary>
    /// Tells the finds apart by their pictures: the middle one of three is taken, and the first and
    /// third have to lie there in the same order, before and after the load.
    /// </summary>
    [Fact]
    public void What_was_found_lies_there_until_it_is_taken_also_after_a_load()
    {
        string[] left;
        using (var run = Start())
        {
            Open(run);
            Find(run, 3);
            run.Until(() => !run.Root.Find("Forage")!.IsActive && !ActionRunner.Instance.IsBlocked);
            left = [.. Lying(run).Select(Look)];
            run.Do(Lying(run)[1].OnRewardPressed);
            run.Advance(4);
            Assert.Equal([left[0], left[2]], Lying(run).Select(Look));
            run.Save(2);
        }

        // A second run on the same folder knows nothing but what was saved in place 2.
        using (var run = Start())
        {
            run.Load(2);
            Assert.Equal([left[0], left[2]], Lying(run).Select(Look));
            run.Do(Lying(run)[0].OnRewardPressed);
            run.Advance(0.1);
            Assert.Equal([left[2]], Lying(run).Select(Look));
            Assert.True(run.Get<Hotspot>("Heap").Enabled); // a new start ends the rest
        }
    }

    /// <summary>
    /// No test step saves here: SayGoodbye does it, into place 0, which the second run loads.
    /// </summary>
    [Fact]
    public void Whoever_closes_the_window_while_he_searches_sees_the_same_heap_when_he_is_back()
    {
        using (var run = Start())
        {
            Open(run);
            SaveSystem.SayGoodbye(run);
            run.Frame(0);
        }

        using var again = Start();
        again.Load(0);
        again.Advance(0.3);
        Assert.Equal(3, Hidden(again).Count);
        // The picture behind the heap has to come back as well, not just what is hidden.
        Assert.Equal((true, false), (again.Root.Find("GardenBehind")!.IsActive, again.Root.Find("HayBehind")!.IsActive));
    }

    /// <summary>
    /// The window still shows the old heap when its record is gone. A tap there may then give
    /// nothing and must not throw.
    /// </summary>
    [Fact]
    public void What_is_seen_of_an_older_game_can_not_be_found_in_another()
    {
        using var run = Start();
        Open(run);
        run.Do(() => ForageUIManager.ForageUIBackupData = []); // as a load does

        Find(run, 1);

        Assert.Empty(Lying(run));
    }

    [Fact]
    public void What_an_older_heap_had_and_this_one_lacks_is_left_out()
    {
        using var run = Start();
        Open(run);
        Close(run);
        run.Do(() =>
        {
            // 1 is the forageUIDataIndex of the heap.
            var record = ForageUIManager.ForageUIBackupData[1];
            // 999 stands for no picture. Among the finds it is skipped, so one of two is left
            // lying; among the hidden things there must still be three to find.
            record.collectedRewardSpriteIndexList = [999, 0];
            record.rewardSpriteIndexList[0] = 999;
        });
        // Closed before and opened again here, because the window is built from the record when it
        // opens.
        Open(run);

        Assert.Equal(3, Hidden(run).Count);
        Close(run);
        Assert.Single(Lying(run));
    }

    /// <summary>
    /// Asks for more than fits: nine pieces of debris and six rewards for four columns. Each list
    /// has to stop at four.
    /// </summary>
    [Fact]
    public void There_are_never_more_things_than_places_and_no_two_in_one()
    {
        var data = new ForageUIData
        {
            totalColumn = 4, debrisCount = 9, goodRewardCount = 5, badRewardCount = 1,
            debrisObjectInfo = [new() { sprite = null! }], rewardObjectInfo = [new() { sprite = null! }, new() { sprite = null! }],
        };
        var record = new ForageUIBackupData();
        record.Generate(data, new Random(1));

        // Sorted, each list must be 0 to 3 exactly, so no column is missing and none is used
        // twice.
        foreach (var columns in new[] { record.topDebrisIndexList, record.rewardIndexList, record.bottomDebrisIndexList })
            Assert.Equal([0, 1, 2, 3], columns.Order());
    }

    private Run Start()
    {
        var run = Story.StartIn(folder, ("QEV_PlayerHome", Heap));
        run.Story.IsGameInProgress = true;
        return run;
    }

    /// <summary>
    /// Calls the heap directly instead of tapping it, then checks that the window is there, so a
    /// test fails here and not later on.
    /// </summary>
    private static void Open(Run run)
    {
        run.Do(() => run.Get<Forage>("Heap").HotspotClicked());
        run.Advance(0.3);
        Assert.True(run.Root.Find("Forage")!.IsActive);
    }

    /// <summary>
    /// Also makes sure that no action still blocks the game, or the next Open might do nothing.
    /// </summary>
    private static void Close(Run run)
    {
        run.Do(run.Get<Button>("LeaveForage").Click);
        run.Advance(0.3);
        Assert.False(run.Root.Find("Forage")!.IsActive || ActionRunner.Instance.IsBlocked);
    }

    /// <summary>
    /// Hidden gives a finished list before the first tap, so it does not matter that found things
    /// drop out of it on the way.
    /// </summary>
    private static void Find(Run run, int count)
    {
        foreach (var thing in Hidden(run).Take(count))
        {
            run.Do(thing.Click);
            run.Do(thing.Click); // twice is once
            run.Advance(0.3);
        }

        run.Advance(0.6);
    }

    /// <summary>
    /// Cells with nothing to find, or nothing left, are not interactive and fall out.
    /// </summary>
    private static List<Button> Hidden(Run run) => run.Root.Find("ForageMiddle")!.FindAll<Button>().FindAll(cell => cell.isInteractive);

    /// <summary>
    /// The pictures of the top and then the bottom row as text, so two layouts can be compared
    /// whole.
    /// </summary>
    private static string[] Debris(Run run) =>
        [.. new[] { "ForageTop", "ForageBottom" }.SelectMany(row => run.Root.Find(row)!.Children).Select(cell => $"{cell.Find("DebrisPicture")!.Get<Image>()!.art}")];

    private static List<ForageReward> Lying(Run run) => run.Root.Find("Heap")!.FindAll<ForageReward>().FindAll(find => find.IsLying);

    private static string Look(ForageReward find) => $"{find.picture.art}";
}
