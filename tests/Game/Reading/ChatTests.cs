/*
 * Plays the chats that a sign opens, page by page: the blanks are filled with words, and ChatNext
 * hands the page in. Open taps the sign and waits for the screen, Answer fills the blanks of a
 * page from the records, with the first word wrong on demand, and Read goes through the whole
 * first chat. PanelIndex of the screen's manager tells which page is up. What a chat has brought
 * is read from Metrics, the guise of the sign and the energy.
 */
namespace Lumenwise.Tests.Game;

public sealed class ChatTests
{
    /// <summary>
    /// Not JSON yet: Start puts the number of the chat in the place of CHAT.
    /// </summary>
    private const string Friend = """{ "template": "chat-sign", "id": 90, "at": [6, 3], "ChatSign": { "chat": CHAT } }""";

    public static TheoryData<int> Chats => [.. Enumerable.Range(0, 8)];

    [Theory]
    [MemberData(nameof(Chats))]
    public void Each_chat_can_be_read_heard_and_filled(int chat)
    {
        using var run = Start(chat);
        Open(run);
        foreach (var page in Record(run, chat).panelInfo)
        {
            var text = run.Get<Label>("ChatText");
            Check(run, text);
            Answer(run, page, isRight: false);
            Check(run, text);
            // A page of chatPanel1 is not judged: the wrong word from above is left standing, and
            // ChatNext still turns the page. Such pages are missing from the metrics checked
            // further down, too.
            if (page.panel != ChatPanels.chatPanel1)
            {
                run.TapOn("ChatNext");
                run.Advance(0.5);
                Assert.Equal((true, page.incorrectDisplayText), (run.Root.Find("ChatAgain")!.Shown, run.Get<Label>("ChatAgain").text));
                Assert.NotNull(run.Content.FindLine(page.incorrectDisplayText));
                run.Advance(3);
                Assert.False(run.Root.Find("ChatAgain")!.Shown);
                Answer(run, page, isRight: true);
                Check(run, text);
            }

            Assert.NotNull(run.Content.FindLine(run.Get<TextToSpeechButton>("ChatEar").text));
            run.TapOn("ChatNext");
            run.Advance(2);
        }

        Assert.False(Screen(run).IsActive || ActionRunner.Instance.IsBlocked);
        // 65 is also what a chat without mistakes ends with, so the wrong word on each page has
        // cost no energy.
        Assert.Equal(("1", 65), (run.Get<Guise>("ChatSign").Now, run.Story.Energy));
        run.Do(() =>
        {
            var attempt = Assert.Single(Metrics.MetricInfo);
            Assert.Equal(("ComplexChat", $"ComplexChat{chat + 1}"), (attempt.activityName, attempt.activityID));
            var pages = Record(run, chat).panelInfo.Where(page => page.panel != ChatPanels.chatPanel1);
            // A judged page had one wrong and one right try: two tries, accuracy 1/2. Its name is
            // made of the page's spells, each followed by a space, the last one too.
            Assert.Equal(pages.Select(page => (string.Concat(page.spell.Select(spell => $"{spell} ")), 2, 0.5f)), attempt.testObjProps.Select(test => (test.testName, test.numberOfRepeats, test.rateOfAccuracy)));
            Assert.All(attempt.testObjProps, test => Assert.InRange(test.speedOfResponse, 1, 20)); // seconds
        });
    }

    [Fact]
    public void Another_word_takes_the_place_of_the_first()
    {
        using var run = Start(0);
        Open(run);
        Choose(run, "do");
        // Tapping the filled blank again brings back its words, so the new one goes there and the
        // second blank stays empty.
        run.TapOn(run.Root.Find("ChatBlanks")!.Children[0]);
        run.Advance(0.1);
        Choose(run, "is");

        Assert.Equal("""Lance <link="is"><u>is</u></link> on the bed. “Was <link="it">__</link> the drum?” said Lance. """, run.Get<TextToSpeechButton>("ChatEar").text);
    }

