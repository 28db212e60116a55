/*
 * Drives the card screens of a started run as a child would, and checks what is shown against the
 * records. A card is opened by writing its number into the story and then playing an action list,
 * `openCard` or `openHallCard`. From there on run.Advance moves the time and a Reader taps buttons
 * by name; TryTap gives the name that it tapped, or an empty text if there was nothing to tap.
 * Some tests put short pages of their own into the records, and do so before those pages are
 * shown.
 */
namespace Lumenwise.Tests.Game;

public sealed class CardTests
{
    public static TheoryData<SimpleCardType> Kinds => [.. Enum.GetValues<SimpleCardType>()];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Every_card_can_be_turned_to_its_end(SimpleCardType kind)
    {
        using var run = Start();
        var child = new Reader(run, "StoryCards");
        foreach (var (i, card) in Cards(run).Of(kind)!.Index())
        {
            Open(run, kind, i);
            List<string> read = [];
            // A round is half a second, so a card has 25 seconds (50 rounds) to be read to its
            // end; after that the test fails and names the texts read so far.
            for (var patience = 0; child.IsReading; patience++)
            {
                Assert.True(patience < 50, $"{card.cardName}: {string.Join(" / ", read)}");
                run.Advance(0.5);
                // Single also throws if two panels are active at once, so the old page must be
                // gone when the new one is there.
                var shown = run.Root.Find("StoryCards")!.FindAll<SimpleCardPanel>().Single(panel => panel.Object.IsActive);
                var text = shown.displayText.text!.Replace("<br>", " ");
                // A page may stay for several rounds, and is noted when its text changes. Two
                // neighbouring pages with the same text would count as one and fail the comparison
                // below.
                if (read.LastOrDefault() != text)
                {
                    read.Add(text);
                    Assert.All(shown.imagePanel.FindAll<Image>(), picture => Assert.Equal((true, 255), (picture.art is not null, picture.colour.A)));
                }

                child.TryTap("TakeMap", "CardDone", "CardNext");
            }

            Assert.Equal(card.cardInformation.Select(page => page.displayText), read);
            Assert.False(run.Story.IsCardOpen);
        }
    }

    [Fact]
    public void Every_card_of_the_hall_can_be_read_and_leaves_its_place()
    {
        using var run = Start("""{ "template": "card-hall", "name": "First", "id": 91, "SimpleCard": { "cardId": 0 } }, { "template": "card-hall", "name": "Last", "id": 92, "SimpleCard": { "cardId": 7 } }""");
        var child = new Reader(run, "HallCard");
        // The two things carry the cards 0 and 7. `First` goes with the first card and stays off
        // through the others; `Last` must still be on at the start of each round, which holds only
        // if card 7 is the last of the records.
        for (var i = 0; i < Cards(run).hallCardData.Count; i++)
        {
            Assert.True(run.Get<Hotspot>("Last").Enabled);
            run.Story.StoryCardId = i;
            run.Do(() => run.Content.Template("openHallCard")!.Get<ActionList>()!.Play());
            foreach (var page in Cards(run).hallCardData[i].cardInputs)
            {
                run.Advance(0.4); // it turns over
                Assert.Equal(page.cardText, run.Get<Label>("HallText").text!.Replace("<br>", " "));
                Assert.NotEmpty(run.Root.Find("HallPictures")!.Children);
                // Looks at both sides of the timer: 0.4 + (timer - 0.6) is 0.2 s before it, and
                // 0.6 s more are 0.4 s after it. With a timer of 3 that is 2.8 and 3.4 s. A timer
                // below 0.6 would make this step negative.
                run.Advance(page.nextButtonTimer - 0.6);
                Assert.Equal("", child.TryTap("HallNext"));
                run.Advance(0.6);
                Assert.Equal("HallNext", child.TryTap("HallNext"));
            }

            Assert.False(child.IsReading);
            Assert.Equal((false, false), (run.Get<Hotspot>("First").Enabled, run.Get<Picture>("First").Enabled));
        }

        Assert.False(run.Get<Hotspot>("Last").Enabled);
    }

