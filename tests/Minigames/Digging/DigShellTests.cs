/*
 * Runs the digging game, or a small scene written as JSON, frame by frame without a real screen,
 * and checks what the levels rest on: level change, delayed calls, pause, beginning anew, enemy
 * counters, timers and particle bursts. DigGame gives the whole game, TestRun a bare scene or
 * nothing but a clock. State is mostly touched inside Run.Do, and time is moved on by Wait, Until,
 * Advance or Frame, so a test acts, lets time pass and then looks. The counters in PlayerData are
 * static, so they are read through Run.Do as well.
 */
using Corvane.Kindling.Framework;
using Corvane.Kindling.ParticleSystem;

namespace Lumenwise.Tests.Minigames;

/// <summary>What the digging game stands on: its shell, its counters and pools.</summary>
public sealed class DigShellTests
{
    [Theory]
    [InlineData(45, 1, "Dig1")] // after the last level comes the first
    [InlineData(99, 2, "Dig2")] // nobody knows that one
    [InlineData(7, 8, "Dig8")]
    public void A_level_that_is_done_leads_to_the_next(int level, int next, string scene)
    {
        // The number after the level is the one reached by one LevelUp: 7 leads to 8, 45 to 1.
        // Level 99 ends at 2, just as if level 1 had been done.
        using var game = new DigGame(level);
        if (level < 45) // what comes after the last level is for others to say
            Assert.Equal($"Dig{level}", game.Shell.LevelPick());
        // With 45 entries left, 45 is the last level. Otherwise the flight, level 46, would follow
        // it and the first case could not lead to 1.
        game.Run.Do(() => game.Shell.levelSettings = game.Shell.levelSettings[..45]);

        game.Run.Do(() => { game.Shell.LevelUp(); game.Shell.LevelUp(); }); // twice is once
        game.Until(() => !game.Shell.isLoading);

        Assert.Equal((next, scene), (game.Shell.GetCurrentLevel(), game.Scene));
    }

    [Fact]
    public void What_waits_comes_once_no_message_is_shown_and_time_goes_on()
    {
        using var game = new DigGame();
        game.Play();
        var done = "";
        game.Run.Do(() =>
        {
            game.Shell.screenSettings.effects!.Message(32, Color.White, "Hello", 1, 0);
            // The message is over at 2 seconds, and only then do the 1.5 seconds begin to count,
            // so "first" is due at 3.5. The checks lie on both sides of that: 1.9 + 1.4 = 3.3,
            // where nothing has run, and 0.4 later 3.7, where "first" has. "second" asks for a
            // mere 0.1 and still hasn't run by then.
            game.Shell.Delay(() => done += "first", 1.5);
            game.Shell.Delay(() => done += "second", 0.1);
        });

        game.Wait(1.9); // a second there, a second fading
        Assert.True(game.Shell.isMessengerBusy);
        game.Wait(1.4);
        // The pause lasts longer than what is left of the delay. If waiting went by real time,
        // "first" would come in the middle of it.
        game.Run.Do(() => Timing.Paused = true);
        game.Wait(3);
        Assert.Equal("", done);
        game.Run.Do(() => Timing.Paused = false);
        game.Wait(0.4);
        Assert.Equal("first", done);
    }

    [Fact]
    public void A_pause_holds_the_game_and_leads_back_from_its_switches()
    {
        using var game = new DigGame();
        game.Play();
        game.Tap("PauseButton");
        game.Wait(0.2);
        // Taken while the game is paused, so the exact comparison below shows that he has moved
        // neither along his row nor, by Up, out of row 0.
        var x = game.Digger!.Object.WorldPosition.X;
        game.Tap("PauseGear");
        game.Wait(1);
        Assert.True(game.IsShown("Switches"));

        // The switches were opened from the pause, so closing them has to lead back to the pause
        // screen and not into the running game.
        game.Tap("SwitchesClose");
        game.Wait(0.2);
        Assert.True(game.IsShown("PauseScreen"));
        game.Run.Do(game.Digger.Up);
        Assert.Equal((x, 0f), (game.Digger.Object.WorldPosition.X, game.Digger.Object.WorldPosition.Y));
        game.Tap("GoOn");
        game.Wait(0.5);
        Assert.True(game.Digger.Object.WorldPosition.X > x + 1);
    }

