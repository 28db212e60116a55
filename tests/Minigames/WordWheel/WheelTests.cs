/*
 * Plays the word wheel as a child would and checks what comes of it on the board, in the stored
 * preferences and on other screens. Most tests build a WheelGame from level texts and starting
 * preferences, call Begin to stand in a level, send touches, let time pass, and read the result
 * from the scene tree or the preferences. Order matters: a panel or an animation needs its Wait or
 * Until before the next touch counts, and stored values must be given before the level begins. Two
 * tests need no wheel: one runs a small scene of its own, the other calls the curve code directly.
 */
using Lumenwise.Minigames.WordWheel.Board;
using Lumenwise.Minigames.WordWheel.Letters;
using Lumenwise.Minigames.WordWheel.Progress;
using Lumenwise.Minigames.WordWheel.Splash;
using GlobalVariables = Lumenwise.Minigames.WordWheel.Progress.GlobalVariables;

namespace Lumenwise.Tests.Minigames;

public sealed class WheelTests
{
    /// <summary>
    /// Level texts can be joined with +, and each one added becomes the next level of the same
    /// dish, counted from 0.
    /// </summary>
    private static readonly string cat = WheelGame.Level("a,c,t", "cat");
    /// <summary>
    /// Five words of equal length, so that they fill two columns unevenly, three and two. "top",
    /// "pot" and "to" can be spelled from the same letters but are not asked for, which makes them
    /// bonus words.
    /// </summary>
    private static readonly string stop = WheelGame.Level("o,p,s,t", "stop,spot,pots,post,tops");

    [Fact]
    public void A_word_is_spelled_forth_and_back()
    {
        // Nothing is lifted by Draw: the finger stays down until Lift, so the half-drawn word can
        // be looked at.
        using var game = new WheelGame(levels: WheelGame.Level("a,c,t", "cat,act")).Begin();

        game.Draw("cat");
        Assert.Equal("cat", game.Spelled);
        game.Lift();
        // The spelled letters are read only after a second, when the answer to the word has left
        // the screen.
        game.Wait(1);
        Assert.Equal("", game.Spelled);

        game.Draw("cata"); // back to the a
        // Going back to the letter before the last one drops the last: c, ca, cat, and then the a
        // again leaves "ca", not "cata".
        Assert.Equal("ca", game.Spelled);
        Assert.Equal(["c", "a"], game.Finger.listOfSelectedLetters.Select(letter => letter.letter));
        game.Lift();
        Assert.Empty(game.Run.Get<Line>("Line").points);
    }

    [Fact]
    public void A_hand_that_rests_on_a_letter_gives_way_to_the_finger()
    {
        using var game = new WheelGame(levels: cat).Begin();
        var letter = game.Board.wheel[0];
        // Pointer 1 is the resting hand. Events carry points of the view, so the middle of the
        // letter has to go through its canvas first.
        game.Run.Take(new PressEvent(1, letter.Object.Canvas!.ToView(letter.Middle)));
        game.Wait(1.2);

        game.Spell("cat");

        Assert.Equal("CorrectWord", game.Preview);
    }

    /// <summary>He thinks with the finger on the first letter.</summary>
    [Fact]
    public void A_hand_that_comes_down_beside_the_letters_does_not_take_the_word_away()
    {
        using var game = new WheelGame(levels: cat).Begin();
        game.Draw("c");
        game.Wait(1.2);
        // The second touch lands 120 away from the finger, while pointer 0 is still down on the c.
        // It must neither end the word nor take it over.
        game.Run.Take(new PressEvent(1, game.Run.Input.Pointer + new Vector2(0, 120)));
        game.Wait(0.2);
        foreach (var letter in "at")
        {
            var offered = game.Board.wheel.Find(offered => offered.letter == $"{letter}")!;
            // The word is carried on by bare moves of pointer 0 without a new press, so "cat"
            // comes out only if the c from before the pause is still held.
            game.Run.Take(new MoveEvent(0, offered.Object.Canvas!.ToView(offered.Middle)));
            game.Wait(0.1);
        }

        game.Lift();

        Assert.Equal("CorrectWord", game.Preview);
    }