    [Fact]
    public void A_card_of_the_hall_goes_on_where_the_same_child_has_left_it()
    {
        using var run = Start();
        run.Do(() => Profiles.Instance.Create("A child"));
        var (child, pages) = (new Reader(run, "HallCard"), Cards(run).hallCardData[0].cardInputs);
        Assert.Equal(pages[0].cardText, Open());
        run.Advance(pages[0].nextButtonTimer);
        Assert.Equal("HallNext", child.TryTap("HallNext"));
        Assert.Equal(pages[1].cardText, Open());

        // The place is kept for each profile: the first child would go on with page 1, the new one
        // begins with page 0.
        run.Do(() => Profiles.Instance.Switch(Profiles.Instance.Create("Another child")));
        Assert.Equal(pages[0].cardText, Open());

        string Open()
        {
            run.Advance(0.5);
            child.TryTap("LeaveHallCard");
            run.Advance(0.5);
            run.Do(() => run.Content.Template("openHallCard")!.Get<ActionList>()!.Play());
            run.Advance(0.5);
            return run.Get<Label>("HallText").text!.Replace("<br>", " ");
        }
    }

    [Fact]
    public void The_way_on_comes_in_its_time_and_the_last_page_ends_the_card()
    {
        using var run = Start();
        var child = new Reader(run, "StoryCards");
        // `pages` is the very list that the record now holds, so the change to its last page
        // further down reaches the open card.
        var pages = Cards(run).fungiFactCardData[0].cardInformation = [new() { displayText = "1", isNextButtonTimerPresent = true, nextButtonTimer = 4 }, new() { displayText = "2", isAudioPresent = true, nextButtonTimer = 2 }, new() { displayText = "3" }];

        Open(run, SimpleCardType.FungiFactCard, 0);
        Assert.Equal("", Later(3.8));
        Assert.Equal("CardNext", Later(0.5)); // 4 s after it was opened
        Assert.Equal("", Later(1.8));
        Assert.Equal("CardNext", Later(0.5)); // held back by its sound
        run.Advance(0.5);
        Assert.Equal("CardBack", child.TryTap("CardBack"));
        run.Advance(0.5);
        Assert.Equal("CardBack", child.TryTap("CardBack"));
        // Two steps back lead from page 3 to page 1, whose 4 s begin anew: nothing after 3.8 s,
        // the arrow after 4.3 s.
        Assert.Equal("", Later(3.8));
        Assert.Equal("CardNext", Later(0.5));

        // A last page that takes its time ends the card after it.
        (pages[2].isNextButtonTimerPresent, pages[2].nextButtonTimer) = (true, 3);
        // Page 2 passes its 2 s again (2.2 + 0.2). Page 3 then holds back the tick until its 3 s
        // are over: 2.7 s give nothing, 3.2 s give `CardDone`.
        run.Advance(2.2);
        Assert.Equal("CardNext", Later(0.2));
        Assert.Equal("", Later(2.7));
        Assert.Equal("CardDone", Later(0.5));
        Assert.False(child.IsReading);

        string Later(double seconds)
        {
            run.Advance(seconds);
            return child.TryTap("CardNext", "CardDone");
        }
    }

    [Fact]
    public void A_map_is_heard_until_it_is_taken()
    {
        using var run = Start();
        var child = new Reader(run, "StoryCards");
        Open(run, SimpleCardType.ChapterCard, 0);
        // Turns pages until the map can be taken. Nothing else ends this loop, so the first
        // chapter card must have a map.
        for (; !run.Root.Find("TakeMap")!.IsActive; run.Advance(0.5))
            child.TryTap("CardDone", "CardNext");
        run.Advance(30);
        var source = run.Root.Find("StoryCards")!.FindAll<SimpleCardPanel>().Single().Object.Get<Source>()!;
        Assert.True(source.IsPlaying);

        Assert.Equal("TakeMap", child.TryTap("TakeMap"));
        run.Advance(0.5);
        Assert.False(source.IsPlaying);
    }