    [Fact]
    public void Whoever_compares_how_the_words_sound_has_not_read_them()
    {
        using var run = Start(0);
        Open(run);
        foreach (var page in Record(run, 0).panelInfo)
        {
            // The wrong word is replaced before ChatNext is tapped, so no wrong try is handed in;
            // the chart has to tell it from the choosing alone.
            Answer(run, page, isRight: false);
            Answer(run, page, isRight: true);
            run.TapOn("ChatNext");
            run.Advance(2);
        }

        run.Do(() => Assert.EndsWith(" hhh", Metrics.ChartSums.Single().latest));
    }

    [Fact]
    public void Whoever_tries_very_often_has_tried_fifteen_times()
    {
        using var run = Start(0);
        Open(run);
        var page = Record(run, 0).panelInfo[0];
        Answer(run, page, isRight: false);
        // Fifteen wrong tries and the right one make 16, but the record stops at 15.
        for (var time = 0; time < 15; time++)
        {
            run.TapOn("ChatNext");
            run.Advance(0.5);
        }

        Answer(run, page, isRight: true);
        run.TapOn("ChatNext");
        run.Advance(2);

        run.Do(() => Assert.Equal(15, Metrics.MetricInfo.Single().testObjProps[0].numberOfRepeats));
    }

    [Fact]
    public void Nobody_says_almost_to_a_word_that_was_put_right()
    {
        using var run = Start(0);
        Open(run);
        Answer(run, Record(run, 0).panelInfo[0], isRight: false);
        run.TapOn("ChatNext");
        run.Advance(0.5);
        Assert.True(run.Root.Find("ChatAgain")!.Shown);
        // Choosing takes 0.3 s, so the hint is looked at 0.8 s after ChatNext; it must go because
        // of the new word, not because its time is over.
        Choose(run, "is");
        Assert.False(run.Root.Find("ChatAgain")!.Shown);
    }

    [Fact]
    public void A_page_ends_what_was_read_aloud_of_the_one_before()
    {
        using var run = Start(0);
        Open(run);
        Answer(run, Record(run, 0).panelInfo[0], isRight: true);
        run.TapOn("ChatEar");
        run.TapOn("ChatNext");
        run.Do(() => Assert.True(TextToSpeechManager.Instance.IsReading));
        run.Await(() => run.Get<ComplexChatSystemManager>("Chat").PanelIndex == 1);
        run.Do(() => Assert.False(TextToSpeechManager.Instance.IsReading));
    }

    /// <summary>Nobody has tried yet what he couldn't even see.</summary>
    [Fact]
    public void A_double_click_is_no_answer_to_the_next_page()
    {
        using var run = Start(0);
        Open(run);
        Answer(run, Record(run, 0).panelInfo[0], isRight: true);
        run.TapOn("ChatNext");
        run.Await(() => run.Get<ComplexChatSystemManager>("Chat").PanelIndex == 1);
        run.TapOn("ChatNext");
        run.Advance(0.2);
        Assert.False(run.Root.Find("ChatAgain")!.Shown);
    }

    [Fact]
    public void A_page_that_was_right_is_only_read_again()
    {
        using var run = Start(0);
        Open(run);
        Assert.False(run.Root.Find("ChatBack")!.Shown);
        Answer(run, Record(run, 0).panelInfo[0], isRight: true);
        run.TapOn("ChatNext");
        run.Advance(2);
        run.TapOn("ChatBack");
        run.Advance(0.5);

        // Without options the page can't be answered anew, and ChatNext goes on without judging
        // it. It keeps its one try and the next page has none yet, hence 1 and 0 below.
        Assert.Empty(Screen(run).FindAll<SpellCasterAnswerOption>());
        run.TapOn("ChatNext");
        run.Advance(0.2);
        Assert.Equal(1, run.Get<ComplexChatSystemManager>("Chat").PanelIndex);
        run.Do(() => Assert.Equal([1, 0], Metrics.MetricInfo.Single().testObjProps.Select(test => test.numberOfRepeats).Take(2)));
    }

