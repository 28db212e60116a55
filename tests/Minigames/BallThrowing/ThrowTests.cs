/*
 * Plays ball throwing through ThrowGame, which turns pulls into finger events and moves the clock
 * on, and checks aiming, flight, lost balls, the order of scenes, the pause, sounds and garbage.
 * Tests of single pieces build a small scene from JSON with TestRun.Scene instead and step it with
 * Advance. Every test opens a run of its own and disposes of it at the end. The waits between the
 * steps belong to the tests: they decide whether events fall into one frame or several, and
 * whether a scene has had time to change. Track and Distance serve the comparison of a flight with
 * its dots.
 */
using Lumenwise.Game.MinigameKit;
using Lumenwise.Minigames.BallThrowing.Levels;
using Lumenwise.Minigames.BallThrowing.Screens;
using Lumenwise.Minigames.BallThrowing.Throwing;

namespace Lumenwise.Tests.Minigames;

public sealed class ThrowTests
{
    /// <summary>
    /// A pull in units, long enough to throw but not to reach the basket. The tests use it to lose
    /// a ball; a pull of 0.3 to the same side throws nothing.
    /// </summary>
    private static readonly Vector2 astray = new(-0.7f, 0);

    /// <summary>
    /// Compares two ways that come about separately: the dots shown during the pull, and the
    /// positions that Track writes down during the flight.
    /// </summary>
    [Theory]
    [InlineData(25)]
    [InlineData(60)]
    public void The_ball_flies_where_the_dots_were(int framesASecond)
    {
        using var game = new ThrowGame("Level9", framesASecond);
        game.Pull(game.GoodPull);
        // Both are read before the throw. The way starts with the resting place because Track adds
        // only what comes after it, and the first leg would be missing otherwise.
        List<Vector2> dots = [.. game.Dots], way = [game.At];
        // The lower bound keeps the comparison below meaningful: it leaves out four dots, so at
        // least eight remain.
        Assert.InRange(dots.Count, 12, 25);

        // LetGo would wait another 0.05 seconds after the throw, and that part of the flight would
        // be over before Track is on the ball.
        game.Run.Do(() => game.Ball!.TryThrow());
        game.Run.Do(() => game.Ball!.Object.Add(new Track { Way = way }));
        // The time grows with the row of dots: 25 of them give 1.6 seconds of flight. A shorter
        // wait would leave the last dots without a leg near them.
        game.Wait(dots.Count * 0.064);

        // Each dot is measured against the legs between neighbouring positions, not against the
        // positions alone, as a fast ball covers more than 0.02 units in one step. Two dots at
        // either end are left out.
        Assert.All(dots[2..^2], dot => Assert.InRange(way.Zip(way.Skip(1)).Min(leg => Distance(dot, leg.First, leg.Second)), 0, 0.02f));
    }

    /// <summary>
    /// Pulls three times without letting go, so the same row of dots has to shorten, grow to its
    /// full length and shorten again.
    /// </summary>
    [Fact]
    public void The_dots_end_where_something_is_in_the_way()
    {
        using var game = new ThrowGame("Level14"); // a high post
        game.Pull(new Vector2(-2, 0));

        Assert.InRange(game.Dots.Max(dot => dot.X), -1, 0.2f);
        game.Pull(new Vector2(-1, -2)); // over it
        // With nothing in the way all 25 dots show. This also proves that those hidden by the
        // first pull come back.
        Assert.Equal(25, game.Dots.Count());
        game.Pull(new Vector2(-2, 0));
        Assert.InRange(game.Dots.Max(dot => dot.X), -1, 0.2f);
    }

    /// <summary>
    /// Calls the handlers of the buttons directly, so it checks what they do and not whether a
    /// finger can reach them.
    /// </summary>
    [Fact]
    public void The_pause_can_be_left_to_the_game_or_home()
    {
        using var game = new ThrowGame();
        var hud = game.Run.Newest<InGameUi>()!;
        game.Run.Do(hud.onPauseButtonPress);
        Assert.True(PauseMenu.gameIsPaused);
        game.Run.Do(hud.OnQuiteButtonPress);
        Assert.True(game.Run.Root.Find("ExitPanel")!.IsActive);
        game.Run.Do(game.Run.Newest<MinigamesUIManager>()!.HideExitPanel);
        game.Run.Do(hud.OnResumeButtonPress);
        game.Wait(0.6);
        // Two states have to agree here: the flag of the menu, which is static and so outlives a
        // single scene, and the hold on the clock of this run.
        Assert.Equal((false, false), (PauseMenu.gameIsPaused, game.Run.Clock.IsHeld));
    }

