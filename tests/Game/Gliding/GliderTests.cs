/*
 * Flies the glider through the shipped scenes and checks steering, the gift at the end, the
 * friends on the way, and leaving or closing in mid-flight. Fly opens the Glider scene directly
 * and suits tests of the flight itself, while ToSkyHook prepares the yard for those that start
 * with a tap on the glider there. Input goes in as press, move, release and motion events for
 * numbered fingers, and takes effect as the run advances. Place and Way then read the result from
 * the position of the Flyer.
 */
using Lumenwise.Game.Gliding;

namespace Lumenwise.Tests.Game;

/// <summary>Over the village, as it is shipped.</summary>
public sealed class GliderTests
{
    /// <summary>
    /// The inventory number of the gift, compared with both the selected item and the count in the
    /// bag.
    /// </summary>
    private const int Cotton = 111;
    private const float Edge = 0.01f;

    private static readonly Vector3 level = new(0, 0, -1);
    /// <summary>
    /// Tilted by about 30 degrees to the side: the sine is 0.5 and the cosine about 0.87, so it is
    /// as long as level.
    /// </summary>
    private static readonly Vector3 leaning = new(0.5f, 0, -0.87f);

    [Theory]
    [InlineData("ArrowLeft", -1, 0)]
    [InlineData("ArrowRight", 1, 0)]
    [InlineData("ArrowUp", 0, 1)]
    [InlineData("ArrowDown", 0, -1)]
    public void An_arrow_steers_the_way_it_points_and_never_out_of_the_picture(string arrow, int x, int y)
    {
        using var run = Fly();
        var start = Place(run);

        Press(run, arrow);
        run.Advance(0.3);
        var way = Place(run) - start;
        // The other axis must give exactly 0, so an arrow may not drift sideways at all.
        Assert.Equal((x, y), (Math.Sign(way.X), Math.Sign(way.Y)));

        // Four seconds are meant to carry it to the edge, where it has to stop although the arrow
        // is still held.
        run.Advance(4);
        var last = Place(run);
        Assert.InRange(last.X, -4.5f - Edge, 4.5f + Edge);
        Assert.InRange(last.Y, -2.3f - Edge, 2.3f + Edge);
        // The finger is lifted far from the arrow, and that must end the steering all the same.
        run.Take(new ReleaseEvent(0, Vector2.Zero));
        run.Advance(0.5);
        Assert.Equal(last, Place(run));
    }

    /// <summary>A second finger, and a thumb that is not lifted on its way to the next arrow.</summary>
    [Fact]
    public void An_arrow_that_is_still_held_goes_on_when_another_is_let_go()
    {
        using var run = Fly();
        Press(run, "ArrowRight", finger: 0);
        Press(run, "ArrowUp", finger: 1);
        // Only finger 1 is lifted, so the arrow under finger 0 takes over again.
        run.Take(new ReleaseEvent(1, Middle(run, "ArrowUp")));
        Assert.Equal((1, 0), Way(run));

        // There is no new press: sliding onto another arrow is enough to change direction.
        run.Take(new MoveEvent(0, Middle(run, "ArrowDown")));
        Assert.Equal((0, -1), Way(run));

        run.Take(new ReleaseEvent(0, Middle(run, "ArrowDown")));
        Assert.Equal((0, 0), Way(run));
    }

    [Fact]
    public void The_stick_pulls_the_glider_along_and_leaves_it_there()
    {
        using var run = Fly();
        var start = Place(run);

        var at = Press(run, "Joystick");
        run.Take(new MoveEvent(0, at + new Vector2(30, -40)));
        run.Advance(0.4);
        run.Take(new ReleaseEvent(0, at));
        run.Advance(0.1);
        var way = Place(run) - start;
        // The pull was 30 across and 40 along the view, hence 4/3. The ratio is positive although
        // the pull was (30, -40), because the view's y runs against that of the world.
        Assert.Equal(4f / 3, way.Y / way.X, 0.02f);

        // Unlike tilting, the stick does not bring the glider back once it is let go.
        run.Advance(1);
        Assert.Equal(start + way, Place(run));
    }