    [Fact]
    public void Whoever_looks_back_has_still_been_wrong()
    {
        using var run = Start(0);
        Open(run);
        Answer(run, Record(run, 0).panelInfo[0], isRight: true);
        run.TapOn("ChatNext");
        run.Advance(2);
        Answer(run, Record(run, 0).panelInfo[1], isRight: false);
        run.TapOn("ChatNext");
        run.Advance(0.5);
        run.TapOn("ChatBack");
        // This minute passes on page 0, while page 1 already has a wrong try. Coming back must
        // keep that try, which makes 2, but the waiting must not count as time to answer.
        run.Advance(60);
        run.TapOn("ChatNext");
        run.Advance(0.5);
        Answer(run, Record(run, 0).panelInfo[1], isRight: true);
        run.TapOn("ChatNext");
        run.Advance(0.5);

        run.Do(() =>
        {
            var tests = Metrics.MetricInfo.Single().testObjProps;
            Assert.Equal([1, 2], tests.Select(test => test.numberOfRepeats));
            Assert.InRange(tests[1].speedOfResponse, 1, 10); // not the minute before
        });
    }

    [Fact]
    public void A_chat_that_is_left_begins_with_its_first_page()
    {
        using var run = Start(1);
        for (var visit = 0; visit < 3; visit++)
        {
            Open(run);
            Assert.Equal(0, run.Get<ComplexChatSystemManager>("Chat").PanelIndex);
            Answer(run, Record(run, 1).panelInfo[0], isRight: visit > 0);
            run.TapOn("ChatNext");
            // The chat is left at different moments: at once after a wrong page, then 1 s and 2 s
            // after a right one. The next visit must begin with page 0 each time, with nothing
            // booked.
            run.Advance(visit);
            run.TapOn("LeaveChat");
            run.Advance(0.2);
            Assert.False(Screen(run).IsActive || ActionRunner.Instance.IsBlocked);
            run.Do(() => Assert.Empty(Metrics.MetricInfo));
        }
    }

    /// <summary>Small children tap wherever they can, also on the way out.</summary>
    [Fact]
    public void A_chat_is_read_as_soon_as_its_last_word_is_right()
    {
        using var run = Start(0);
        Read(run);
        var wayOut = run.At(run.Root.Find("LeaveChat")!);
        run.Tap(wayOut.X, wayOut.Y);
        run.Await(() => !Screen(run).IsActive);
        run.Advance(1);
        Assert.Equal(("1", 65), (run.Get<Guise>("ChatSign").Now, run.Story.Energy));
    }

    [Fact]
    public void Whoever_closes_the_game_while_a_friend_is_glad_of_the_last_word_has_read_the_chat()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (var run = Start(0, folder: folder))
        {
            Read(run);
            SaveSystem.SayGoodbye(run);
            run.Frame(0);
        }

        // The folder is the same as above, and the first run is disposed by now, so the guise and
        // the 5 energy can come from the save alone.
        using (var run = Start(0, folder: folder))
        {
            run.Load(0);
            run.Advance(1);
            Assert.Equal(("1", 65, false), (run.Get<Guise>("ChatSign").Now, run.Story.Energy, ActionRunner.Instance.IsBlocked));
        }

