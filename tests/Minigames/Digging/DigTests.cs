/*
 * Plays whole levels of the digging game with simulated taps and frames, and checks rules, sounds,
 * screens and what is left after leaving. Some tests take the real levels through DigGame; others
 * build a level of one block with Level, whose rows are drawn as text. Rows run from y = 4 at the
 * top down to -4, and the digger goes along row 0, the fifth string, until he is sent elsewhere.
 * Most tests wait with Until for something to happen and then compare the score, positions or
 * screens. To end a level quickly, some put the digger half a unit behind its end.
 */
using Corvane.Kindling.Framework;
using Corvane.SimpleGameUI;

namespace Lumenwise.Tests.Minigames;

public sealed class DigTests
{
    /// <summary>
    /// Plain earth over the whole width of the block. Level also takes its length as the width to
    /// which shorter rows are filled.
    /// </summary>
    private const string Row = "................................";

    /// <summary>Stones fall and firenuts set each other off by themselves, in front of a digger who can't go on.</summary>
    [Fact]
    public void A_level_goes_alike_at_every_frame_rate()
    {
        List<string> ends = [];
        foreach (var rate in (double[])[25, 60, 144])
        {
            using var game = Level(rate, mole: false, "=", ".......R..*....R", ".......o..o...* ", "....... .. .*.. ", "..o..#.........R", "....... *.*... .", "....... R. ..*..", "........... .*.. ", "#");
            // The wall in column 5 of row 0 stops him at 4. The six seconds after that let the
            // stones and firenuts above him finish, so the map is taken at rest.
            game.Until(() => game.Digger!.Object.WorldPosition.X >= 4, patience: 20);
            game.Wait(6);
            ends.Add($"{game.Score}\n{Map(game)}");
        }

        Assert.Equal(ends[0], ends[1]);
        Assert.Equal(ends[0], ends[2]);
        // The 10 is for the "o" in column 2, the only one in his way. The checks that follow need
        // just the first map, as all three are alike by now; they make sure that something did
        // fall, since three untouched maps would be alike, too.
        Assert.StartsWith("10\n", ends[0]);
        Assert.Contains("rock-falling", ends[0]);
        Assert.DoesNotContain("firenut-falling", ends[0]);
    }

    [Theory]
    [InlineData(25, 30)]
    [InlineData(25, 41)]
    [InlineData(144, 30)]
    [InlineData(144, 41)]
    public void A_slow_child_wins_on_every_device(double framesASecond, int level)
    {
        using var game = new DigGame(level, framesASecond);
        game.Play();
        // The check comes before each turn of the child, and the loop ends when the level number
        // changes. A lost level keeps its number, so it is the check that ends the test then.
        for (var child = new DigChild(seed: 1); game.Shell.GetCurrentLevel() == level; child.Play(game))
            Assert.False(game.IsShown("GameOverScreen"));
    }

    /// <summary>Over houses, into low gates, and down where all is closed above. Past stones only after one has fallen on him. One hand holds the device, with its thumb on the screen, or rests there.</summary>
    [Theory]
    [InlineData(7, 0, 1260)]
    [InlineData(11, 0, 900)]
    [InlineData(36, 0, 1260)]
    [InlineData(27, 1, 900)]
    public void Whoever_only_does_what_the_hand_shows_wins(int level, int losses, float x)
    {
        using var game = new DigGame(level);
        // This finger is never lifted. It stands for the thumb of the hand that holds the device,
        // and the taps below have to work in spite of it.
        game.Run.Take(new PressEvent(1, new Vector2(x, 300)));
        game.Wait(1.1);
        game.Play();
        // One minute of game time for everything, a lost try included. Without this limit a hand
        // that is never shown where it is needed could keep the loop going for ever.
        var (lost, end) = (0, game.Run.Clock.GameTime + 60);
        for (; game.Shell.GetCurrentLevel() == level; game.Frame())
        {
            Assert.True(game.Run.Clock.GameTime < end);
            if (game.IsShown("GameOverScreen"))
            {
                lost++;
                game.Wait(0.5);
                game.Tap("Again");
                game.Until(() => game.Digger is not null && !game.Shell.isLoading);
            }

            // continue still runs game.Frame(), the loop's last part, so time goes on while no
            // hand is shown.
            if (!game.IsShown("RowHand"))
                continue;

            // The place is taken before the wait, as the hand may be gone 0.4 seconds later. A
            // hand that isn't exactly on the up button is taken to mean down.
            var hand = game.Run.Root.Find("RowHand")!.WorldPosition;
            game.Wait(0.4);
            game.Tap(hand == game.Run.Root.Find("UpButton")!.WorldPosition ? "UpButton" : "DownButton");
        }

        Assert.Equal(losses, lost);
    }