    [Fact]
    public void Turning_the_device_steers_and_held_level_it_comes_back()
    {
        using var run = Fly(MotionSensors.Gyroscope);
        var start = Place(run);
        Assert.False(run.Root.Find("Joystick")!.IsActive);

        // Its sensor needs a moment.
        run.Take(new MotionEvent(leaning, new Vector3(0, 90, 0)));
        run.Advance(0.5);
        Assert.Equal(start, Place(run));
        // After 1.1 seconds in all it must have moved, so the wait for the sensor ends between
        // these two checks.
        run.Advance(0.6);
        Assert.True(Place(run).X > start.X + 0.5f);

        // An arrow adds to it.
        var (before, height) = (Place(run).X, Place(run).Y);
        Press(run, "ArrowUp");
        run.Advance(0.2);
        run.Take(new ReleaseEvent(0, Vector2.Zero));
        run.Advance(0.02);
        // X grows through the tilt and Y through the arrow, which shows that neither replaces the
        // other.
        Assert.True(Place(run).X > before && Place(run).Y > height);

        // The device is still leaning but no longer turning, so the glider has to stay where it is
        // rather than fly on.
        run.Take(new MotionEvent(leaning, Vector3.Zero));
        run.Advance(0.1);
        var there = Place(run);
        run.Advance(1);
        Assert.Equal(there, Place(run));
        // Only holding it level leads back to the start, within a tolerance of 0.02.
        run.Take(new MotionEvent(level, Vector3.Zero));
        run.Advance(3);
        Assert.InRange(Vector2.Distance(start, Place(run)), 0, 0.02f);
    }

    [Fact]
    public void Who_can_tilt_may_take_the_stick_instead()
    {
        using var run = Fly(MotionSensors.Gyroscope);
        var start = Place(run);
        run.Take(new MotionEvent(leaning, new Vector3(0, 90, 0)));
        run.Advance(1.5);
        Assert.NotEqual(start, Place(run));

        Press(run, "ToStick");
        run.Take(new ReleaseEvent(0, Middle(run, "ToStick")));
        run.Advance(0.5);
        // Choosing the stick takes the glider back to the start, although the last motion event
        // still says it is turning.
        Assert.Equal((start, true, true), (Place(run), run.Root.Find("Joystick")!.IsActive, run.Root.Find("ToTilting")!.IsActive));

        Press(run, "ToTilting");
        run.Take(new ReleaseEvent(0, Middle(run, "ToTilting")));
        // The wait for the sensor begins anew: nothing moves after 0.7 seconds, but it does after
        // 1.4, without another motion event.
        run.Advance(0.7);
        Assert.Equal((start, false), (Place(run), run.Root.Find("Joystick")!.IsActive));
        run.Advance(0.7);
        Assert.NotEqual(start, Place(run));
    }

    [Theory]
    [InlineData(MotionSensors.None, true, true)]
    [InlineData(MotionSensors.None, false, false)]
    [InlineData(MotionSensors.Gyroscope, true, true)]
    [InlineData(MotionSensors.Gyroscope, false, true)]
    public void The_scene_knows_whether_there_is_anything_to_steer_with(MotionSensors sensors, bool hasStick, bool isSteerable)
    {
        using var run = Fly(sensors);

        run.Call("Steering.UIButtonControls.ToggleJoystick", hasStick);
        run.Advance(0.1);

        // The scene reads this from variable 0 of the Flyer's own list. It is false only when both
        // the sensor and the stick are missing.
        Assert.Equal(isSteerable, run.Get<Variables>("Flyer").list.GetBool(0));
        // The choice between stick and tilting depends on the sensor alone, not on whether the
        // stick is shown.
        Assert.Equal(sensors != MotionSensors.None, run.Root.Find("Choice")!.IsActive);
    }