    /// <summary>In this order: what one word has brought changes what the next one does.</summary>
    [Fact]
    public void Each_word_is_answered()
    {
        // The course runs in one game because the answers build on each other. A level word or a
        // bonus word adds one to the streak, a repeated word leaves it as it is, and a wrong one
        // sets it to 0: 1, 1, 2, 2, 3, 0, 1, 0, 1.
        using var game = new WheelGame(levels: stop).Begin();
        (string Word, string Answer, int Streak)[] course =
        [
            ("stop", "CorrectWord", 1), ("stop", "AlreadyFoundWord", 1), ("top", "AdditionalWord", 2), ("top", "AlreadyFoundWord", 2), ("spot", "CorrectWord", 3),
            ("s", "WrongWord", 0), ("pots", "CorrectWord", 1), ("tsop", "WrongWord", 0), ("to", "AdditionalWord", 1),
        ];

        foreach (var (word, answer, streak) in course)
        {
            game.Spell(word);
            Assert.Equal((word, answer, streak), (word, game.Preview, game.Finger.consecutiveWordsFound));
            // Praise is due at the third word in a row. In this course only "spot" brings the
            // streak to 3.
            Assert.Equal(word == "spot", game.Run.Get<Animator>("Praise").State == "GameTextAnimation");
            game.Wait(2);
            // Two seconds on, the star has arrived at the row of the word just found. Other
            // answers send it nowhere, so they are not looked at.
            if (answer == "CorrectWord")
                Assert.Equal(game.Board.rows.Find(row => row.word == word)!.Object.WorldPosition, game.Board.wordStars.Object.WorldPosition);
        }

        // "top" and "to" count. The second "top" was answered as already found and adds nothing.
        Assert.Equal(2, game.Ask(() => GlobalVariables.bonusWordsCollected));
    }

    [Fact]
    public void Words_stand_in_the_order_of_the_level()
    {
        // The second level marks "ab" as solved from the start and brings the letter d through
        // "later" instead of its list of letters.
        using var game = new WheelGame(levels: stop + WheelGame.Level("a,b,c", "abc,abcd", solved: "ab", later: "d")).Begin();
        // The blank after "tops" is a third child of the second holder that has no TargetWord: its
        // null is joined as an empty text.
        Assert.Equal(["stop spot pots", "post tops "], Columns(game));

        game.Begin(level: 1);
        // "abcd" stands before "abc" although the level names it after, and the solved "ab" comes
        // last.
        Assert.Equal(["abcd abc", "ab"], Columns(game));
        Assert.Equal([false, false, true], game.Board.rows.Select(row => row.wordSolved));
        Assert.Equal([false, false, true], game.Board.rows.Select(row => row.Cells[0].State == "Solved"));
        // The d is on the wheel beside a, b and c. The letters are sorted first, so their places
        // on the wheel don't matter here.
        Assert.Equal("abcd", string.Concat(game.Board.offeredLetters.Order()));

        static string[] Columns(WheelGame game) => [.. new[] { "TargetWordsHolder1", "TargetWordsHolder2" }.Select(name => string.Join(' ', game.Run.Root.Find(name)!.Children.Select(row => row.Get<TargetWord>()?.word)))];
    }

    /// <summary>Also for the longest words of all.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(1024, 768)]
    [InlineData(1100, 1000)]
    public void In_a_wide_window_the_board_has_room_beside_the_wheel(int width, int height)
    {
        using var game = new WheelGame().Begin(pack: 4, world: 2, level: 5);
        // The window changes only after the level has begun, so this also checks that a board
        // already standing is laid out anew.
        game.Run.Do(() => game.Run.Screen.Window = new Point(width, height));
        game.Wait(0.2);

        // Measured in the world, where Y grows upwards. The board has to end at least 0.7 before
        // the middle of the leftmost letter, and to fit between the top of the spelled letters and
        // the bottom of the level's name.
        var (cells, wheel) = (Edges(game.Board.board), game.Board.wheel.Min(letter => letter.Middle.X));
        Assert.InRange(cells.Min.X, -game.Run.Screen.Size.X / 200, 0);
        Assert.InRange(cells.Max.X, cells.Min.X, wheel - 0.7f);
        Assert.InRange(cells.Min.Y, Edges(game.Board.selectedLettersHolder).Max.Y, cells.Max.Y);
        Assert.InRange(cells.Max.Y, cells.Min.Y, Edges(game.Run.Root.Find("LevelNameAndNumber")!).Min.Y);

        var row = game.Board.rows[0];
        // Spelling in the new layout shows that touches still meet the letters where they are now
        // drawn.
        game.Spell(row.word);
        Assert.True(row.wordSolved);

        static Box Edges(GameObject thing) => thing.Frame!.Box.In(thing.WorldPlace);
    }

