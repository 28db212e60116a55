/*
 * Plays the flight, the level after all digging, and checks winning, losing, steering, being hit,
 * helpers and what remains afterwards. Most tests start DigGame at level 46 and take the newest
 * Craft as the one in play; since a lost flight begins anew with another Craft, comparing the two
 * tells whether a flight was lost. Where steering or hits matter, the test first waits until the
 * craft is enabled. In the view 100 points are one unit across, with 0 at 640, which is how the
 * pointer places below lead to the expected ones.
 */
using Corvane.Flying;
using Corvane.Kindling.Framework;
using Corvane.Kindling.SpriteSystem;
using Corvane.Kindling.VisualEffects;
using Corvane.SimpleGameUI;

namespace Lumenwise.Tests.Minigames;

/// <summary>The flight comes after all digging.</summary>
public sealed class FlyingLevelTests
{
    private const int Flight = 46;
    /// <summary>
    /// What progress stands at when a flight begins. It changes with the number of foes in the
    /// level.
    /// </summary>
    private const int Foes = 17;

    /// <summary>With a finger that comes up to two and a half seconds late.</summary>
    [Theory]
    [InlineData(1, 60, 0.6)]
    [InlineData(2, 60, 1.2)]
    [InlineData(3, 25, 0.6)]
    [InlineData(4, 144, 0.6)]
    public void A_child_flies_through_at_the_first_try(int seed, double framesASecond, double late)
    {
        using var game = new DigGame(Flight, framesASecond);
        game.Play();
        // The delays lie between late and twice that: 1.2 gives 1.2 to 2.4 seconds.
        FlyingChild child = new(seed, late, 2 * late);
        var craft = game.Run.Newest<Craft>()!;
        var isBright = false;

        while (game.Run.Newest<Craft>() is { } flying)
        {
            // Another craft would mean that the flight was lost and has begun again, so this is
            // what makes it the first try.
            Assert.Same(craft, flying);
            child.Play(game);
            // Both are shown together only for part of the flight, so it is noted in each frame
            // whether they have been seen.
            isBright |= game.IsShown("LanternSmile") && game.IsShown("Parade");
        }

        Assert.True(isBright);

        game.Until(() => !game.Shell.isLoading);
        // The flight is the last level, and after it comes the first one.
        Assert.Equal("Dig1", game.Scene);
        Assert.InRange(game.Score, 10 * 12 + 30 * 5, 900);
    }

    /// <summary>Nothing is lost with it: the same flight begins anew, by itself.</summary>
    [Fact]
    public void Whoever_loses_flies_again()
    {
        using var game = new DigGame(Flight);
        game.Play();
        var first = game.Run.Newest<Craft>()!;
        var lives = Lives(game);
        // With 1 left, the next hit ends the flight, and nobody steers away from it.
        game.Run.Do(() => first.structuralIntegrity = 1);

        game.Until(() => game.Run.Newest<Craft>() is { } next && next != first && !game.Shell.isLoading, patience: 90);

        // The new craft is whole again with 3, and the lost flight has cost none of the player's
        // lives.
        Assert.Equal(("DigFly", 3, lives), (game.Scene, game.Run.Newest<Craft>()!.structuralIntegrity, Lives(game)));
        Assert.False(game.IsShown("GameOverScreen"));
        // The foes are counted afresh: none of the old flight may be left in the number, nor any
        // be missing.
        game.Run.Do(() => Assert.Equal(Foes, PlayerData.progress));
    }

    /// <summary>Neither a button nor a key is held. Over a button the pointer means the button.</summary>
    [Fact]
    public void The_craft_comes_to_the_mouse()
    {
        using var game = new DigGame(Flight);
        game.Play();
        var craft = game.Run.Newest<Craft>()!.Object;
        game.Until(() => craft.Get<Craft>()!.Enabled);
        Assert.Equal(0, craft.Position.X);

        // The pointer only moves and nothing is pressed. 840 is 200 points right of the middle, so
        // the craft comes to 2.
        game.Run.Take(new MoveEvent(0, new Vector2(840, 460)));
        game.Wait(2);
        Assert.InRange(Vector3.Distance(new Vector3(2, -0.7f, 0), craft.Position), 0, 0.01f);

        // 1220 would be far to the right, at 5.8. As a button is there, the craft has to stay at
        // 2.
        game.Run.Take(new MoveEvent(0, new Vector2(1220, 54)));
        game.Wait(1);
        Assert.Equal(2, craft.Position.X, 0.01f);
    }