    /// <summary>Somebody pulls and taps anywhere, or nobody does anything: the gift is his all the same.</summary>
    [Theory]
    [InlineData(25, 0)]
    [InlineData(60, 1)]
    [InlineData(60, 2)]
    [InlineData(144, 3)]
    public void Every_flight_ends_with_a_gift(int framesASecond, int seed)
    {
        using var run = Fly();
        var (chance, start) = (new Random(seed), run.Clock.GameTime);
        // The limit of 60 seconds only keeps a flight that never ends from hanging the test; the
        // range below then fails.
        while (run.Scenes.Current.Name == "Glider" && run.Clock.GameTime < start + 60)
        {
            // Not home: that would be another story.
            Vector2 Anywhere() => new(chance.Next(1280), chance.Next(130, 720));
            // Seed 0 is the child who does nothing, so it never presses.
            if (seed > 0 && run.Clock.Frame % 20 == 0)
            {
                run.Take(new PressEvent(0, Anywhere()));
                run.Take(new MoveEvent(0, Anywhere()));
            }

            // A press in frame 0 of each twenty is held until frame 15. With seed 0 these are
            // releases without any press, which must do no harm.
            if (run.Clock.Frame % 20 == 15)
                run.Take(new ReleaseEvent(0, Anywhere()));
            run.Frame(1.0 / framesASecond);
        }

        Assert.InRange(run.Clock.GameTime - start, 30, 45);
        Assert.Equal(("QEV_SkyHookKnightsYard", Cotton), (run.Scenes.Current.Name, run.Newest<RuntimeInventory>()!.Selected));
    }

    /// <summary>Three fingers at once, on whatever there is: he rests, turns round, comes again.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void An_impatient_child_breaks_nothing_and_gets_his_gift_in_the_end(int seed)
    {
        using var run = Begin(MotionSensors.None);
        ToSkyHook(run);
        var (chance, flights, wasFlying) = (new Random(seed), 0, false);
        for (var end = run.Clock.RealTime + 300; run.Clock.RealTime < end; run.Advance(chance.NextDouble() * 0.4))
        {
            var isFlying = run.Scenes.Current.Name == "Glider";
            // Counts only the change from another scene to the Glider, so wasFlying must be
            // updated after this line.
            flights += isFlying && !wasFlying ? 1 : 0;
            wasFlying = isFlying;
            // PlayOn is listed twice, so a paused flight is resumed more often than it is paused.
            string[] liked = ["Joystick", "ArrowUp", "ArrowDown", "ArrowLeft", "ArrowRight", "PauseFlight", "PlayOn", "PlayOn"];
            // In the yard the child only goes for the glider. In the air one touch in forty is for
            // the way home, so that most flights can go on.
            var thing = run.Root.Find(!isFlying ? "Glider" : chance.Next(40) == 0 ? "BackHome" : liked[chance.Next(liked.Length)]);
            // A hidden or missing thing cannot be touched, so a random point is taken instead. In
            // the air that also happens one time in three.
            var at = thing is { IsActive: true } && (!isFlying || chance.Next(3) > 0) ? run.At(thing) : new Vector2(chance.Next(1280), chance.Next(130, 720));
            var finger = chance.Next(3);
            // Press, move and release are equally likely for each finger, so they also come in
            // orders no real hand would make.
            run.Take(chance.Next(3) switch { 0 => new PressEvent(finger, at), 1 => new MoveEvent(finger, at), _ => new ReleaseEvent(finger, at) });
        }

        Assert.InRange(flights, 2, 20);
        // Fingers left down by the random touches would go on steering in the last flight.
        for (var finger = 0; finger < 3; finger++)
            run.Take(new ReleaseEvent(finger, Vector2.Zero));
        ToSkyHook(run);
        run.Call("Glider.Hotspot.Tap");
        run.Until(() => run.Scenes.Current.Name == "Glider");
        // 45 seconds is also the longest flight that Every_flight_ends_with_a_gift allows.
        run.Advance(45);
        Assert.Equal(("QEV_SkyHookKnightsYard", Cotton), (run.Scenes.Current.Name, run.Newest<RuntimeInventory>()!.Selected));
    }

    /// <summary>Also by a child who only looks on.</summary>
    [Fact]
    public void Friends_greet_the_glider_once_when_it_comes_near()
    {
        using var run = Fly();
        // Keeps the sequence of animation states for each friend; a state is added only when it
        // differs from the last one.
        var friends = run.Get<Flight>("Glider").friends.ToDictionary(friend => friend, _ => new List<string>());
        // The buttons are hidden when the flight is over, which ends the watching.
        while (run.Root.Find("Buttons")!.IsActive)
        {
            run.Advance(0.05);
            foreach (var (friend, seen) in friends)
                if (friend.Object.Get<Animator>()!.State is { } state && seen.LastOrDefault() != state)
                    seen.Add(state);
        }

        Assert.Equal(["glide", "loop", "glide"], friends[run.Get<Lively>("RedBird")]);
        // Exactly three entries mean resting, greeting and resting again. A second greeting would
        // make it five.
        Assert.All(friends, friend => Assert.Equal([friend.Value[0], friend.Key.state, friend.Value[0]], friend.Value));
    }

