/*
 * Tests the parts that the mini-games share: frames and cameras that adapt to the window, panels,
 * level maps, smooth movement, pools, the level list, the purse, the curtain, the helping hand and
 * templates. Each test builds its own scene from JSON, plays it by Advance, Frame, Tap or Take,
 * and looks at the objects afterwards. Changes made from outside mostly go through run.Do. Local
 * functions such as LookIn and PressesIn repeat a step and a look, and what they find depends on
 * the calls before, so their order matters.
 */
using Corvane.Kindling.Framework;
using Lumenwise.Game.Media;
using Lumenwise.Game.MinigameKit;
using Lumenwise.Minigames.Bounce.Runner;
using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Tests.Minigames;

public sealed class KitTests
{
    /// <summary>
    /// In Level 1 the balloons stand in columns 1 and 3 of the middle row. The first row is empty,
    /// and the rest of the drawing is ground.
    /// </summary>
    private const string Levels = """
        {
          "ground": "ground", "legend": { "n": "balloon" },
          "levels": [ { "name": "Level 1", "map": [ "....", ".n=n", "====" ] }, { "name": "Level 2", "map": [ "n" ] } ]
        }
        """;

    /// <summary>
    /// The files lean on each other by name: the level names the ground and the balloon, the ground
    /// names the beam, and the beam claims the letter "=".
    /// </summary>
    private static readonly (string, string)[] files =
    [
        ("levels/balloons", Levels),
        ("templates/ground", """{ "name": "Ground", "TileMap": { "tiles": [ "beam" ] } }"""),
        ("templates/balloon", """{ "name": "Balloon" }"""),
        ("tiles/beam", """{ "letter": "=", "isSolid": true }"""),
    ];

    /// <summary>A card of 600 x 860 in a game that stands: as large as usual, but never cut. What lies behind it is covered to the edges, also when the window changes.</summary>
    [Theory]
    [InlineData(720, 1280, 1)]
    [InlineData(1280, 720, 1.42)]
    [InlineData(900, 1000, 1.42)]
    public void A_card_is_as_large_as_its_window_lets_it_be(int width, int height, double scale)
    {
        using var run = TestRun.Scene("""
            { "name": "Canvas", "Canvas": {}, "children": [ { "name": "Won", "Frame": { "hold": "All", "size": [0, 0] }, "UsualSize": { "height": 900 }, "children": [ { "name": "Shade", "Frame": { "hold": "All", "size": [0, 0] } } ] } ] }
            """);
        run.Do(() => (run.Screen.IsPortrait, run.Screen.IsWide, run.Screen.Window) = (true, true, new Point(width, height)));
        run.Advance(0.1);

        var shade = run.Root.Find("Shade")!;
        Assert.Equal(scale, run.Root.Find("Won")!.Scale.X, 0.01);
        // The shade is a child of the scaled card. If it simply took on a scale of 1.42, its far
        // corner would lie beyond that of the screen.
        Assert.Equal(0, Vector2.Distance(run.Screen.Size, shade.Frame!.InView.Max), 0.1);
    }