    [Fact]
    public void Whoever_is_called_away_while_a_level_comes_finds_it_at_rest()
    {
        using var game = new DigGame();
        game.Tap("Play");
        // The focus goes right after the tap on Play, while Dig1 is still to come. The pause
        // therefore can't take hold of a running level; it has to be there once the level is.
        game.Run.Take(new FocusEvent(false));
        game.Wait(3);
        Assert.Equal(("Dig1", true), (game.Scene, game.IsShown("PauseScreen")));

        game.Run.Take(new FocusEvent(true));
        // The focus has come back by now, and it is this tap that ends the pause.
        game.Tap("GoOn");
        game.Wait(0.5);
        Assert.False(game.IsShown("PauseScreen"));
    }

    [Fact]
    public void Whoever_keeps_his_level_finds_the_first_screen_as_lively_as_before()
    {
        using var game = new DigGame();
        // Into the switches, to the question about the first level, "no", and out again. Both
        // layers must give the time back, or the home screen would be shown but stand still.
        foreach (var button in new[] { "HomeGear", "FirstLevel", "ResetNo", "SwitchesClose" })
        {
            game.Wait(1);
            game.Tap(button);
        }

        game.Wait(0.5);
        Assert.True(game.IsShown("HomeScreen"));
        game.Run.Do(() => Assert.False(Timing.Paused));
    }

    /// <summary>A child taps the ladder, then what looks like "yes". Nineteen levels were gone.</summary>
    [Fact]
    public void Whoever_has_begun_anew_comes_back_to_the_level_that_he_has_left()
    {
        using var game = new DigGame(level: 20);
        game.Wait(1);
        game.Tap("HomeGear");
        Assert.Equal(("1", 1), BeginAnew());
        // The two levels change places each time: 20 goes to 1, then 1 to 20, 20 to 1 and 1 to 20.
        // If the level left behind were not kept, the second step would already end elsewhere.
        foreach (var next in new[] { 20, 1, 20 })
        {
            game.Tap("PauseButton");
            game.Wait(1);
            game.Tap("PauseGear");
            Assert.Equal(($"{next}", next), BeginAnew());
        }

        (string?, int) BeginAnew()
        {
            game.Wait(1);
            game.Tap("FirstLevel");
            game.Wait(1);
            // Read before "yes" is tapped, as it has to foretell the level that the tap leads to.
            // The caller compares it with the level really reached.
            var told = game.Run.Get<Label>("ResetNumber").text;
            game.Tap("ResetYes");
            // "DigHome" begins with "Dig" too, so it is ruled out by name. What counts is a level
            // scene that has finished loading.
            game.Until(() => game.Scene.StartsWith("Dig", StringComparison.Ordinal) && game.Scene != "DigHome" && !game.Shell.isLoading);
            game.Wait(1);
            return (told, game.Shell.GetCurrentLevel());
        }
    }

    [Fact]
    public void The_first_time_scale_comes_back_after_a_pause()
    {
        using var run = TestRun.Scene("""{ "name": "Slow", "Timing": { "timeScale": 0.5 } }""");
        run.Do(() =>
        {
            Timing.Paused = true;
            // A second pause must not take the scale of the first, 0, for the one to restore. If
            // it did, the game would stand still after the pause instead of going on at 0.5.
            Timing.Paused = true;
            Assert.Equal((0, true), (run.Clock.Scale, Timing.Paused));
            Timing.Paused = false;
        });
        Assert.Equal(0.5, run.Clock.Scale);
    }

    [Theory]
    [InlineData(0, 5, 3)] // none is kept ready, none is made: all three are lost, and the level isn't held up
    [InlineData(2, 5, 1)]
    [InlineData(5, 2, 0)]
    public void Only_what_a_spawner_has_brought_is_waited_for(int kept, double seconds, int lost)
    {
        // Three bats are counted from the start, before one has come. With 2 kept ready, two come
        // and the third is struck off, so progress goes from 3 to 2. With 5 kept ready and one bat
        // each half second, 2 seconds are enough for all three.
        using var run = TestRun.Scene($$"""
            { "name": "Cave", "children": [
              { "name": "Camera", "Camera": {} },
              { "name": "Bat" },
              { "name": "Pool", "AdvancedObjectPooler": { "template": "Bat", "initialize": {{kept}} } },
              { "name": "Spawner", "RandomSpawner": { "template": [ "Bat" ], "interval": 0.5, "trackProgress": true } } ] }
            """);
        run.Do(() => Assert.Equal((3, 3), (PlayerData.enemyCount, PlayerData.progress)));
        run.Advance(seconds);

        // The template is itself an active object named "Bat", so the longer prefix keeps it out.
        // Pooled bats that still wait are inactive and don't count either.
        var bats = run.Root.Branch().FindAll(thing => thing.Name.StartsWith("Bat(Pooled") && thing.IsActive);
        run.Do(() => Assert.Equal((3 - lost, 3 - lost), (PlayerData.progress, bats.Count)));
        // A bat that is hidden counts as done. With the lost ones already struck off, hiding the
        // rest has to bring progress to exactly 0, or the level would never end.
        bats.ForEach(bat => bat.Shown = false);
        run.Do(() => Assert.Equal(0, PlayerData.progress));
    }