    [Fact]
    public void The_way_back_leads_home_at_any_time()
    {
        using var run = Fly();
        Press(run, "BackHome");
        run.Take(new ReleaseEvent(0, Middle(run, "BackHome")));
        run.Until(() => run.Scenes.Current.Name == "QEV_SkyHookKnightsYard");
        // Whoever turns back early gets no gift.
        Assert.Equal(0, run.Newest<RuntimeInventory>()!.Count(Cotton));
    }

    /// <summary>Up there nothing can be saved.</summary>
    [Fact]
    public void Who_closes_the_window_in_the_air_is_back_at_the_sky_hook_and_flies_anew()
    {
        // Both runs use this folder, so the second finds what the first left behind when it was
        // closed.
        var folder = Directory.CreateTempSubdirectory().FullName;
        using (var run = Begin(MotionSensors.None, folder))
        {
            ToSkyHook(run);
            run.Call("Glider.Hotspot.Tap");
            run.Until(() => run.Scenes.Current.Name == "Glider");
            SaveSystem.SayGoodbye(run);
            run.Frame(0.02);
        }

        using var next = Begin(MotionSensors.None, folder);
        // Starts somewhere else, so that only the loaded game can lead to the sky hook.
        next.Open("QEV_PlayerHome");
        next.Do(() => Assert.True(SaveSystem.Instance.TryLoad(0)));
        next.Frame(0.02);
        Assert.Equal(("QEV_SkyHookKnightsYard", 20), (next.Scenes.Current.Name, next.Story.CurrentGoal));
        // Nobody taps the glider here: the loaded story takes off by itself.
        next.Until(() => next.Scenes.Current.Name == "Glider");
        Directory.Delete(folder, recursive: true);
    }

    private static Run Begin(MotionSensors sensors, string folder = "") =>
        new(new ContentFolder(TestRun.ContentFolder()).Read, TestRun.Components) { Sensors = sensors, DataFolder = folder };

    private static void ToSkyHook(Run run)
    {
        run.Open("QEV_SkyHookKnightsYard");
        run.Do(() => run.Story.CurrentGoal = 20);
        // The scene is opened a second time so that it begins with goal 20 already set.
        run.Open("QEV_SkyHookKnightsYard");
        run.Advance(1);
    }

    /// <summary>
    /// The caller owns the run and has to dispose it. The first frame is already played, so the
    /// scene can be read at once.
    /// </summary>
    private static Run Fly(MotionSensors sensors = MotionSensors.None)
    {
        var run = Begin(sensors);
        run.Open("Glider");
        run.Frame(0.02);
        return run;
    }

    private static Vector2 Place(Run run) => new(run.Root.Find("Flyer")!.WorldPosition.X, run.Root.Find("Flyer")!.WorldPosition.Y);

    /// <summary>Where it flies now.</summary>
    private static (int X, int Y) Way(Run run)
    {
        // One frame lets the event just taken have its effect, so that the old direction is not
        // measured too.
        run.Frame(0.02);
        var before = Place(run);
        run.Advance(0.2);
        var way = Place(run) - before;
        return (Math.Sign(way.X), Math.Sign(way.Y));
    }

    private static Vector2 Middle(Run run, string button)
    {
        var thing = run.Root.Find(button)!;
        return thing.Frame!.InView.Middle;
    }

    /// <summary>
    /// The finger stays down until the test sends a release for it. Unlike PressOn, this does not
    /// check whether something lies over the button.
    /// </summary>
    private static Vector2 Press(Run run, string button, int finger = 0)
    {
        var at = Middle(run, button);
        run.Take(new PressEvent(finger, at));
        run.Frame(0.02);
        return at;
    }
}