    /// <summary>Whoever drags the window into another shape finds all in its place, and finds it as it was when he drags it back.</summary>
    [Fact]
    public void An_upright_game_lies_down_in_a_window_that_lies()
    {
        using var run = TestRun.Scene("""
            { "name": "Room", "children": [
              { "name": "Camera", "Camera": { "height": 12.8 } },
              { "name": "Sides", "Sides": { "canLie": true }, "WhenWide": { "hides": [ "Shelf" ] }, "children": [ { "name": "Shelf" } ] },
              { "name": "Board", "at": [0, -2], "WhenWide": { "hold": "Right", "at": [-3, 0], "scale": [2, 2] } },
              { "name": "Hud", "Canvas": {}, "children": [ { "name": "Pause", "at": [-20, -10], "Frame": { "hold": "UpperRight", "size": [80, 80] }, "WhenWide": { "hold": "LowerLeft", "at": [20, 10], "size": [100, 100] } } ] }
            ] }
            """);
        var (board, pause) = (run.Root.Find("Board")!, run.Root.Find("Pause")!);
        run.Do(() => run.Screen.IsPortrait = true);

        // On a view 720 wide the button's middle is at 720 - 20 - 40 = 660 and 10 + 40 = 50.
        Assert.Equal((true, new Vector3(0, -2, 0), 1, new Vector2(660, 50)), LookIn(720, 1280));
        // Now it hangs at the lower left: 20 + 50 = 70 and 720 - 10 - 50 = 660. The board keeps 3
        // units from the right edge, which is at 6.4.
        Assert.Equal((false, new Vector3(3.4f, 0, 0), 2, new Vector2(70, 660)), LookIn(1280, 720));
        // A less wide window shows a higher view: 825 + 50 + 10 makes 885 points. The right edge
        // has come in to 5.9, and the board with it.
        Assert.Equal((false, new Vector3(2.9f, 0, 0), 2, new Vector2(70, 825)), LookIn(1024, 768));
        // The first window once more, in the same run: whatever WhenWide has changed must have
        // been put back.
        Assert.Equal((true, new Vector3(0, -2, 0), 1, new Vector2(660, 50)), LookIn(720, 1280));

        (bool HasShelf, Vector3 Board, float Scale, Vector2 Pause) LookIn(int width, int height)
        {
            run.Do(() => run.Screen.Window = new Point(width, height));
            run.Advance(0.1);
            var middle = pause.Frame!.InView.Middle;
            return (run.Root.Find("Shelf")!.Shown, Round(board.Position), board.Scale.X, new Vector2(MathF.Round(middle.X), MathF.Round(middle.Y)));
        }

        // Rounded, so that the tuples can be compared exactly in spite of small errors in the
        // floats.
        static Vector3 Round(Vector3 place) => new(MathF.Round(place.X, 2), MathF.Round(place.Y, 2), 0);
    }

    /// <summary>What hangs on two edges goes on keeping its distance from both, also if the window lay first; a camera sees as much as it is told to, and a wall that grows stands behind all of it.</summary>
    [Fact]
    public void A_list_a_camera_and_a_wall_fit_every_window()
    {
        using var run = TestRun.Scene("""
            { "name": "Room", "children": [
              { "name": "Sides", "Sides": { "canLie": true } },
              { "name": "Camera", "Camera": { "height": 8 }, "WhenWide": { "height": 7, "width": 8 } },
              { "name": "Wall", "WhenWide": { "grows": true } },
              { "name": "Hud", "Canvas": {}, "children": [ { "name": "List", "Frame": { "anchorMin": [0.5, 0], "anchorMax": [0.5, 1], "size": [700, -190] }, "WhenWide": { "size": [1100, -20] } } ] }
            ] }
            """);
        run.Do(() => run.Screen.IsPortrait = true);

        // The list's height is a difference to the view: 720 - 20 = 700. The camera sees the 7
        // units it is told to, and at this height the wall keeps its size.
        Assert.Equal((new Vector2(1100, 700), 7, 1), LookIn(1280, 720));
        // The view is 885 high here, so the list gets 865 and the wall grows by 885 / 720 = 1.229.
        Assert.Equal((new Vector2(1100, 865), 7, 1.229), LookIn(1024, 768));
        // 7 units of height would show just 7.78 of width, less than the 8 asked for. So the
        // camera goes up to 8 * 1062 / 1180 = 7.2. The wall grows by 1062 / 720 = 1.475.
        Assert.Equal((new Vector2(1100, 1042), 7.2, 1.475), LookIn(1180, 1062));
        // Upright comes last on purpose: the list must find its first size again, 700 wide and
        // 1280 - 190 = 1090 high, though the window lay before.
        Assert.Equal((new Vector2(700, 1090), 8, 1), LookIn(720, 1280));

        (Vector2 List, double Seen, double Wall) LookIn(int width, int height)
        {
            run.Do(() => run.Screen.Window = new Point(width, height));
            run.Advance(0.1);
            return (run.Root.Find("List")!.Frame!.Size, Math.Round(run.Stage.MainCamera!.WorldBounds.Size.Y, 3), Math.Round(run.Root.Find("Wall")!.Scale.Y, 3));
        }
    }