    [Fact]
    public void A_ball_can_be_aimed_without_being_held_and_its_dots_can_look_otherwise()
    {
        using var game = new ThrowGame();
        var (ball, splash) = (game.Ball!, game.Run.Content.Find<Art>("minigames/ball-throwing/pieces#ball-icon")!);
        (ball.grabWhileMoving, ball.dotSprite, ball.changeSpriteAfterStart) = (true, splash, true);
        // The move comes without a press before it. The dots have to show although no finger holds
        // the ball.
        var at = game.Run.Stage.MainCamera!.ToView(game.At + game.GoodPull);
        game.Run.Take(new MoveEvent(0, at));
        game.Wait(0.1);
        Assert.InRange(game.Dots.Count(), 10, 25);
        Assert.Same(splash, game.Run.Root.Find("Dot (3)")!.Get<Picture>()!.art);

        // Press and release both happen at the end of the pull, away from the ball. That is enough
        // to throw when it is aimed by moving alone.
        game.Run.Take(new PressEvent(0, at));
        game.Wait(0.1);
        game.Run.Take(new ReleaseEvent(0, at));
        game.Until(() => game.IsOpen("Won"));
    }

    [Fact]
    public void Only_a_dot_is_written_down()
    {
        // The three names lie around the border: 39 is written down, while 40 and a name that only
        // begins like a dot are not.
        using var run = TestRun.Scene("""{ "name": "Way", "MaskScript": {}, "children": [ { "name": "Dot (39)" }, { "name": "Dot (40)" }, { "name": "Dotty" } ] }""");
        foreach (var thing in run.Root.Find("Way")!.Children)
            run.Do(() => run.Get<MaskScript>("Way").collided(thing));

        // Single fails if a second line speaks of a dot, so the two other names are checked as
        // well. The last eight characters are exactly the length of "Dot (39)".
        Assert.Equal("Dot (39)", Assert.Single(run.Log.Lines, line => line.Contains("Dot"))[^8..]);
    }

    [Fact]
    public void Who_lets_go_too_soon_can_pull_again()
    {
        using var game = new ThrowGame();
        // This pull is less than half as long as astray, and the ball has to stay where it can be
        // taken again.
        game.Throw(new Vector2(-0.3f, 0));
        game.Wait(0.5);
        Assert.False(game.Ball!.ballstarted);

        game.Throw(game.GoodPull);

        game.Until(() => game.IsOpen("Won"));
    }

    /// <summary>On a slow device all of it comes between two pictures.</summary>
    [Fact]
    public void A_very_quick_pull_throws_too()
    {
        using var game = new ThrowGame();
        // Both places are worked out beforehand, so that nothing but the three events happens
        // between press and release.
        var (ball, end) = (game.Run.Stage.MainCamera!.ToView(game.At), game.Run.Stage.MainCamera!.ToView(game.At + game.GoodPull));

        // No Wait stands between these events, unlike in Pull and LetGo. The game meets press,
        // move and release together in its next frame.
        game.Run.Take(new PressEvent(0, ball));
        game.Run.Take(new MoveEvent(0, end));
        game.Run.Take(new ReleaseEvent(0, end));

        game.Until(() => game.IsOpen("Won"));
    }

    /// <summary>Where another window comes before the game, the mouse counts as let go.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pause_in_the_middle_of_a_pull_throws_nothing(bool isCalledAway)
    {
        // The ball is aimed and its dots are out when the break comes. The release that follows
        // must neither throw it nor leave dots behind.
        using var game = new ThrowGame();
        game.Pull(game.GoodPull);
        if (isCalledAway)
            game.Run.Take(new FocusEvent(false));
        else
            game.Run.Do(() => game.Run.Newest<PauseMenu>()!.pause());
        game.LetGo();
        Assert.Equal((false, 0), (game.Ball!.ballstarted, game.Dots.Count()));
    }