    /// <summary>He holds it still for a while, as the craft is where he wants it: at the side, too, and if his finger has come down there.</summary>
    [Theory]
    [InlineData(640, 460, 840, 2)]
    [InlineData(640, 460, 1240, 4.3f)]
    [InlineData(1220, 300, 1240, 4.3f)]
    public void Whoever_steers_with_one_finger_may_tap_with_another(float fromX, float fromY, float x, float place)
    {
        // 840 is 2 units from the middle. 1240 would be 6, but the craft stops at the side, at
        // about 4.3. In the last case the finger already comes down near that side.
        using var game = new DigGame(Flight);
        game.Play();
        var craft = game.Run.Newest<Craft>()!.Object;
        game.Until(() => craft.Get<Craft>()!.Enabled);
        game.Run.Take(new PressEvent(0, new Vector2(fromX, fromY)));
        game.Run.Take(new MoveEvent(0, new Vector2(x, 460)));
        game.Wait(2.5);
        // A second finger taps far to the left while the first stays down. The craft must neither
        // go there nor lose the first finger, which steers it again below.
        game.Run.Take(new PressEvent(1, new Vector2(300, 600)));
        game.Wait(0.2);
        game.Run.Take(new ReleaseEvent(1, new Vector2(300, 600)));
        game.Wait(0.5);
        Assert.Equal(place, craft.Position.X, 0.2f);

        game.Run.Take(new MoveEvent(0, new Vector2(740, 460)));
        game.Wait(1.5);
        Assert.Equal(1, craft.Position.X, 0.01f);
    }

    /// <summary>Small children tap on whatever they want to hit.</summary>
    [Fact]
    public void The_craft_does_not_run_into_whom_a_finger_points_at()
    {
        using var game = new DigGame(Flight);
        game.Play();
        game.Until(() => game.Run.Newest<Craft>() is { Enabled: true });
        var craft = game.Run.Newest<Craft>()!;
        var beetle = game.Run.Content.Template("flying/beetle")!.Copy(game.Run.Scenes.Current, new Vector3(1.5f, 2, 0));
        var nearest = float.MaxValue;

        // A little beside the beetle, which is at 1.5 and 2, as a small finger seldom hits the
        // middle.
        var at = game.Run.Stage.MainCamera!.ToView(new Vector2(1.8f, 2.1f));
        game.Run.Tap(at.X, at.Y);
        game.Until(() =>
        {
            // Taken in the condition, so the smallest distance of the whole approach is known and
            // not just the last one.
            nearest = MathF.Min(nearest, Vector3.Distance(craft.Object.WorldPosition, beetle.WorldPosition));
            return beetle.IsDestroyed;
        });

        // Near enough to reach the beetle, but never closer than 1.5. The three hearts show that
        // it wasn't touched.
        Assert.InRange(nearest, 1.5f, 2.5f);
        Assert.Equal(3, craft.structuralIntegrity);
    }

    /// <summary>The button that ends the pause is in the middle of the cave, where the bats are.</summary>
    [Fact]
    public void After_a_pause_the_craft_is_still_where_it_was()
    {
        using var game = new DigGame(Flight);
        game.Play();
        game.Run.Take(new MoveEvent(0, new Vector2(740, 560)));
        game.Wait(2);
        var craft = game.Run.Newest<Craft>()!.Object;
        // Kept before the taps on the two buttons, since they put the pointer somewhere else. The
        // craft must not follow it there.
        var place = craft.Position;
        Assert.Equal(1, place.X, 0.01f);

        game.Tap("PauseButton");
        game.Wait(0.5);
        game.Tap("GoOn");
        game.Wait(1);

        Assert.InRange(Vector3.Distance(place, craft.Position), 0, 0.01f);
    }

    [Fact]
    public void Whatever_hits_the_craft_costs_one_heart_and_then_it_has_a_rest()
    {
        using var game = new DigGame(Flight);
        game.Play();
        game.Until(() => game.Run.Newest<Craft>() is { Enabled: true });
        var craft = game.Run.Newest<Craft>()!;

        game.Run.Do(() =>
        {
            craft.OnStructuralFailure(null); // as a beam does
            Assert.Equal(2, craft.structuralIntegrity);
            // In the same moment as the first hit, so it falls into the rest and costs nothing: 2
            // stays 2.
            craft.OnStructuralFailure(null);
            Assert.Equal(2, craft.structuralIntegrity);
        });
        // After two seconds the rest is over. A beetle put right onto the craft costs the next
        // heart, and is gone itself.
        game.Wait(2);
        var beetle = game.Run.Content.Template("flying/beetle")!.Copy(game.Run.Scenes.Current, craft.Object.WorldPosition);
        game.Wait(0.1);

        Assert.Equal(1, craft.structuralIntegrity);
        Assert.True(beetle.IsDestroyed);
    }