    /// <summary>Its buttons pass under a finger that is still busy with the game.</summary>
    [Fact]
    public void Nobody_presses_a_panel_that_is_on_its_way()
    {
        // The card is 4000 high, much more than the screen, so its button can be under the middle
        // while the card still moves. Then it is the panel that has to hold the tap back.
        using var run = TestRun.Scene("""
            {
              "name": "Canvas", "Canvas": {}, "children": [ {
                "name": "Panel", "Frame": { "hold": "All", "size": [0, 0] }, "DropPanel": { "card": "Card", "shade": "Shade" }, "children": [
                  { "name": "Shade", "Frame": { "hold": "All", "size": [0, 0], "isSolid": true }, "Shade": {} },
                  { "name": "Card", "Frame": { "size": [600, 4000] }, "children": [ { "name": "Again", "Frame": { "hold": "All", "size": [0, 0] }, "Button": {} } ] }
                ] } ]
            }
            """);
        var (panel, presses) = (run.Get<DropPanel>("Panel"), 0);
        run.Get<Button>("Again").Clicked += () => presses++;

        run.Do(panel.Open);
        // Taps 0.4 seconds after Open, when the panel is still on its way, and again after 0.8
        // seconds, when it has arrived.
        Assert.Equal(0, PressesIn(0.4));
        run.Advance(0.3);
        Assert.Equal(1, PressesIn(0.1));
        run.Do(panel.Close);
        // The presses are added up, so 1 means that the tap during the closing has not counted.
        Assert.Equal(1, PressesIn(0.4));

        int PressesIn(double seconds)
        {
            run.Advance(seconds);
            run.Tap(run.Screen.Size.X / 2, run.Screen.Size.Y / 2);
            return presses;
        }
    }

    [Fact]
    public void A_level_is_built_from_its_letters()
    {
        using var run = TestRun.Scene("""{ "name": "Room" }""", files);

        var level = run.Content.Find<LevelMaps>("balloons")!.Build(0, run.Scenes.Current);

        // A letter is one unit wide and high, rows go down from 0, and things stand in the middle
        // of their cell: column 1, row 1 gives (1.5, -1.5).
        Assert.Equal([new(1.5f, -1.5f, 0), new(3.5f, -1.5f, 0)], level.Children.Select(balloon => balloon.Position));
        // The area covers what has ground: the two lower rows, from -3 up to -1, across 4 columns.
        Assert.Equal(new Rectangle(0, -3, 4, 2), level.Get<TileMap>()!.Area);
    }

    /// <summary>Physics steps come 50 times a second.</summary>
    [Theory]
    [InlineData(60, 1)]
    [InlineData(144, 1)]
    [InlineData(144, 4)]
    public void What_physics_moves_goes_on_evenly_in_every_frame(int framesASecond, int size)
    {
        // Unsmoothed, the look would stand still in some frames and jump by 3 / 50 = 0.06 in
        // others. It should go 0.05 in each of 60 frames. The larger ball makes sure that the
        // parent's scale doesn't get into the distance.
        using var run = TestRun.Scene($$"""{ "name": "Room", "children": [ { "name": "Ball", "scale": [{{size}}, {{size}}], "Body": { "gravity": 0 }, "CircleCollider": {}, "children": [ { "name": "Look", "at": [0, 1], "SmoothLook": {} } ] } ] }""");
        run.Get<Body>("Ball").Velocity = new Vector2(3, 0);
        // Lets the movement settle before it is measured, here for half a second and then for one
        // second of frames.
        run.Advance(0.5);

        for (var i = 0; i < framesASecond; i++)
        {
            var before = run.Root.Find("Look")!.WorldPosition;
            run.Frame(1.0 / framesASecond);
            Assert.Equal(new Vector3(3f / framesASecond, 0, 0), run.Root.Find("Look")!.WorldPosition - before, (one, other) => Vector3.Distance(one, other) < 1e-3f);
        }
    }