    /// <summary>Whoever can't wait for the next ball has his finger there already, or comes to it from beside it.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1.8f)]
    public void A_finger_that_is_down_already_gets_the_ball_too(float beside)
    {
        using var game = new ThrowGame();
        // The place is remembered now because At reads the ball, and there is none while the
        // finger goes down.
        var (at, camera) = (game.At, game.Run.Stage.MainCamera!);
        game.Throw(astray);
        game.Until(() => game.Ball is null);
        // With 0 the finger waits just where the next ball will appear; with 1.8 it waits above
        // that place and has to come to it.
        game.Run.Take(new PressEvent(0, camera.ToView(at + new Vector2(0, beside))));
        game.Until(() => game.Ball is not null);
        game.Wait(0.1);
        // The first move brings the finger onto the ball, the second one pulls. For a finger that
        // waited at the place itself the first changes nothing.
        foreach (var to in new[] { at, at + game.GoodPull })
        {
            game.Run.Take(new MoveEvent(0, camera.ToView(to)));
            game.Wait(0.1);
        }

        game.LetGo();
        game.Until(() => game.IsOpen("Won"));
    }

    /// <summary>Whichever came first.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void A_hand_that_rests_beside_the_ball_leaves_it_to_the_finger(int first, int second)
    {
        using var game = new ThrowGame();
        // The places are the ball, a spot about 0.8 units beside it, and the end of the pull. The
        // first two are indexed by finger: finger 0 is on the ball and finger 1 beside it in both
        // cases, and only their order changes.
        var view = new[] { game.At, game.At + new Vector2(0.7f, -0.4f), game.At + game.GoodPull }.Select(game.Run.Stage.MainCamera!.ToView).ToList();
        game.Run.Take(new PressEvent(first, view[first]));
        game.Wait(1.2);
        game.Run.Take(new PressEvent(second, view[second]));
        game.Wait(0.5);
        game.Run.Take(new MoveEvent(0, view[2]));
        game.Wait(0.1);
        // Finger 1 is still down here. Letting go of finger 0 has to be enough for the throw.
        game.Run.Take(new ReleaseEvent(0, view[2]));

        game.Until(() => game.IsOpen("Won"));
    }

    [Fact]
    public void Who_pulls_at_the_air_throws_nothing()
    {
        using var game = new ThrowGame();
        var camera = game.Run.Stage.MainCamera!;
        // The finger goes down well away from the ball and then travels about 1.4 units, twice the
        // length of astray. So it is the place of the press that matters, not too short a way.
        game.Run.Take(new PressEvent(0, camera.ToView(game.At + new Vector2(3, 3))));
        game.Wait(0.1);
        game.Run.Take(new MoveEvent(0, camera.ToView(game.At + new Vector2(2, 2))));
        game.Wait(0.1);
        game.Run.Take(new ReleaseEvent(0, camera.ToView(game.At + new Vector2(2, 2))));
        game.Wait(0.2);
        Assert.False(game.Ball!.ballstarted);
    }

    /// <summary>Who pulls it towards the basket sees it fly off behind him. The next one comes soon.</summary>
    [Fact]
    public void A_ball_that_has_flown_far_away_is_lost_at_once()
    {
        using var game = new ThrowGame();
        game.Throw(new Vector2(10, -2.6f));
        game.Until(() => game.Ball is null, 3);
    }

    /// <summary>After the third one he can begin anew, with three.</summary>
    [Fact]
    public void There_are_three_balls()
    {
        using var game = new ThrowGame("Level2");
        // Counts what remains after each throw: 2, 1 and 0.
        for (var left = 2; left >= 0; left--)
        {
            var ball = game.Ball;
            game.Throw(astray);
            // A lost ball makes this null, which differs from the remembered one, so the loop goes
            // on before the next ball has come.
            game.Until(() => game.Ball != ball);
            Assert.Equal(left, Balls(game));
            // After the third throw no ball follows, and waiting for one would never succeed.
            if (left > 0)
                game.Until(() => game.Ball is not null);
            game.Wait(0.2);
        }

        game.Until(() => game.IsOpen("Lost"));
        // Long enough for a further ball or another scene to turn up by mistake; neither may
        // happen before the button is tapped.
        game.Wait(3);
        Assert.Equal(("Level2", null), (game.Scene, game.Ball));
        game.Tap("LostCard/Again");
        game.Wait(1.5);
        Assert.Equal(("Level2", 3), (game.Scene, Balls(game)));

        // Whoever begins anew while a ball is falling into the water has three as well.
        game.Throw(astray);
        // The ball has to be caught on its way down, since At can't be read any more once it is
        // lost.
        game.Until(() => game.At.Y < -2);
        game.Tap("Hud/Again");
        game.Wait(1.5);
        Assert.Equal(("Level2", 3), (game.Scene, Balls(game)));

        // Counts the balls shown in the display, not those in the scene: one that is flying is
        // already taken off.
        static int Balls(ThrowGame game) => new[] { "Ball1", "Ball2", "Ball3" }.Count(name => game.Run.Root.Find(name)!.IsActive);
    }