    /// <summary>A beetle brings it, in a box.</summary>
    [Fact]
    public void A_firefly_joins_the_craft()
    {
        using var game = new DigGame(Flight);
        game.Play();
        var craft = game.Run.Newest<Craft>()!;

        game.Run.Content.Template("flying/box")!.Copy(game.Run.Scenes.Current, craft.Object.WorldPosition + new Vector3(1.5f, 1, 0));
        game.Until(() => game.Run.Newest<LaserSpawner>() is not null);
        // The helper has come with the box. Now a beetle four units above gives it something to
        // shoot at, and the first Laser is the proof that it does.
        game.Run.Content.Template("flying/beetle")!.Copy(game.Run.Scenes.Current, craft.Object.WorldPosition + new Vector3(0, 4, 0));

        game.Until(() => game.Run.Newest<Laser>() is not null);
    }

    [Fact]
    public void The_big_light_sends_all_home_once()
    {
        using var game = new DigGame(Flight);
        game.Play();
        game.Until(() => game.IsShown("BigLight"), patience: 60);
        // Makes sure that there is something to send home, or the empty list below would prove
        // nothing.
        game.Run.Do(() => Assert.NotEmpty(Nukeable.list));

        game.Tap("BigLight");
        game.Frame();

        // The button goes with its use, so it can't be tapped a second time.
        Assert.False(game.IsShown("BigLight"));
        game.Run.Do(() => Assert.Empty(Nukeable.list));
    }

    [Fact]
    public void Whoever_leaves_in_flight_leaves_nothing_behind()
    {
        using var game = new DigGame(Flight);
        game.Play();
        // Long enough for the flight to be under way before it is left.
        game.Wait(12);

        game.Run.Do(() => game.Run.Visit.End());
        game.Run.Open("Outside");

        Assert.Empty(game.Run.Root.FindAll<SpriteColliderBase>());
        // These counters belong to their classes and not to a scene, so they would outlive it and
        // falsify the next game if leaving didn't clear them.
        game.Run.Do(() => Assert.Equal((0, 0, 0), (PlayerData.progress, SpawnerBase.count, SpriteColliderBase.Group.list.Count)));
    }

    /// <summary>Nobody steers: the flight is lost and begins anew, again and again. If luck wins one, it is flown again, too.</summary>
    [Fact]
    public void Nothing_grows_from_flight_to_flight()
    {
        const int flights = 8;
        using var game = new DigGame(Flight, framesASecond: 25);
        game.Play();
        var craft = game.Run.Newest<Craft>();
        List<int> objects = [];

        while (objects.Count < flights)
        {
            // An hour on the game's own clock, so that a flight that never begins anew ends in a
            // clear message instead of an endless loop.
            Assert.True(game.Run.Clock.RealTime < 3600, $"There were only {objects.Count} flights.");
            game.Frame();
            if (game.Scene != "DigFly" && !game.Shell.isLoading)
                game.Run.Do(() =>
                {
                    // The flight was won and another level has come. The stored number counts from
                    // 0, so 45 means level 46, and replaying leads back into the flight.
                    game.Run.Preferences.Set(SimpleGameUI.LevelKey, Flight - 1);
                    game.Shell.ReplayButton();
                });
            // Counts once for each new craft, and only after loading, so that the numbers are
            // taken at the same point of every flight.
            if (game.Run.Newest<Craft>() is not { } next || next == craft || game.Shell.isLoading)
                continue;

            craft = next;
            objects.Add(game.Run.Root.Branch().Count());
        }

        // Between the first and the last of eight counts ten objects more are allowed. One that
        // stayed behind in large numbers each time would go beyond that.
        Assert.InRange(objects[^1], 0, objects[0] + 10);
    }

    /// <summary>
    /// The lives of all players together, read inside Run.Do and handed out through a local.
    /// </summary>
    private static int Lives(DigGame game)
    {
        var lives = 0;
        game.Run.Do(() => lives = PlayerData.CountAllLives());
        return lives;
    }
}