    [Fact]
    public void What_physics_turns_turns_evenly_in_every_frame()
    {
        using var run = TestRun.Scene("""{ "name": "Room", "children": [ { "name": "Plane", "Body": { "gravity": 0 }, "CircleCollider": {}, "children": [ { "name": "Look", "turn": 10, "SmoothLook": {} } ] } ] }""");
        (run.Get<Body>("Plane").Velocity, run.Get<Body>("Plane").TurnSpeed) = (new Vector2(0, 3), 90);
        run.Advance(0.5);

        for (var i = 0; i < 60; i++)
        {
            var before = run.Root.Find("Look")!.WorldPlace;
            run.Frame(1 / 60.0);
            var now = run.Root.Find("Look")!.WorldPlace;
            // 90 degrees a second are 1.5 a frame. The look goes from about 55 to 145 degrees
            // during the loop, so the difference doesn't run into a full turn.
            Assert.Equal(1.5, now.Turn - before.Turn, 0.01);
            Assert.Equal(new Vector3(0, 0.05f, 0), now.Position - before.Position, (one, other) => Vector3.Distance(one, other) < 1e-3f);
        }
    }

    /// <summary>The plane's list of pilots bears the name of the tribes', and uses fewer projects.</summary>
    [Fact]
    public void A_class_of_the_village_comes_before_its_namesake_in_a_mini_game()
    {
        using var run = TestRun.Scene("""{ "name": "Square", "children": [ { "name": "Tribes", "hidden": true, "LeaderboardManager": {} } ] }""");
        // The type is written out in full because the short name, which the scene uses, belongs to
        // two classes.
        Assert.NotNull(run.Root.Find("Tribes")!.Get<Lumenwise.Game.Interface.Tribes.LeaderboardManager>());
    }

    /// <summary>New or used, it bursts where it is needed.</summary>
    [Fact]
    public void What_a_pool_gives_begins_where_it_is_needed()
    {
        // One particle without speed stays where it was born, so the middle of the bounds tells
        // its birthplace.
        using var run = TestRun.Scene("""{ "name": "Sky", "children": [ { "name": "Air", "Pool": {} }, { "name": "Spark", "Particles": { "burst": 1, "size": [1, 1], "speed": [0, 0] } } ] }""");
        // The first round gets a new spark; it is hidden at the end, so the second can use it
        // again. The middle is 0 in both places, so it is counted from the object. A particle left
        // behind at 20 would show up at -20 in the second round.
        foreach (var x in (int[])[20, 40])
        {
            var taken = run.Get<Pool>("Air").Take(run.Root.Find("Spark")!, new Vector3(x, 0, 0));
            Assert.Equal(0, taken.Get<Particles>()!.Bounds.Middle.X, 0.01);
            taken.Shown = false;
        }
    }

    /// <summary>Each of these games asks for them in a way of its own.</summary>
    [Theory]
    [InlineData(""" "MultipleObjectPooler": { "PoolTemplates": [ "leaf", "spark" ], "NumberOfObjectPooled": [ 1, 2 ], "PoolCanExpand": true } """, true)]
    [InlineData(""" "MultipleObjectPooler": { "PoolTemplates": [ "leaf", "spark" ], "NumberOfObjectPooled": [ 1, 2 ] } """, false)]
    [InlineData(""" "ObjectPooler": { "itemsToPool": [ { "objectToPool": "leaf", "amountToPool": 1 }, { "objectToPool": "spark", "amountToPool": 2, "shouldExpand": true } ] } """, true)]
    [InlineData(""" "ObjectPooler": { "itemsToPool": [ { "objectToPool": "leaf", "amountToPool": 1, "shouldExpand": true }, { "objectToPool": "spark", "amountToPool": 2 } ] } """, false)]
    [InlineData(""" "AdvancedObjectPooler": { "template": "spark", "initialize": 2, "allowGrowth": true } """, true)]
    [InlineData(""" "AdvancedObjectPooler": { "template": "spark", "initialize": 2 } """, false)]
    public void What_is_hidden_is_used_again_and_more_comes_only_where_it_may(string pooler, bool grows)
    {
        using var run = TestRun.Scene($$"""{ "name": "Sky", "children": [ { "name": "Air", {{pooler}} } ] }""", ("templates/leaf", """{ "name": "Leaf", "tag": "Leaf" }"""), ("templates/spark", """{ "name": "Spark", "tag": "Spark" }"""));
        run.Advance(0.1);
        run.Do(() =>
        {
            var (first, second) = (Take()!, Take()!);
            Assert.NotSame(first, second);
            Assert.Equal(grows, Take() is not null);

            second.Shown = false;
            Assert.Same(second, Take());
            second.Destroy();
            first.Shown = false;
            Assert.Same(first, Take());
        });

        GameObject? Take()
        {
            var taken = run.Root.Find("Air")!.Components.Single() switch
            {
                MultipleObjectPooler pool => pool.GetPooledObjectOfType("Spark"),
                Mirewold.ObjectPooler pool => pool.GetPooledObject("Spark"),
                _ => AdvancedObjectPooler.GetAvailableObject(run.Content.Template("spark")),
            };
            Assert.NotEqual(true, taken?.Shown);
            taken?.Shown = true;
            return taken;
        }
    }