    [Fact]
    public void A_timer_fires_at_once_and_as_often_as_it_is_told()
    {
        using var run = TestRun.Start();
        var (timer, fired) = (new Corvane.Kindling.Framework.Timer { count = 2 }, new List<double>());
        // 120 frames are 2 seconds. A third firing would fall at about 1.0 and so would be seen,
        // if count were not kept.
        for (var frame = 0; frame < 120; frame++)
        {
            run.Frame(1 / 60.0);
            run.Do(() => { if (timer.Tick()) fired.Add(Math.Round(run.Clock.GameTime, 1)); });
        }

        Assert.Equal([0.0, 0.5], fired);
    }

    [Theory]
    [InlineData("8", false, 8)]
    [InlineData("20", false, 16)] // more than are kept ready
    [InlineData("20", true, 20)]
    [InlineData("0", true, 0)]
    public void A_burst_has_as_many_particles_as_there_are(string particles, bool grows, int seen)
    {
        // Sixteen particles are ready unless told otherwise: 20 wanted gives 16 without autoGrow
        // and 20 with it, and 0 gives none even then.
        using var run = TestRun.Scene($$"""
            { "name": "Cave", "children": [ { "name": "Burst", "EmitterGroup": { "id": "Bang" },
              "Emitter": { "particles": "{{particles}}", "autoGrow": {{(grows ? "true" : "false")}}, "ttl": "0.5", "delay": "0.2", "sprite": "box" } } ] }
            """, ("art/box.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 10 10"/>"""));
        run.Do(() => EmitterGroup.Play("Bang", Vector3.Zero, 1, 10));
        // No group has this id. The call must neither fail nor add to the particles counted below.
        run.Do(() => EmitterGroup.Play("Bong", Vector3.Zero, 1, 10));

        run.Advance(0.1);
        // At 0.1 seconds the delay of 0.2 isn't over: the particles exist, but their pictures are
        // off. At 0.5 they are seen, and at 0.9 they are gone, as 0.2 + 0.5 = 0.7 has passed.
        Assert.Equal((seen, 0), (Flying().Count, Flying().Count(particle => particle.Object.Get<Picture>()!.Enabled)));
        run.Advance(0.4);
        Assert.Equal(seen, Flying().Count(particle => particle.Object.Get<Picture>()!.Enabled));
        run.Advance(0.4);
        Assert.Empty(Flying());

        List<Particle> Flying() => run.Root.FindAll<Particle>();
    }

    /// <summary>Else a level would end in the middle of the first burst.</summary>
    [Fact]
    public void A_burst_whose_numbers_cannot_be_read_is_a_mistake()
    {
        using ContentCheck check = new(
            new TestFiles(("scenes/Cave.json", """{ "name": "Cave", "Emitter": { "ttl": "0.5,1", "delay": "", "speed": "1;2", "angle": "0.5", "gravity": "1,2" } }""")), TestRun.Components);
        // "0.5,1" for ttl and the empty delay are accepted. The other three are mistakes: a
        // semicolon between numbers, a fraction where a whole number is wanted, and two numbers
        // where one is.
        check.CheckContent();

        // Each message is cut at its first quotation mark, so the test doesn't depend on how the
        // place of the mistake is written before it. The order is that of the fields in the scene.
        Assert.Equal(["\"1;2\" must be a number, or two", "\"0.5\" must be a whole number, or two", "\"1,2\" must be one number"], check.Mistakes.Select(mistake => mistake[mistake.IndexOf('"')..]));
    }
}