    [Fact]
    public void A_ball_that_lies_beside_the_basket_is_lost_too()
    {
        using var game = new ThrowGame("Level15");
        // The throw comes first, so that the ball counts as thrown. Only then is it put down
        // beside the basket without any speed.
        game.Throw(astray);

        game.Run.Do(() =>
        {
            game.Ball!.Object.WorldPosition = new Vector3(3.6f, -0.9f, 0);
            game.Ball.Object.Get<Body>()!.Velocity = Vector2.Zero;
        });
        game.Wait(0.5);
        // It has sunk a little from -0.9 and come to rest, so it is neither far away nor falling
        // when it is given up.
        Assert.InRange(game.At.Y, -1.2f, -1);
        game.Until(() => game.Ball is null, 2);
    }

    [Fact]
    public void Levels_follow_each_other_and_after_the_last_one_any()
    {
        // The preferences are filled with leftovers of an earlier day, to show that the menu and
        // Play start afresh: Level1 rather than Level3, and a count of 0 rather than 2.
        using var game = new ThrowGame("MainMenu", prepare: () =>
        {
            Run.Current.Preferences.Set("Countofballs", 2);
            Run.Current.Preferences.Set("CurrentPitshotScene", "Level3"); // it would bring a reward at once
        });
        Assert.Equal("", game.Run.Preferences.GetText("CurrentPitshotScene"));
        game.Tap("Play");
        game.Wait(1.5);
        Assert.Equal(("Level1", 0), (game.Scene, game.Run.Preferences.GetInt("Countofballs")));

        game.Throw(game.GoodPull);
        game.Until(() => game.IsOpen("Won"));
        game.Wait(0.6);
        game.Tap("Next");
        // A second tap follows while the first is still being carried out. The scene must be
        // Level2 afterwards, so both together lead on by one level only.
        game.Wait(0.1);
        game.Tap("Next");
        game.Wait(1.5);
        Assert.Equal(("Level2", "Level2"), (game.Scene, game.Run.Preferences.GetText("CurrentPitshotScene")));

        game.Run.Do(() => PitshotSceneManager.Instance.SetCurrentSceneName("Level37"));
        game.Run.Do(PitshotSceneManager.Instance.LoadNextScene);
        // Cutting off the five letters of "Level" leaves the number. Any from 1 to 36 will do, as
        // the choice is not fixed.
        Assert.InRange(int.Parse(game.Run.Newest<PitshotSceneManager>()!.currentSceneName[5..]), 1, 36);
    }

    [Fact]
    public void The_game_rests_while_the_pause_is_open_and_leads_to_the_menu()
    {
        using var game = new ThrowGame();
        game.Throw(game.GoodPull);
        game.Wait(0.3);
        game.Tap("PauseButton");
        // The pause gets a moment to take hold before the position is remembered. After that a
        // whole second must not move the ball at all.
        game.Wait(0.1);
        var at = game.At;
        game.Wait(1);
        Assert.Equal(at, game.At);

        game.Tap("PauseLevels");
        game.Wait(1.5);
        // Leaving by way of the menu must also release the clock, or the level begun below would
        // stand still.
        Assert.Equal(("Menu", false), (game.Scene, game.Run.Clock.IsHeld));
        game.Tap("Play");
        game.Until(() => game.Scene == "Level1" && game.Ball is not null);
    }