    [Fact]
    public void Whoever_stands_still_before_a_wall_is_caught_and_plays_the_same_level_again()
    {
        // The wall is in column 14 of row 0, so he comes to a halt in front of it and the mole
        // catches up.
        using var game = Level(60, mole: true, "=", Row, Row, Row, "..............#.................", Row, Row, Row, "#");
        game.Until(() => game.Digger is null, patience: 30);
        Assert.True(game.IsShown("Caught"));
        game.Frame(); // and heard
        Assert.Contains(game.Run.Content.Find<Clip>("again"), game.Run.Sound.Voices.ToArray().Select(voice => voice.Clip));
        // Being caught is shown first and the game over screen comes after it, within 2 seconds.
        game.Until(() => game.IsShown("GameOverScreen"), patience: 2);
        Assert.Contains("Game Over", game.Run.Log.Lines);

        game.Wait(0.5);
        game.Tap("Again");
        game.Tap("Again"); // twice is once
        game.Until(() => game.Digger is not null && !game.Shell.isLoading);
        // The level and its scene are the same as before, and the score begins at 0 again.
        Assert.Equal((1, "Dig1", 0), (game.Shell.GetCurrentLevel(), game.Scene, game.Score));
    }

    [Fact]
    public void A_firenut_sends_the_mole_home()
    {
        // The firenut lies in column 15 of row 0, which is the digger's own row. He has to leave
        // that row before it and come back behind it, so that the mole is the one who meets it.
        using var game = Level(60, mole: true, "=", Row, Row, Row, "...............*................", Row, Row, Row, "#");
        game.Until(() => game.Mole is { Object.IsActive: true }, patience: 30);

        // He passes above it, and turns into its row.
        game.Until(() => game.Digger!.Object.WorldPosition.X > 12);
        game.Tap("UpButton");
        // He is past column 15 by more than two units here, so turning down puts him behind the
        // firenut and not onto it.
        game.Until(() => game.Digger!.Object.WorldPosition.X > 17.2);
        game.Tap("DownButton");
        game.Until(() => game.Mole!.Object.WorldPosition.X > 12, patience: 20);
        // An empty cell means that the firenut has gone off. Only then does it make sense to ask
        // where the mole is.
        game.Until(() => game.At(15, 0) is null, patience: 10);

        // Left of what the camera shows: the mole is out of view, while the digger is still there.
        Assert.True(game.Mole!.Object.WorldPosition.X < game.Run.Stage.MainCamera!.WorldBounds.Min.X);
        Assert.NotNull(game.Digger);
    }

    [Fact]
    public void What_he_digs_out_counts_and_what_stops_him_stops_only_him()
    {
        using var game = Level(60, mole: false, "=", Row, Row, "........o.......................", "...osl..#.......................", Row, Row, Row, "#");
        game.Until(() => game.Digger!.Object.WorldPosition.X >= 7, patience: 20);
        game.Wait(1);

        // The "o", "s" and "l" in columns 3 to 5 give 80 together, and the wall in column 8 holds
        // him at 7.
        Assert.Equal((80, 7f), (game.Score, game.Digger!.Object.WorldPosition.X));
        // One row up the way is free, and the "o" in column 8 of that row adds 10: 80 becomes 90.
        game.Tap("UpButton");
        game.Wait(1);
        Assert.Equal(90, game.Score);
        for (var i = 0; i < 6; i++) // no farther than the turf
        {
            game.Tap("UpButton");
            game.Wait(0.1);
        }

        // Six taps from row 1 would lead to 7. He stays in row 3, just below the turf in row 4.
        Assert.Equal(3, game.Digger.Object.WorldPosition.Y);
    }