    [Fact]
    public void Only_what_is_open_can_be_chosen()
    {
        using var run = TestRun.Scene("""
            { "name": "Menu", "Canvas": {}, "children": [ { "name": "Levels", "Frame": { "size": [800, 400] }, "GridLayout": {}, "LevelList": { "button": "entry", "count": 4 } } ] }
            """, ("templates/entry", """
            {
              "name": "Entry", "Frame": { "size": [100, 100] }, "Button": {}, "LevelSign": { "button": "Entry", "number": "Number", "padlock": "Lock", "stars": [ "Star" ] },
              "children": [ { "name": "Number", "Frame": {}, "Label": {} }, { "name": "Lock", "Frame": {} }, { "name": "Star", "Frame": {} } ]
            }
            """));
        List<int> chosen = [];
        var list = run.Get<LevelList>("Levels");
        (list.StarsOf, list.Chosen) = (level => level < 2 ? 1 - level : null, chosen.Add);
        run.Do(list.Refresh);

        foreach (var button in run.Root.FindAll<Button>())
            run.Do(button.Click);

        Assert.Equal([0, 1], chosen);
        Assert.Equal(3, run.Root.Branch().Count(thing => thing.Name is "Star" or "Lock" && thing.IsActive));
    }

    [Fact]
    public void Coins_that_were_found_are_kept_when_the_level_is_won()
    {
        using var run = TestRun.Scene("""{ "name": "Room", "Purse": { "key": "Coins", "isShared": true, "first": 100 } }""");
        run.Do(() =>
        {
            var purse = Purse.Instance;
            purse.Found += 3;
            Assert.False(purse.TryPay(101));
            purse.KeepFound();
            Assert.True(purse.TryPay(101));
        });

        Assert.Equal(2, run.Preferences.GetInt("Coins"));
    }

    [Fact]
    public void One_curtain_serves_all_scenes_and_leads_to_one_at_a_time()
    {
        using var run = TestRun.Scene("""
            { "name": "First", "children": [ {
              "name": "Black", "lives": "Visit", "Canvas": {},
              "children": [ { "name": "Cover", "Frame": {}, "Shade": { "colour": "#00000000" }, "Curtain": { "cover": "Cover" } } ]
            } ] }
            """, ("scenes/Second", """{ "name": "Second" }"""), ("scenes/Third", """{ "name": "Third" }"""));
        var curtain = run.Get<Curtain>("Cover");
        run.Clock.Hold(this); // as a panel does

        run.Do(() => curtain.LeadTo("Second"));
        run.Do(() => curtain.LeadTo("Third"));
        run.Advance(0.55);
        Assert.Equal(("Second", true), (run.Scenes.Current.Name, curtain.cover.colour.A > 200));

        run.Advance(0.6);
        Assert.Equal(("Second", 0), (run.Scenes.Current.Name, curtain.cover.colour.A));
        run.Do(() => curtain.LeadTo("Third"));
        run.Advance(0.6);
        Assert.Equal("Third", run.Scenes.Current.Name);
    }