    [Fact]
    public void What_moves_on_a_course_moves()
    {
        using var run = TestRun.Scene("""
            { "name": "Course", "children": [
              { "name": "A", "at": [3, 0] }, { "name": "B" },
              { "name": "Float", "waypoint": { "waypoints": [ "A", "B" ], "speed": 2, "WPradius": 0.1 } },
              { "name": "Sails", "Rotation": { "axis": 3 } },
              { "name": "Belt", "UVscrolling": { "scrollX": 0.5, "scrollY": 0 } },
              { "name": "Chute", "BoxSpawner": { "Box": "crate" } },
              { "name": "Leaf", "Body": { "gravity": 0 }, "CircleCollider": {}, "BetterJump": {} }
            ] }
            """, ("templates/crate", """{ "name": "Crate" }"""));
        // Gravity is 0 for the leaf, so whatever it gains beyond this speed comes from BetterJump.
        run.Get<Body>("Leaf").Velocity = new Vector2(0, -1);

        run.Advance(0.9);
        Assert.Equal(0, Crates());
        // Float covers 0.9 × 2 = 1.8 units towards A, and Sails turns by 162 degrees, which is 180
        // a second. Rounding takes up the small differences of the frames.
        Assert.Equal((1.8f, 162), (MathF.Round(run.Root.Find("Float")!.Position.X, 1), MathF.Round(run.Root.Find("Sails")!.Turn)));
        Assert.Equal(0.45f, run.Root.Find("Belt")!.Position.X, 0.02f);
        Assert.InRange(run.Get<Body>("Leaf").Velocity.Y, -50, -20);

        run.Advance(1.1);
        Assert.Equal(2, Crates());
        Assert.Equal(2, run.Root.Branch().Where(thing => thing.Name == "Crate").DistinctBy(crate => crate.Position).Count()); // one behind the other
        // It turns as soon as it is within 0.1 of A, at about 2.9 after 1.45 seconds, and has gone
        // back roughly 1.1 units by second 2.
        Assert.Equal(1.9f, run.Root.Find("Float")!.Position.X, 0.1f); // on its way back
        run.Advance(2.5);
        Assert.Equal(3, Crates());
        // It is near B at about 2.9 seconds and near A at about 4.3, so at 4.5 it has just turned
        // again and stands at about 2.4.
        Assert.InRange(run.Root.Find("Float")!.Position.X, 2, 3); // there again

        int Crates() => run.Root.Branch().Count(thing => thing.Name == "Crate");
    }

    /// <summary>Boxes fall into the water there, all the time.</summary>
    [Fact]
    public void A_level_that_waits_for_a_child_grows_no_larger()
    {
        using var game = new ThrowGame("Level37");
        game.Wait(30);
        // Counted only after 30 seconds, when boxes have long been falling. The margin of 20
        // allows for those that happen to be under way, while a steady growth over a minute would
        // exceed it.
        var things = game.Run.Root.Branch().Count;
        game.Wait(60);
        Assert.InRange(game.Run.Root.Branch().Count, 0, things + 20);
    }

    [Fact]
    public void A_plate_shows_what_lies_on_it_and_a_pot_breaks_once()
    {
        // The three pictures are 1, 2 and 3 units wide, so the width alone tells which one the
        // plate shows. The pot's animation goes back to whole on a second "pot", which would
        // betray a pot that breaks twice.
        using var run = TestRun.Scene("""
            { "name": "Course", "children": [
              { "name": "Plate", "Picture": {}, "children": [ { "name": "Feel", "BoxCollider": { "isTrigger": true }, "ChangeMaterial": { "mat": [ "p#free", "p#ball", "p#other" ] } } ] },
              { "name": "Vase", "at": [5, 0], "BoxCollider": { "isTrigger": true }, "Pot": {}, "Animator": { "animations": "pot" } },
              { "name": "Ball", "tag": "Player", "at": [0, 9], "Body": { "gravity": 0 }, "CircleCollider": { "radius": 0.2 } }
            ] }
            """,
            ("art/p.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><g id="free" data-box="0 0 1 1"/><g id="ball" data-box="0 0 2 2"/><g id="other" data-box="0 0 3 3"/></svg>"""),
            ("animations/pot", """{ "states": [ { "name": "whole" }, { "name": "broken" } ], "changes": [ { "from": "whole", "to": "broken", "when": "pot" }, { "from": "broken", "to": "whole", "when": "pot" } ] }"""));
        var ball = run.Root.Find("Ball")!;

        // In turn: nothing on the plate, the ball, nothing again, and a thing without the tag of
        // the ball, which gets the third picture.
        Assert.Equal([1, 2, 1, 3], new (Vector3 At, string Tag)[] { (new(0, 9, 0), "Player"), (Vector3.Zero, "Player"), (new(0, 9, 0), "Player"), (Vector3.Zero, "") }.Select(Look));
        // The ball goes into the vase, out of it and in again, since only a fresh entry could set
        // off a second break.
        foreach (var x in new[] { 5, 9, 5 })
        {
            ball.Position = new Vector3(x, 0, 0);
            run.Advance(0.1);
        }

        Assert.Equal("broken", run.Get<Animator>("Vase").State);

        // Puts the ball somewhere under a given tag and lets 0.1 seconds pass, so that the touch
        // is noticed before the width is read.
        float Look((Vector3 At, string Tag) now)
        {
            (ball.Position, ball.Tag) = now;
            run.Advance(0.1);
            return MathF.Round(run.Get<Picture>("Plate").art!.Size.X);
        }
    }