        Directory.Delete(folder, recursive: true);
    }

    /// <summary>After a wrong word all stand still, and time with them, but nobody takes that along.</summary>
    [Fact]
    public void In_a_tunnel_all_walk_while_the_words_are_right()
    {
        using var run = Start(6, """, { "name": "Tunnel", "TunnelManager": { "charAnimation": [ { "animator": "Fellow" } ] } }, { "template": "lance", "name": "Fellow" }""");
        Open(run);
        Assert.Equal((false, false), (run.Root.Find("Chat/Shade")!.Get<Shade>()!.Enabled, run.Root.Find("ChatFriend")!.Shown)); // he is there himself
        Answer(run, Record(run, 6).panelInfo[0], isRight: false);
        run.TapOn("ChatNext");
        run.Advance(1);
        // The first second lets all come to rest; if the game time is the same after another
        // second, it stands still.
        var now = run.Clock.GameTime;
        run.Advance(1);
        Assert.Equal((now, "idle"), (run.Clock.GameTime, run.Get<Animator>("Fellow").State));

        Answer(run, Record(run, 6).panelInfo[0], isRight: true);
        run.TapOn("ChatNext");
        run.Advance(1);
        Assert.True(run.Clock.GameTime > now);
        Assert.Equal("walk", run.Get<Animator>("Fellow").State);

        run.Advance(1);
        run.TapOn("ChatNext"); // nothing chosen
        run.Advance(0.2);
        Assert.Equal("idle", run.Get<Animator>("Fellow").State);
        run.TapOn("ChatBack");
        run.Advance(1);
        // The game time stands still here, so pictures that grow with it would not have reached
        // their full size after this second.
        Assert.All(Screen(run).FindAll<PagePicture>(), picture => Assert.Equal(Vector3.One, picture.Object.Scale)); // seen though all stand still
        run.TapOn("LeaveChat");
        now = run.Clock.GameTime;
        run.Advance(1);
        Assert.True(run.Clock.GameTime > now);
    }

    /// <summary>
    /// `more` is put right behind the object of the sign, so it must begin with a comma.
    /// </summary>
    private static Run Start(int chat, string more = "", string folder = "") => Story.StartIn(folder, ("QEV_PlayerHome", Friend.Replace("CHAT", $"{chat}") + more));

    /// <summary>The first chat, up to its last word. The friend is still glad of that.</summary>
    private static void Read(Run run)
    {
        Open(run);
        foreach (var page in Record(run, 0).panelInfo)
        {
            // Two seconds let the page before come to its end. After the last page just 0.3 s
            // pass, so that the caller finds the friend still glad.
            run.Advance(2);
            Answer(run, page, isRight: true);
            run.TapOn("ChatNext");
        }

        run.Advance(0.3);
    }

    private static GameObject Screen(Run run) => run.Root.Find("Chat")!;

    private static ChatSystemInfo Record(Run run, int chat) => run.Content.Find<ComplexChats>("complex-chats")!.chatSystemInfo[chat];

    private static void Open(Run run)
    {
        run.TapOn("ChatSign");
        run.Await(() => Screen(run).IsActive);
        run.Advance(0.3);
    }

    private static void Choose(Run run, string word)
    {
        run.TapOn(Screen(run).FindAll<SpellCasterAnswerOption>().First(option => option.Answertext == word).Object);
        run.Advance(0.3);
    }

    /// <summary>Fills all blanks, from the records alone; a wrong page has its first word wrong.</summary>
    private static void Answer(Run run, PanelInfo page, bool isRight)
    {
        for (var i = 0; i < page.optionList.Count; i++)
        {
            // The words on offer belong to the blank that was tapped, so it has to be tapped
            // first. With isRight false and three blanks, the first gets another word of its
            // options, the other two their right ones.
            run.TapOn(run.Root.Find("ChatBlanks")!.Children[i]);
            run.Advance(0.1);
            var choice = page.optionList[i];
            Choose(run, isRight || i > 0 ? choice.name : choice.options.First(option => option.text != choice.name).text);
        }
    }

    private static void Check(Run run, Label text)
    {
        // The text of a page may take a height of 270. It is measured before and after the
        // filling, as words of another width take the place of the blanks.
        Assert.False(text.Layout.HasCutWord || text.Layout.Size.Y > 270, $"{text.text}: {text.Layout.Size}");
        foreach (var card in run.Root.Find("ChatBlanks")!.Children)
            Assert.True(card.Frame!.Size.X < 260, text.text); // a blank stays on one line
    }
}