    [Fact]
    public void Whoever_touches_the_turf_while_he_comes_does_not_send_him_out_of_view()
    {
        using var game = new DigGame();
        game.Tap("Play");
        game.Until(() => game.Scene == "Dig1" && game.IsShown("InGame"));
        // Row 0 is at 360 in the view and a row is 80 points high, so 40 is row 4, the turf
        // itself. He has to end in row 3, the highest he may be in.
        game.Run.Tap(640, 40);
        game.Until(() => game.Digger!.Object.WorldPosition.X > 1);

        Assert.Equal(3, game.Digger!.Object.WorldPosition.Y);
    }

    [Fact]
    public void A_touch_of_the_earth_leads_into_that_row_until_something_is_in_the_way()
    {
        // The third string is a wall right across row 2. Touching row 3 therefore takes him no
        // higher than 1, while -3, 0 and -1 are reached as asked.
        using var game = Level(60, mole: false, "=", Row, "#", Row, Row, Row, Row, Row, "#");
        game.Until(() => game.Digger!.Object.WorldPosition.X >= 3);
        foreach (var (row, reached) in ((float, float)[])[(-3, -3), (0, 0), (3, 1), (-1, -1)])
        {
            // Turns a row into a point of the view: row -3 is at 360 + 240 = 600, row 3 at 120.
            game.Run.Tap(900, 360 - 80 * row);
            game.Wait(0.5);
            Assert.Equal(reached, game.Digger!.Object.WorldPosition.Y);
        }

        game.Run.Tap(900, 600);
        // The touch before asks for row -3, but he is in -1 and the button takes its place: he may
        // go up to 0 and must not go below -1.
        game.Tap("UpButton"); // the last word counts
        game.Wait(0.5);
        Assert.InRange(game.Digger!.Object.WorldPosition.Y, -1, 0);
    }

    [Fact]
    public void Gold_beside_gold_sounds_higher_and_what_it_spells_is_said()
    {
        using var game = new DigGame(level: 45);
        game.Play();
        List<Clip> said = [];
        List<string?> written = [];
        List<float> coins = [];
        var (coin, heard) = (game.Run.Content.Find<Clip>("coin"), new HashSet<Voice>());
        var child = new DigChild(seed: 1);
        while (game.Shell.GetCurrentLevel() == 45 && !game.IsShown("GameOverScreen"))
        {
            child.Play(game);
            // A word stays on its sign for many frames, so it is noted only when it differs from
            // the last one.
            if (game.Run.Root.Find("SpeechWord")?.Get<Label>()!.text is { } word && written.LastOrDefault() != word)
                written.Add(word);
            // A voice sounds through many frames as well. The set lets each voice count once, and
            // the clips are gathered in the order in which they begin.
            foreach (var voice in game.Run.Sound.Voices)
                if (heard.Add(voice))
                    if (voice.Kind == SoundKind.Word)
                        said.Add(voice.Clip);
                    else if (voice.Clip == coin)
                        coins.Add(voice.Speed);
        }

        Assert.Equal(["he", "is", "by", "me"], written);
        // Every written word must have been spoken, in the same order, and nothing else.
        Assert.Equal(written.Select(word => game.Run.Content.FindLine(word!)), said);
        Assert.Equal(1, coins[0]);
        Assert.Contains(2, coins); // an octave
    }