    /// <summary>
    /// Holding the finger on the target draws the line, and letting go throws the stone. The red
    /// target proves that it was hit.
    /// </summary>
    [Fact]
    public void The_older_thrower_hits_what_the_finger_shows()
    {
        using var run = TestRun.Scene("""
            { "name": "Old", "children": [
              { "name": "Camera", "Camera": {} }, { "name": "Rules", "PitshotGameManager": {} }, { "name": "Aim" }, { "name": "Way", "Line": {} },
              { "name": "Stone", "at": [-4, -1], "Body": { "is3D": true, "movedBy": "Object" }, "CircleCollider": { "radius": 0.2 }, "BallThrower": { "target": "Aim", "ball": "Stone", "line": "Way" } },
              { "name": "target", "at": [3, 1], "Body": { "is3D": true, "movedBy": "Nothing" }, "CircleCollider": { "radius": 0.3, "isTrigger": true }, "Picture": {} }
            ] }
            """);
        var at = run.Stage.MainCamera!.ToView(new Vector2(3, 1));
        run.Take(new PressEvent(0, at));
        run.Advance(0.1);
        Assert.Equal(10, run.Get<Line>("Way").points.Count);

        run.Take(new ReleaseEvent(0, at));
        run.Until(() => run.Log.Lines.Any(line => line.Contains("Game Over")));

        Assert.Equal(new Color(255, 0, 0), run.Get<Picture>("target").colour);
    }

    [Fact]
    public void Only_the_first_levels_of_a_list_are_open()
    {
        // The order of the children matters: the checks below read the number as the first and the
        // padlock as the second.
        const string button = """{ "name": "Button", "children": [ { "name": "Number", "Label": {} }, { "name": "Padlock" } ] }""";
        using var run = TestRun.Scene($$"""
            { "name": "List", "LevelSelection": { "Levels": "Levels" }, "children": [
              { "name": "Levels", "children": [ { "name": "One", "children": [ {{button}}, {{button}} ] }, { "name": "Two", "children": [ {{button}}, {{button}} ] } ] } ] }
            """);
        run.Advance(0.1);

        var buttons = run.Root.Branch().Where(thing => thing.Name == "Button").ToList();
        // The numbers run on from one group to the next, so 3 stands in the second. The closed
        // button gets no number, only its padlock.
        Assert.Equal(["1", "2", "3", null], buttons.Select(one => one.Children[0].Get<Label>()!.text));
        Assert.Equal([false, false, false, true], buttons.Select(one => one.Children[1].Shown));
    }

    [Fact]
    public void Whoever_taps_need_not_wait_for_the_menu()
    {
        using var game = new ThrowGame("Logo");
        // The logo gives way to the menu without a tap too, so the short wait is what shows that
        // the tap counts.
        game.Run.Tap(640, 300);
        game.Wait(1.5);
        Assert.Equal("MainMenu", game.Run.Scenes.Current.Name);
    }