    /// <summary>A finger that is down when it begins to watch has asked for it. Any other sends it away.</summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void The_helping_hand_comes_soon_after_the_touch_that_has_called_it(bool isTouchedAgain, bool isThere)
    {
        using var run = TestRun.Scene("""{ "name": "Room", "HelpingHand": { "hand": "Hand" }, "children": [ { "name": "Hand", "hidden": true }, { "name": "Card" } ] }""");
        run.Take(new PressEvent(0, Vector2.Zero));
        run.Advance(0.1);
        run.Do(() => run.Get<HelpingHand>("Room").Watch(() => (run.Root.Find("Card")!, null), atOnce: true));
        run.Advance(0.1);
        run.Take(new ReleaseEvent(0, Vector2.Zero));
        run.Advance(0.1);
        if (isTouchedAgain)
            run.Tap(5, 5);

        run.Advance(1.7);

        Assert.Equal(isThere, run.Root.Find("Hand")!.Shown);
    }

    [Fact]
    public void The_helping_hand_comes_to_whoever_only_rests_his_own_on_the_screen()
    {
        using var run = TestRun.Scene("""{ "name": "Room", "HelpingHand": { "hand": "Hand" }, "children": [ { "name": "Hand", "hidden": true }, { "name": "Card" } ] }""");
        run.Do(() => run.Get<HelpingHand>("Room").Watch(() => (run.Root.Find("Card")!, null), atOnce: false));
        run.Take(new PressEvent(0, new Vector2(640, 500)));
        run.Advance(11.5);
        Assert.True(run.Root.Find("Hand")!.Shown);
    }

    /// <summary>In the old place there may be something else by now.</summary>
    [Fact]
    public void The_helping_hand_goes_along_when_the_window_changes_its_shape()
    {
        using var run = TestRun.Scene("""
            { "name": "Room", "HelpingHand": { "hand": "Hand" }, "children": [ { "name": "Camera", "Camera": {} }, { "name": "Sides", "Sides": { "canLie": true } }, { "name": "Hand", "hidden": true }, { "name": "Card", "WhenWide": { "at": [3, 0] } } ] }
            """);
        run.Do(() => run.Screen.IsPortrait = true);
        run.Do(() => run.Get<HelpingHand>("Room").Watch(() => (run.Root.Find("Card")!, null), atOnce: true));
        run.Advance(1.8);
        var hand = run.Root.Find("Hand")!;
        Assert.Equal((true, 0), (hand.Shown, hand.Position.X));

        run.Do(() => run.Screen.Window = new Point(1280, 720));
        run.Advance(0.1);
        Assert.Equal((true, 3), (hand.Shown, hand.Position.X));
    }

    /// <summary>It came between any two jumps of a child at the keyboard.</summary>
    [Fact]
    public void The_helping_hand_leaves_alone_who_plays_by_keys()
    {
        using var run = TestRun.Scene("""{ "name": "Room", "HelpingHand": { "hand": "Hand" }, "children": [ { "name": "Hand", "hidden": true }, { "name": "Card" } ] }""");
        run.Do(() => run.Get<HelpingHand>("Room").Watch(() => (run.Root.Find("Card")!, null), atOnce: true));
        run.Advance(1);
        run.Take(new KeyEvent(Keys.Up, IsDown: true));
        run.Advance(0.1);
        run.Take(new KeyEvent(Keys.Up, IsDown: false));
        run.Advance(5);
        Assert.False(run.Root.Find("Hand")!.Shown);

        run.Advance(6);
        Assert.True(run.Root.Find("Hand")!.Shown);
    }

    [Fact]
    public void A_card_from_a_template_leads_where_the_scene_says()
    {
        using var run = TestRun.Scene(
            """
            { "name": "Room", "Canvas": {}, "children": [
              { "name": "Help", "hidden": true, "Frame": {}, "Panel": {} },
              { "template": "won", "Ways": { "next": [ { "on": "Help", "call": "Open" } ] } }
            ] }
            """,
            ("templates/won", """
            {
              "name": "Won", "Frame": {}, "Ways": { "nextButton": "Next", "againButton": "Again" },
              "children": [ { "name": "Next", "Frame": {}, "Button": {} }, { "name": "Again", "Frame": {}, "Button": {} } ]
            }
            """));

        run.Do(run.Get<Button>("Next").Click);

        Assert.Equal((true, false), (run.Root.Find("Help")!.IsActive, run.Root.Find("Again")!.IsActive));
    }
}