    /// <summary>The tick comes where the arrow was.</summary>
    [Fact]
    public void A_double_click_turns_one_page_only()
    {
        using var run = Start();
        var child = new Reader(run, "StoryCards");
        Cards(run).fungiFactCardData[0].cardInformation = [new() { displayText = "1" }, new() { displayText = "2" }];
        Open(run, SimpleCardType.FungiFactCard, 0);
        run.Advance(1);

        // No time passes between the taps, yet both find their button, as the first already brings
        // the last page with its tick. The second must still not end the card.
        Assert.Equal(("CardNext", "CardDone"), (child.TryTap("CardNext"), child.TryTap("CardDone")));
        run.Advance(0.4);
        Assert.Equal((true, "2"), (child.IsReading, run.Root.Find("StoryCards")!.FindAll<SimpleCardPanel>().Single(panel => panel.Object.IsActive).displayText.text));
    }

    [Fact]
    public void Only_the_thing_whose_card_is_told_of_is_turned_off()
    {
        using var run = Start("""
            { "template": "card", "name": "Story1", "id": 91, "SimpleCardHotspot": { "cardType": "StoryCard", "cardIndex": 1 } }, { "template": "card", "name": "Story2", "id": 92, "SimpleCardHotspot": { "cardType": "StoryCard", "cardIndex": 2 } },
            { "template": "card", "name": "Text1", "id": 93, "SimpleCardHotspot": { "cardType": "TextCard", "cardIndex": 1 } }
            """);
        run.Do(() => SimpleCardManager.OnCardStateChanged?.Invoke(SimpleCardType.StoryCard, 1));
        Assert.Equal([false, true, true], new[] { "Story1", "Story2", "Text1" }.Select(name => run.Get<Hotspot>(name).Enabled));
    }

    [Fact]
    public void What_hangs_on_a_wall_shows_its_kind()
    {
        using var run = Start("""
            { "template": "card-pinned", "name": "Text", "SimpleCardHotspot": { "cardType": "TextCard" } }, { "template": "card-pinned", "name": "Prologue", "SimpleCardHotspot": { "cardType": "PrologueCard" } }
            """);

        Assert.Equal(["magic/world-signs#card-text-pinned", "magic/world-signs#card-prologue-pinned"], new[] { "Text", "Prologue" }.Select(name => $"{run.Root.Find($"{name}/card-new")!.Get<Picture>()!.art}"));
    }

    /// <summary>However often and fast a child taps it: a picture ends where it stood.</summary>
    [Fact]
    public void A_picture_that_is_touched_plays_about_and_comes_back()
    {
        using var run = Start();
        Open(run, SimpleCardType.StoryCard, 0);
        run.Advance(1.5);
        var picture = run.Get<PagePicture>("CardPicture").Object;
        var (place, turn) = (picture.Position, picture.Turn);
        // The pauses are short, so that taps come while the picture still moves. If a tap took the
        // place of that moment for the picture's home, it would end elsewhere.
        foreach (var pause in new[] { 0.1, 0.2, 0.3, 0.05, 0.4, 0.1, 0.1 })
        {
            run.TapOn(picture);
            run.Advance(pause);
        }

        Assert.NotEqual((place, turn, Vector3.One), (picture.Position, picture.Turn, picture.Scale));
        run.Advance(2);
        Assert.Equal((place, turn, Vector3.One), (picture.Position, picture.Turn, picture.Scale));
    }

    private static Run Start(string things = "")
    {
        var run = Story.Start(("QEV_PlayerHome", things));
        run.Story.IsGameInProgress = true;
        return run;
    }

    private static StoryCards Cards(Run run) => run.Content.Find<StoryCards>("story-cards")!;

    /// <summary>
    /// The action list is given no card, so the kind and index have to stand in the story before it
    /// is played.
    /// </summary>
    private static void Open(Run run, SimpleCardType kind, int index)
    {
        (run.Story.IsCardOpen, run.Story.CardKind, run.Story.CardIndex) = (true, (int)kind, index);
        run.Do(() => run.Content.Template("openCard")!.Get<ActionList>()!.Play());
    }
}