    /// <summary>The mole giggles when she comes, a level ends with a tune, and so does a lost one.</summary>
    [Fact]
    public void Whoever_has_switched_the_sounds_off_hears_only_music()
    {
        using var game = new DigGame(level: 12);
        game.Play();
        game.Run.Do(() => AudioProperties.mute = true);
        HashSet<SoundKind> heard = [];

        ListenUntil(() => game.Mole is { Object.IsActive: true });
        // Half a unit behind the end the level counts as done, without digging through it.
        game.Run.Do(() => game.Digger!.Object.WorldPosition = new Vector3(game.Level.End + 0.5f, 0, 0));
        ListenUntil(() => game.Scene == "Dig13" && !game.Shell.isLoading);
        game.Run.Do(game.Digger!.Kill);
        ListenUntil(() => game.IsShown("GameOverScreen"));

        // This fails on silence as well as on a sound too many: the music has to have been heard.
        Assert.Equal([SoundKind.Music], heard);

        // The voices are gathered inside the condition, because a short sound could begin and end
        // between two waits and would be missed by a look afterwards.
        void ListenUntil(Func<bool> isSo) => game.Until(() =>
        {
            foreach (var voice in game.Run.Sound.Voices)
                heard.Add(voice.Kind);
            return isSo();
        });
    }

    [Theory]
    [InlineData(false, 3.1)]
    [InlineData(true, 2.1)] // whoever taps needn't see it to its end
    public void Soon_after_a_level_comes_the_next_one(bool taps, double longest)
    {
        using var game = new DigGame();
        game.Play();
        game.Run.Do(() => game.Digger!.Object.WorldPosition = new Vector3(game.Level.End + 0.5f, 0, 0));
        game.Until(() => game.IsShown("Messenger"));
        // The time is taken from the moment the message appears and in real time, so a held or
        // slowed game clock can't shorten it.
        var (ended, nextTap, music) = (game.Run.Clock.RealTime, 0.0, game.Shell.musicSettings.audioSource!);
        var heard = music.Time;
        while (game.Scene == "Dig1" || game.Shell.isLoading)
        {
            game.Frame();
            // With taps, one comes every 0.2 seconds until the next level is there; without them
            // the loop only runs frames.
            if (!taps || game.Run.Clock.RealTime < nextTap)
                continue;

            game.Run.Tap(900, 300);
            nextTap = game.Run.Clock.RealTime + 0.2;
        }

        Assert.Equal("Dig2", game.Scene); // however often he taps
        // Even with steady tapping at least a second must remain, so that the message can be seen.
        Assert.InRange(game.Run.Clock.RealTime - ended, 1, longest);
        Assert.True(music.IsPlaying && music.Time > heard); // it doesn't begin again with each level
    }

    [Fact]
    public void On_the_first_screen_the_big_button_answers_while_it_is_still_dark()
    {
        using var game = new DigGame(level: 3);
        game.Run.Do(game.Shell.ExitButton);
        // First the old screen has to go. Otherwise the next wait would be over at once, with the
        // screen that was there before.
        game.Until(() => !game.IsShown("HomeScreen"));
        game.Until(() => game.IsShown("HomeScreen"));
        game.Tap("Play");
        game.Tap("Play");
        // 1.5 seconds are little enough to show that the first tap was taken while the screen was
        // still coming up. The second one must not start anything more, which the further second
        // of waiting would reveal.
        game.Until(() => game.Scene == "Dig3" && !game.Shell.isLoading, patience: 1.5);
        game.Wait(1);
        Assert.Equal((3, true), (game.Shell.GetCurrentLevel(), game.IsShown("InGame")));
    }