    /// <summary>
    /// The two cases stand on either side of the price of 25: with 24 coins the shop opens and
    /// nothing is taken, with 25 none are left and one cell is hinted.
    /// </summary>
    [Theory]
    [InlineData(24, true, 24, 0)]
    [InlineData(25, false, 0, 1)]
    public void A_hint_costs_what_it_costs(int coins, bool leadsToShop, int left, int shown)
    {
        using var game = new WheelGame(new() { ["Coins"] = coins }, cat).Begin();

        game.Tap("HintButton");
        game.Wait(0.5);

        // Looking at the first row is enough, as the level has a single word.
        Assert.Equal((leadsToShop, left, shown), (game.Run.Root.Find("Shop")!.IsActive, game.Run.Preferences.GetInt("Coins"), game.Board.rows[0].Cells.Count(cell => cell.State == "Hinted")));
    }

    /// <summary>The power can fail between two files: each of them has the full jar, or what it pays.</summary>
    [Fact]
    public void No_jar_pays_twice()
    {
        // A folder of its own, so that the written files can be read as they lie on the disk.
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (var game = new WheelGame(new() { ["BonusWordsRequired"] = 4, ["BonusWordsCollected"] = 4, ["BonusCoinsAmount"] = 5, ["Coins"] = 100 }, stop, dataFolder: folder).Begin())
        {
            game.Wait(1.2);
            game.Run.Do(game.Board.ClaimBonus);
            // Writing goes on beside the game. Without this the files could be read before the
            // payment has reached them.
            game.Run.Disk.Finish();
            // Both sides are yes or no, and they must agree within each file: either 105 coins and
            // an empty jar, or neither. A file with the coins and a jar still full would pay again
            // after a restart.
            Assert.All(Directory.GetFiles(folder, "preferences.*"), static file =>
                Assert.Equal(File.ReadAllText(file).Contains("\"Coins\": 105"), File.ReadAllText(file).Contains("\"BonusWordsCollected\": 0")));
        }

        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_full_jar_pays_and_asks_for_more()
    {
        // The jar lacks one word, and "top" fills it. No coins are given here, and the game then
        // starts with 100.
        using var game = new WheelGame(new() { ["BonusWordsRequired"] = 4, ["BonusWordsCollected"] = 3, ["BonusCoinsAmount"] = 5 }, stop).Begin();

        game.Spell("top");
        // The jar opens between 1.4 and 1.7 seconds after the word, not at once.
        game.Wait(1.4);
        Assert.NotEqual("ExtraWordsJarOpenAnimation", game.Run.Get<Animator>("Jar").State);
        game.Wait(0.3);
        Assert.Equal("ExtraWordsJarOpenAnimation", game.Run.Get<Animator>("Jar").State);

        game.Tap("JarButton");
        game.Wait(0.5);
        game.Tap("BtnClaim");
        game.Tap("BtnClaim"); // it is gone: nothing is paid twice
        // 100 coins and the 5 of the jar make 105. The next jar asks for 6 words instead of 4 and
        // promises 10 coins instead of 5.
        Assert.Equal((105, 6, 0, 10), (Stored("Coins"), Stored("BonusWordsRequired"), Stored("BonusWordsCollected"), Stored("BonusCoinsAmount")));

        // What was paid is not taken back on the way out.
        game.Tap("JarClose");
        game.Wait(0.5);
        game.Spell("pot");
        game.Run.Do(game.Board.HomeButtonClicked);
        // Leaving an unsolved level drops the bonus word "pot". The count goes back to the 0 it
        // had after the payment, not to the 3 it had when the level began, which would give back
        // words already paid for.
        Assert.Equal(0, game.Ask(() => GlobalVariables.bonusWordsCollected));

        int Stored(string key) => game.Run.Preferences.GetInt(key);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void Whoever_goes_to_the_levels_keeps_what_the_jar_got_in_a_solved_one(bool isSolved, int kept)
    {
        using var game = new WheelGame(levels: WheelGame.Level("o,p,t", "top")).Begin();
        game.Spell("pot");
        game.Wait(1.5);
        // The word is counted while the level is still being played, so the 0 expected after an
        // unsolved level means that it was taken away again on leaving.
        Assert.Equal(1, game.Ask(() => GlobalVariables.bonusWordsCollected));
        if (isSolved)
            game.Spell("top");
        else
            game.Tap("Pause");
        // Both cards have a way to the levels of the same name, so the path has to begin with the
        // card that is open.
        var card = game.Run.Root.Find(isSolved ? "Won" : "Rest")!;
        game.Until(() => card.IsActive);
        game.Wait(1.5);

        game.Tap($"{card.Name}/AnimationHolder/Levels");
        game.Until(() => game.Run.Scenes.Current.Name == "MainScene");

        Assert.Equal(kept, game.Ask(() => GlobalVariables.bonusWordsCollected));
    }

    [Fact]
    public void The_next_level_waits_where_the_child_stopped()
    {
        using var game = new WheelGame(levels: cat + cat + stop).Begin();
        // The frontier is pack, dish and level, all counted from 0, while the label on screen
        // counts levels from 1. Hence "Dish - 2" goes with (0, 0, 1).
        Assert.Equal((0, 0, 0), game.Levels.Frontier);

        game.Spell("cat");
        game.Until(() => game.Run.Root.Find("Won")!.IsActive);
        game.Wait(0.6);
        game.Tap("Next"); // while stars are still counted
        game.Until(() => game.IsReady && game.Run.Root.Find("LevelNameAndNumber")!.Get<Label>()!.text == "Dish - 2");
        Assert.Equal((0, 0, 1), game.Levels.Frontier);
        // The first solving brings one star and one coin on top of the 100 at the start, and opens
        // level 1.
        Assert.Equal((1, 101, 1), (game.Run.Preferences.GetInt("Stars"), game.Run.Preferences.GetInt("Coins"), game.Run.Preferences.GetInt("LastUnlockedLevel")));

        // Solved again it brings coins, but no stars.
        game.Begin(level: 0).Spell("cat");
        game.Wait(1.2);
        // Solving level 0 again must not move the frontier, neither back nor on to level 2.
        Assert.Equal((0, 0, 1), game.Levels.Frontier);
        Assert.Equal((1, 102), (game.Run.Preferences.GetInt("Stars"), game.Run.Preferences.GetInt("Coins")));
    }

    [Fact]
    public void A_panel_takes_no_touch_before_it_is_there()
    {
        using var game = new WheelGame(levels: cat + stop).Begin();
        game.Spell("cat");
        game.Until(() => game.Run.Root.Find("Won")!.IsActive);
        // Tapped in the moment the panel becomes active, while it is still coming in. A second
        // later it must still be there, and the same tap then leads on.
        game.Tap("Next");
        game.Wait(1);
        Assert.True(game.Run.Root.Find("Won")!.IsActive);
        game.Tap("Next");
        game.Until(() => game.Run.Root.Find("LevelNameAndNumber")!.Get<Label>()!.text == "Dish - 2");
    }

    /// <summary>The levels belong to the device, a gift to whoever has won it: also with the first level, which his brother has solved long ago.</summary>
    [Theory]
    [InlineData(false, 0, "0", "1", 1)]
    [InlineData(false, 1, "0", "1", 1)]
    [InlineData(true, 0, "1", "1", 9)]
    [InlineData(true, 1, "1", "1", 10)]
    public void What_others_have_solved_brings_no_gift(bool hasPlayedBefore, int level, string gifts, string giftsThen, int starsThen)
    {
        // These are the values of the device: 9 stars, and level 0 solved. Whether this child has
        // a share in them depends on the key below.
        Dictionary<string, int> reached = new() { ["Stars"] = 9, ["LastUnlockedLevel"] = 1 };
        if (hasPlayedBefore)
            reached[" word wheel stars"] = 9; // in an older version
        using var game = new WheelGame(reached, levels: cat + cat + stop);
        game.Run.Preferences.Set(" MiniGameReward", "1,30");
        game.Run.Preferences.Set(" CurrentRewardID", "92,12");
        // Begin comes only after the preferences are set, so that the level starts with them.
        game.Begin(level: level);
        game.Wait(0.5);
        Assert.Equal(gifts, Gifts());
        game.Wait(3);
        game.Spell("cat");
        game.Wait(1.5);
        Assert.Equal(gifts, Gifts()); // first the child sees what he has won it by
        game.Wait(1);
        // A child who is new here counts from 0 and gets a star even for level 0. One with 9 stars
        // of his own stays at 9 there, as it was solved before, and comes to 10 with level 1.
        Assert.Equal((giftsThen, starsThen), (Gifts(), game.Run.Preferences.GetInt("_Stars")));

        string Gifts() => game.Run.Preferences.GetText(" Word wheel_LastSave", "0");
    }

    [Fact]
    public void Nobody_has_to_wait_for_the_soup()
    {
        using var game = new WheelGame();
        game.Wait(0.5);

        game.Tap("Pot");
        // Left alone, the first screen takes about five seconds. The tap must lead on within 0.2.
        game.Until(() => game.Run.Scenes.Current.Name == "MainScene", patience: 0.2);
        game.Wait(0.5);
        game.Tap("Play");
        // Longer than the first screen would have taken by itself, so a change of scene still
        // waiting from there would show.
        game.Wait(6);

        Assert.Equal("Level", game.Run.Scenes.Current.Name); // nothing leads back to the first screen
    }

    [Fact]
    public void Whoever_comes_back_goes_on_with_the_newest_level()
    {
        using var game = new WheelGame(new() { ["Stars"] = 3, ["LastUnlockedLevel"] = 1 }, cat + stop);

        // Nothing is touched here: the first screen has to lead on by itself.
        game.Until(() => game.Run.Scenes.Current.Name == "MainScene", patience: 5.2);
        game.Wait(0.5);
        game.Tap("Play");
        game.Until(() => game.Run.Scenes.Current.Name == "Level", patience: 1);
        game.Wait(0.1);

        // With level 1 as the last one unlocked, Play goes straight to it without a choice of
        // levels. The start of the game has been counted once.
        Assert.Equal(("Dish - 2", 1), (game.Run.Get<Label>("LevelNameAndNumber").text, game.Run.Preferences.GetInt("appStartedNumber")));
    }

    [Fact]
    public void A_panel_that_opens_again_stays()
    {
        using var game = new WheelGame(levels: cat).Begin();

        game.Run.Do(game.Board.PauseGame);
        game.Wait(0.5);
        game.Run.Do(game.Board.ContinueGame);
        game.Wait(0.5);
        game.Run.Do(game.Board.PauseGame);
        // Long enough for anything left over from the first closing to run out. If it still acted,
        // it would hide the panel that has been opened since.
        game.Wait(2);

        Assert.True(game.Run.Root.Find("GoOn")!.IsActive);
        game.Tap("GoOn");
        game.Wait(0.5);
        game.Spell("cat");
        Assert.Equal("CorrectWord", game.Preview);
    }

    [Fact]
    public void A_second_tap_on_a_panel_that_goes_spells_nothing()
    {
        // Without coins the hint opens a panel, and its button covers a letter of the wheel.
        using var game = new WheelGame(new() { ["Coins"] = 0 }, cat).Begin();
        game.Tap("HintButton");
        game.Wait(0.5);

        game.Tap("CoinsOk"); // a letter lies under it
        game.Tap("CoinsOk");

        // A tap that reached the letter would be a word of one letter and be answered with
        // "WrongWord".
        Assert.Equal("Gone", game.Preview);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_word_that_is_broken_off_leaves_no_letters_and_is_not_wrong(bool isCalledAway)
    {
        using var game = new WheelGame(levels: cat).Begin();
        game.Draw("ca");

        if (isCalledAway)
            game.Run.Take(new FocusEvent(false));
        else
            game.Run.Do(game.Board.PauseGame);
        // The finger is lifted only after the break. This is where "ca" would be judged if it were
        // still held.
        game.Lift();
        game.Wait(0.1);

        Assert.Equal((0, ""), (game.Finger.listOfSelectedLetters.Count, game.Spelled));
        Assert.NotEqual("WrongWord", game.Preview);
    }

    /// <summary>Else the line would run over letters that nobody has touched.</summary>
    [Fact]
    public void A_word_is_broken_off_when_the_window_changes_its_shape()
    {
        using var game = new WheelGame(levels: stop).Begin();
        game.Draw("op");

        game.Run.Do(() => game.Run.Screen.Window = new Point(1280, 720));
        game.Wait(1);
        // Pointer 0 is still down from before the change. Its move must not take up the old word
        // or gather letters at their new places.
        game.Run.Take(new MoveEvent(0, new Vector2(640, 300)));
        game.Wait(0.1);
        Assert.Equal((0, ""), (game.Finger.listOfSelectedLetters.Count, game.Spelled));

        // Only a new press starts a word again, so the old touch has to end first.
        game.Lift();
        game.Spell("stop");
        Assert.Equal("CorrectWord", game.Preview);
    }

    [Fact]
    public void Music_goes_on_though_it_was_fading()
    {
        using var game = new WheelGame(levels: cat).Begin();
        var tune = game.Run.Get<Source>("GameplayMusic");

        game.Run.Open("MainScene"); // it fades now
        // The fade is caught halfway. Once the level is back, the old fade must not go on turning
        // the tune down or stop it in the end.
        game.Wait(1);
        game.Begin();
        game.Wait(5);

        Assert.Equal((true, 1, false), (tune.IsPlaying, tune.volume, game.Run.Get<Source>("MenuMusic").IsPlaying));
    }

    [Theory]
    [InlineData(8)]
    [InlineData(60)]
    public void Two_tunes_are_heard_for_a_moment_only(double framesASecond)
    {
        // Run with few and with many frames, because the fade has to follow the time and not the
        // number of frames: still heard after 2 seconds, gone after 4.
        using var game = new WheelGame(levels: cat, framesASecond: framesASecond).Begin();
        var tune = game.Run.Get<Source>("GameplayMusic");

        game.Run.Open("MainScene");
        game.Wait(2);
        Assert.True(tune.IsPlaying);
        game.Wait(2);

        Assert.Equal((false, true), (tune.IsPlaying, game.Run.Get<Source>("MenuMusic").IsPlaying));
    }

    [Fact]
    public void A_hand_spells_the_first_word()
    {
        using var game = new WheelGame(levels: cat).Begin();
        var hand = game.Run.Root.Find("Hand")!;

        game.Until(() => hand.Shown, patience: 3);
        // The hand is looked at every 0.05 seconds and rests near a letter for several looks, so
        // each letter is noted only once. That hides nothing, as "cat" has no letter twice.
        List<string> seen = [];
        for (; hand.Shown; game.Wait(0.05))
            if (game.Board.wheel.Find(letter => Vector3.Distance(letter.Object.WorldPosition, hand.WorldPosition) < 0.05f) is { } letter && !seen.Contains(letter.letter))
                seen.Add(letter.letter);

        Assert.Equal(["c", "a", "t"], seen);
    }

    /// <summary>The stars of this device may be those of an older child.</summary>
    [Theory]
    [InlineData(25, "HintButton")]
    [InlineData(24, null)]
    public void Whoever_is_stuck_sees_what_helps(int coins, string? helps)
    {
        using var game = new WheelGame(new() { ["Stars"] = 50, ["Coins"] = coins }).Begin(world: 1);
        // The hand shows the last of the target words first, so the words are counted from the
        // end.
        var (hand, words) = (game.Run.Root.Find("Hand")!, game.Board.targetWords);

        // Nobody has spelled anything yet: it is shown how.
        game.Until(() => hand.Shown, patience: 10.5);
        Assert.True(IsAt(game.Board.WayOf(words[^1])[0]));

        game.Spell(words[^1]);
        // After a word the hand keeps away for at least 28 seconds and comes back within the next
        // 4.
        game.Wait(28);
        Assert.False(hand.Shown);
        game.Until(() => hand.Shown, patience: 4);
        // A hint costs 25. With just that many coins the hand points at the hint button; with 24
        // it shows the first letter of the next word instead.
        Assert.True(IsAt(helps is null ? game.Board.WayOf(words[^2])[0] : game.Run.Root.Find(helps)!));

        bool IsAt(GameObject thing) => Vector3.Distance(thing.WorldPosition, hand.WorldPosition) < 0.05f;
    }

    /// <summary>Only one rating counts, and only who likes it much sees the store.</summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(5, 1)]
    public void Stars_can_be_given_once(int stars, int pages)
    {
        using var game = new WheelGame();
        List<Uri> asked = [];
        // Catches the pages the game asks for, so they can be counted.
        game.Run.PageAsked += asked.Add;
        game.Run.Open("MainScene");
        game.Wait(0.5);
        Assert.False(game.Run.Root.Find("RateButton")!.Shown); // the game has no page in the store

        game.Run.Get<Rate>("PopUpRate").rateUrlAndroid = "https://store.example/soup";
        // The button was hidden for want of an address. It is shown by hand, as the address is
        // given only now.
        game.Run.Root.Find("RateButton")!.Shown = true;
        game.Tap("RateButton");
        game.Wait(0.5);
        game.Tap($"StarBG{stars}");
        game.Tap("StarBG4");
        game.Wait(0.3);
        // The second tap, on the fourth star, changes nothing: 2 stays 2 and 5 stays 5. Two stars
        // ask for no page, five ask for one, and both count as rated.
        Assert.Equal((stars, pages, 1), (Enumerable.Range(1, 5).Count(star => game.Run.Root.Find($"Star{star}")!.Shown), asked.Count, game.Run.Preferences.GetInt("alreadyRated")));

        game.Wait(2);
        Assert.False(game.Run.Root.Find("PopUpRate")!.Shown);
    }

    [Fact]
    public void Sound_is_off_until_it_is_wanted_again()
    {
        using var game = new WheelGame(levels: cat);
        game.Run.Open("MainScene");
        game.Wait(0.5);

        game.Tap("SoundSwitch");
        Assert.Equal((0, true, true), (game.Run.Preferences.GetInt("MusicOn"), game.Run.Get<Source>("MenuMusic").mute, game.Run.Root.Find("SoundIsOff")!.Shown));
        game.Begin();
        Assert.False(game.Run.Get<Source>("GameplayMusic").IsPlaying);

        game.Tap("Pause");
        game.Wait(0.5);
        // The full path picks the switch on the pause card.
        game.Tap("Rest/AnimationHolder/SoundSwitch");
        Assert.Equal((1, true, false), (game.Run.Preferences.GetInt("SoundOn"), game.Run.Get<Source>("GameplayMusic").IsPlaying, game.Run.Get<Source>("GameplayMusic").mute));
        Assert.False(game.Run.Get<Source>("MenuMusic").IsPlaying); // one tune at a time

        game.Tap("Rest/AnimationHolder/SoundSwitch");
        game.Tap("ToMenu");
        // Lets the tune of the level fade out before sound is turned on, so that only the menu's
        // tune may be heard afterwards.
        game.Wait(5);
        game.Tap("SoundSwitch");
        Assert.Equal((true, false), (game.Run.Get<Source>("MenuMusic").IsPlaying, game.Run.Get<Source>("GameplayMusic").IsPlaying));
    }

    [Fact]
    public void Words_can_be_heard_without_music()
    {
        using var game = new WheelGame();
        game.Run.Open("MainScene");
        game.Wait(0.5);
        game.Tap("SoundSwitch"); // all is off

        game.Tap("SoundsButton");
        game.Wait(0.5);
        game.Tap("EffectsSwitch");
        // The two switches work apart: effects alone leave the music muted, and the next step
        // turns it the other way round.
        Assert.Equal((1, 0, false, true), Heard());
        game.Tap("MusicSwitch");
        game.Tap("EffectsSwitch");
        Assert.Equal((0, 1, true, false), Heard());

        // Opened again, the panel shows what the large switch has done since.
        game.Tap("SoundsOk");
        game.Wait(1.5);
        // Music is on and effects are off at this point, and the large switch turns the music off
        // too.
        game.Tap("SoundSwitch");
        game.Tap("SoundsButton");
        game.Wait(0.5);
        Assert.Equal((0, true), (game.Run.Preferences.GetInt("MusicOn"), game.Run.Get<Image>("MusicOnOff").Enabled));

        (int, int, bool, bool) Heard() => (game.Run.Preferences.GetInt("SoundOn"), game.Run.Preferences.GetInt("MusicOn"), game.Run.Get<Source>("WordSolved").mute, game.Run.Get<Source>("MenuMusic").mute);
    }

    [Fact]
    public void A_list_is_as_long_as_its_items()
    {
        using var run = TestRun.Scene("""
            { "name": "Room", "Canvas": {}, "children": [ { "name": "List", "Frame": { "size": [200, 10] }, "DynamicContentSize": { "itemSize": 50 }, "children": [
              { "name": "A", "Frame": {} }, { "name": "B", "Frame": {} }, { "name": "C", "Frame": {} } ] } ] }
            """);

        run.Call("List.DynamicContentSize.SetSizeAndChildern");
        run.Advance(0.1);

        var list = run.Root.Find("List")!;
        // Three items of 50 and four gaps of 10, above, between and below, make 190. The middles
        // stand 60 apart around 0, so the first item reaches up to 85, which is 10 under the edge
        // at 95.
        Assert.Equal(190, list.Frame!.Size.Y);
        Assert.Equal([60, 0, -60], list.Children.Select(item => item.Position.Y));
    }

    [Fact]
    public void Nothing_is_thrown_away_while_nobody_plays()
    {
        using var game = new WheelGame(new() { ["Stars"] = 3 }).Begin(4, 3);
        // Lets the level finish coming in, as only a quiet board is measured.
        game.Wait(3);

        // Garbage takes the middle one of 120 sorted frames and the least of several tries. So 0
        // means that in one try at least 61 frames allocated nothing on this thread.
        Assert.Equal(0, game.Run.Garbage());
    }

    [Fact]
    public void A_line_bends_softly()
    {
        var path = new BezierPath();

        path.Interpolate([new(0, 0), new(1, 0), new(2, 0)], 0.25f);

        // Each stretch between two given points gets one point halfway, and the point where two
        // stretches meet comes only once. Evenly spaced points on a straight line must stay on it,
        // hence 0.5 and 1.5.
        Assert.Equal([new(0, 0), new(0.5f, 0), new(1, 0), new(1.5f, 0), new(2, 0)], path.GetDrawingPoints2());
    }

    [Fact]
    public void A_dish_may_have_fewer_levels_than_the_one_before()
    {
        // The text closes the first dish after three levels and opens a second one with a single
        // level.
        using var game = new WheelGame(new() { ["Stars"] = 3, ["LastUnlockedWorld"] = 1 }, $"""{cat}{cat}{cat}</world><world title="Small dish" maxletters="3">{cat}""");
        // Level 2 exists in the first dish only. Its number must not be carried over when the
        // small dish is opened.
        game.Begin(level: 2);
        game.Run.Do(game.Board.HomeButtonClicked);
        game.Wait(0.8);

        game.Tap("LevelsBack");
        game.Wait(0.8);
        // Child 2 is the second dish, since child 0 of this row is not a dish.
        game.Run.Do(game.Run.Root.Find("WorldPacksHolder")!.Children[0].Children[0].Children[2].Children[1].Get<WorldLevelScript>()!.WorldSelected);
        game.Wait(0.8);
        game.Tap("Level1/OpenLevel");
        game.Wait(0.8);

        Assert.Equal("Small dish - 1", game.Run.Get<Label>("LevelNameAndNumber").text);
    }

    /// <summary>One column of dishes is twice as long as two.</summary>
    [Theory]
    [InlineData(2, 1)] // the newest
    [InlineData(1, 3)]
    public void The_dish_that_is_looked_at_stays_in_view_when_the_window_changes_its_shape(int kitchen, int dish)
    {
        using var game = new WheelGame(new() { ["Stars"] = 300, ["LastUnlockedPack"] = 2 });
        game.Run.Do(() => game.Run.Screen.Window = new Point(1280, 720));
        game.Run.Open("MainScene");
        game.Wait(0.5);
        // With playLastLevel off, Play leads to the choice of dishes instead of the newest level.
        game.Run.Do(() => (GlobalVariables.playLastLevel, LevelsParser.Selected) = (false, game.Levels.Frontier));
        game.Tap("Play");
        game.Wait(0.8);
        var seen = game.Run.Root.Find("WorldPacksHolder")!.Children[kitchen].Children[0].Children[dish];
        game.Run.Do(() => game.Run.Get<ScrollView>("Worlds").Show(seen));

        // There and back again: the list changes its length each time, so a scroll position kept
        // as a bare number would lose the dish.
        foreach (var window in (Point[])[new(1280, 720), new(720, 1280), new(1280, 720)])
        {
            game.Run.Do(() => game.Run.Screen.Window = window);
            game.Wait(0.2);
            var middle = seen.Frame!.InView.Middle;
            Assert.InRange(middle.Y, 200, game.Run.Screen.Size.Y - 100);
        }
    }

    [Theory]
    [InlineData(0, 0, 1, "Level")]
    [InlineData(0, 1, 0, "MainScene")]
    public void Only_what_is_open_can_be_chosen(int world, int level, int reached, string scene)
    {
        using var game = new WheelGame(new() { ["Stars"] = 9, ["LastUnlockedLevel"] = reached });
        game.Run.Open("MainScene");
        game.Wait(0.5);
        game.Run.Do(() => GlobalVariables.playLastLevel = false);
        game.Tap("Play");
        game.Wait(0.8);

        game.Tap("OpenWorld");
        game.Wait(0.8);
        game.Tap($"Level{level + 1}/OpenLevel");
        game.Wait(0.8);

        // The tapped level is the selected one in both cases, but only an unlocked one opens. With
        // level 0 reached, a tap on level 1 stays in the menu.
        Assert.Equal((scene, (0, world, level)), (game.Run.Scenes.Current.Name, game.Ask(() => LevelsParser.Selected)));
    }
}