    /// <summary>With a hand on the screen the finger on the button is the second one.</summary>
    [Fact]
    public void Whoever_wants_to_leave_at_once_is_not_led_on()
    {
        using var game = new ThrowGame("MainMenu");
        // This finger is never lifted. It is still down when the logo opens, and must not count
        // there as a tap that leads on.
        game.Run.Take(new PressEvent(0, new Vector2(640, 650)));
        game.Wait(1.2);
        game.Run.Open("Logo");
        game.Wait(0.1);
        var way = game.MiddleOf("WayOut");
        game.Run.Take(new PressEvent(1, way));
        game.Run.Take(new ReleaseEvent(1, way));
        // As long as a tap on the logo needs to bring the menu, so staying here shows that the way
        // out was not taken for one.
        game.Wait(1.5);

        Assert.Equal(("Logo", true), (game.Scene, game.Run.Root.Find("ExitPanel")!.IsActive));
    }

    /// <summary>A knight who hops on the title, and a pot that breaks.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_has_switched_the_sounds_off_hears_none(bool isOn)
    {
        using var game = new ThrowGame("Logo");
        // Sounds are on at the start, so one switch turns them off. The case with sounds proves
        // that both clips are really played, or silence would show nothing.
        if (!isOn)
            game.Run.Do(game.Run.Newest<GameSounds>()!.SwitchSound);
        game.Until(() => game.Scene == "MainMenu");
        game.Wait(1);

        var knight = game.Run.Root.Find("TitleKnight")!.WorldPosition.Flat + Vector2.UnitY;
        game.Run.Take(new PressEvent(0, game.Run.Stage.MainCamera!.ToView(knight)));
        // A single frame, so that the short sound is looked for right after it begins.
        game.Run.Frame(1 / 60.0);
        Assert.Equal(isOn, IsHeard("jump"));

        game.Run.Open("Level2");
        game.Run.Do(() => game.Ball!.Object.WorldPosition = game.Run.Root.Find("Vase")!.WorldPosition);
        game.Until(() => game.Run.Get<Animator>("Vase").State == "broken");
        Assert.Equal(isOn, IsHeard("snip"));

        // A voice without loudness counts as unheard, so it makes no difference whether a clip is
        // muted or not played at all.
        bool IsHeard(string clip) => game.Run.Sound.Voices.ToArray().Any(voice => voice.Clip == game.Run.Content.Find<Clip>(clip) && voice.Loudness > 0);
    }

    [Fact]
    public void A_flight_leaves_next_to_no_garbage()
    {
        using var game = new ThrowGame("Level13"); // with wind
        game.Wait(2);
        Assert.Equal(0, game.Run.Garbage());

        game.Pull(game.GoodPull);
        Assert.InRange(game.Run.Garbage(300), 0, 300);
        game.Throw(new Vector2(-0.8f, -2)); // high up
        // The lowest of five stretches counts, so a single allocation somewhere on the flight does
        // not spoil the result.
        Assert.InRange(Enumerable.Range(0, 5).Min(_ => Garbage()), 0, 300);

        long Garbage()
        {
            // The runtime's counter only grows, even when memory is collected, so the difference
            // is all that this thread has allocated. At 60 frames a second 0.1 seconds are 6
            // frames, hence bytes a frame.
            var before = GC.GetAllocatedBytesForCurrentThread();
            game.Run.Advance(0.1);
            return (GC.GetAllocatedBytesForCurrentThread() - before) / 6;
        }
    }

    /// <summary>
    /// Distance from a point to the nearest place on a leg, ends included. For the point (1, 1) and
    /// the leg from (0, 0) to (4, 0) the share is 4 / 16 = 0.25, the nearest place (1, 0) and the
    /// result 1.
    /// </summary>
    private static float Distance(Vector2 point, Vector2 from, Vector2 to)
    {
        var way = to - from;
        // The clamp keeps the nearest place on the leg when the point lies past an end. A ball
        // that rests gives a leg without length, where the division would yield NaN.
        var share = way == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0, 1);
        return Vector2.Distance(point, from + way * share);
    }

    /// <summary>
    /// Sits on the ball and notes its place at each physics step rather than each picture, so the
    /// legs stay short on slow devices too.
    /// </summary>
    private sealed class Track : Component
    {
        /// <summary>
        /// The list belongs to the test, which reads from the same one what is added here.
        /// </summary>
        public required List<Vector2> Way;

        protected override void OnPhysicsStep() => Way.Add(new Vector2(Object.WorldPosition.X, Object.WorldPosition.Y));
    }
}