    [Theory]
    [InlineData("HomeScreen", 2)] // before anything was played
    [InlineData("Loader", 2)] // while a level loads
    [InlineData("PauseScreen", 2)]
    [InlineData("Messenger", 3)] // at "Level Completed!"
    public void Whoever_leaves_leaves_nothing_behind_but_how_far_he_has_come(string moment, int level)
    {
        using var game = new DigGame(level: 2);
        var before = (game.Run.Clock.PhysicsStep, game.Run.Physics.Gravity);
        // Each moment needs a different way in: the home screen needs no tap, the loader must be
        // caught before the level is there, and the other two need a level that has finished
        // loading.
        if (moment != "HomeScreen")
        {
            game.Tap("Play");
            if (moment != "Loader")
                game.Until(() => game.Digger is not null && !game.Shell.isLoading);
        }

        if (moment == "PauseScreen")
            game.Tap("PauseButton");
        if (moment == "Messenger")
            game.Run.Do(() => game.Digger!.Object.WorldPosition = new Vector3(game.Level.End + 0.5f, 0, 0));
        game.Until(() => game.IsShown(moment));

        game.Run.Do(() => game.Run.Newest<MinigamesUIManager>()!.OnClickYesButton());
        game.Run.Open("Outside");
        // Time for whatever may still be pending, such as a load or a delayed call, to show itself
        // in the foreign scene.
        game.Wait(5);

        // The stored number counts from 0, so level 2 is kept as 1. At the message the level is
        // already won, and 2 is kept for level 3.
        Assert.Equal(("Outside", level - 1), (game.Scene, game.Run.Preferences.GetInt(SimpleGameUI.LevelKey)));
        Assert.Null(game.Run.Newest<SimpleGameUI>());
        Assert.Null(game.Run.Root.Find("Overlay"));
        // A pause or a load in progress must not leave the clock stopped or held for whatever
        // comes next.
        Assert.Equal((1, false), (game.Run.Clock.Scale, game.Run.Clock.IsHeld));
        Assert.Equal(0, game.Run.Sound.Voices.Length);
        Assert.Equal(before.PhysicsStep, game.Run.Clock.PhysicsStep);
        game.Run.Do(() => Assert.Equal((0, 0), (PlayerData.progress, PlayerData.CountAllLives())));
    }

    /// <summary>A level of one block, with rows from the turf down. Short ones go on as plain earth, single letters as themselves.</summary>
    private static DigGame Level(double rate, bool mole, params string[] rows)
    {
        // A single letter fills its whole row, so "#" is a wall from side to side, and "..o"
        // becomes two cells of earth, an "o" and earth up to the width of Row.
        var map = string.Join(',', rows.Select(row => $"\"{(row.Length == 1 ? new string(row[0], Row.Length) : row.PadRight(Row.Length, '.'))}\""));
        // The mole and the setting that names it come and go together. Without a mole both are
        // empty, so that the settings don't point to an object that isn't there.
        var (chaser, name) = mole ? ("""{ "template": "mole", "name": "Mole", "Mole": { "settings": "Earthwork" } },""", """ "mole": "Mole",""") : ("", "");
        var game = new DigGame(1, rate, MinigamesVersion.Version1,
            ("templates/test-block", $$"""{ "name": "test-block", "children": [ { "template": "block-map", "TileMap": { "rows": [ {{map}} ] } } ] }"""),
            ("scenes/Dig1", $$"""
                { "name": "Dig1", "children": [
                  { "template": "dig-place" },
                  { "template": "digger", "name": "Digger", "at": [8, 0], "Player": { "settings": "Earthwork" } }, {{chaser}}
                  { "template": "earthwork", "name": "Earthwork", "Settings": { "player": "Digger",{{name}} "speed": 3, "blocks": [ "test-block" ] } } ] }
                """));
        return game.Play();
    }

    /// <summary>
    /// Writes columns 0 to 15 of rows -4 to 4, the lowest first. Names that begin with "earth"
    /// become one word, so which kind of earth lies somewhere makes no difference when maps are
    /// compared; an empty cell is a dash.
    /// </summary>
    private static string Map(DigGame game) => string.Join('\n',
        from row in Enumerable.Range(-4, 9)
        select string.Join(' ', Enumerable.Range(0, 16).Select(column => game.At(column, row) is { } name ? name.StartsWith("earth") ? "earth" : name : "-")));
}
