/*
 * Lets tweens move objects while the tests pass the time by hand, and checks where the objects
 * stand and which callbacks given to Then have come. A tween made from an object starts by itself
 * and goes on with the frames, unless it is put into a Sequence, which plays it in its turn; a
 * TweenAnimation is one authored in the scene. Eases and damping are tried as plain functions,
 * without a run.
 */
namespace Lumenwise.Tests;

public sealed class TweenTests
{
    [Theory]
    [InlineData("once", 0.99, false, 1)]
    [InlineData("once", 1, true, 1)]
    [InlineData("yoyo", 2.99, false, 0.98)]
    [InlineData("yoyo", 3, true, 1)]
    [InlineData("yoyo 2", 2, true, 0)]
    [InlineData("endless", 9.5, false, 0.5)]
    [InlineData("late", 1.5, false, 0.5)]
    public void A_loop_is_one_leg(string kind, double seconds, bool hasEnded, float x)
    {
        using var run = TestRun.Start();
        // At 100 frames a second the ball goes 0.01 in each, hence the tolerance of 0.011. Yoyo(3)
        // takes three seconds, to 1, back to 0 and to 1 again, while Yoyo(2) ends at 0.
        run.Clock.FrameRate = 100;
        var ball = new GameObject("Ball", run.Root);
        var ends = 0;
        var tween = ball.TweenX(1, 1).Eased(Ease.Linear).Then(() => ends++);
        _ = kind switch { "yoyo" => tween.Yoyo(3), "yoyo 2" => tween.Yoyo(2), "endless" => tween.Repeat(), "late" => tween.After(1), _ => tween };

        run.Advance(seconds);

        Assert.Equal((hasEnded, hasEnded ? 1 : 0), (tween.HasEnded, ends));
        Assert.Equal(x, ball.Position.X, 0.011);
    }

    [Fact]
    public void Stopping_is_no_end_and_completing_is_one()
    {
        using var run = TestRun.Start();
        var ball = new GameObject("Ball", run.Root);
        List<string> ends = [];
        ball.TweenX(4, 1).Then(() => ends.Add("stopped"));
        run.Advance(0.5);
        ball.StopTweens();
        var stoppedAt = ball.Position.X;
        var tween = ball.TweenPosition(new Vector3(0.1f, 0.7f, 0), 1).Then(() => ends.Add("completed"));
        ball.TweenTurn(360, 1).Repeat().Named("spin");
        // The spin repeats without end and so has nothing to complete. The position jumps to its
        // target and its callback comes, but the spin turns on until it is stopped by name.
        ball.CompleteTweens();
        run.Advance(0.1);

        Assert.InRange(stoppedAt, 1, 3.9f);
        Assert.Equal(new Vector3(0.1f, 0.7f, 0), ball.Position);
        Assert.Equal(["completed"], ends);
        Assert.NotEqual(0, ball.Turn);

        run.Tweens.Stop("spin");
        // It sets out from stoppedAt again, where it first began, not from the target where the
        // ball lies now. That is why x is above 0.11 a moment later.
        tween.Restart();
        run.Advance(0.1);
        Assert.InRange(ball.Position.X, 0.11f, 4);
        run.Advance(1);

        Assert.Equal(["completed", "completed"], ends);
    }

    [Fact]
    public void It_ends_with_its_target_but_goes_on_while_that_is_hidden()
    {
        using var run = TestRun.Start();
        var (hidden, gone) = (new GameObject("Hidden", run.Root), new GameObject("Gone", run.Root));
        var ends = 0;
        hidden.TweenX(1, 1).Then(() => ends++);
        // Ten instead of one tells the callbacks apart: a sum of 1 means that the destroyed one
        // never reported an end.
        gone.TweenX(1, 1).Then(() => ends += 10);
        hidden.Shown = false;
        gone.Destroy();

        run.Advance(1.1);

        Assert.Equal((1, 1), (ends, hidden.Position.X));
    }

    [Fact]
    public void Game_time_and_real_time_differ_in_a_pause()
    {
        using var run = TestRun.Start();
        var (game, real) = (new GameObject("Game", run.Root), new GameObject("Real", run.Root));
        game.TweenX(1, 1);
        real.TweenX(1, 1).InRealTime();
        run.Clock.Scale = 0;

        run.Advance(1.1);

        Assert.Equal((0, 1), (game.Position.X, real.Position.X));
    }

    [Fact]
    public void Ways_to_say_where_to()
    {
        using var run = TestRun.Start();
        var ball = new GameObject("Ball", run.Root) { Position = new(2, 0, 0), Turn = 350 };
        // Inward turns the way round: the ball is at 3 at once, before any frame, and comes home
        // to 2.
        ball.TweenX(3, 1).Inward();
        ball.TweenY(3, 1).Relative();
        // From 350 to 10 it is 20 onwards, so the turn ends at 370 and is not brought back below
        // 360.
        ball.TweenTurnShortWay(10, 1);
        var walker = new GameObject("Walker", run.Root);
        // The path is 3 + 1 = 4 long. Half the time covers half the length, which is x = 2 on the
        // first leg, not the corner at 3.
        walker.TweenPath([new(0, 0, 0), new(3, 0, 0), new(3, 1, 0)], 4);
        Assert.Equal(3, ball.Position.X);

        run.Advance(2);

        Assert.Equal((new Vector3(2, 3, 0), 370f), (ball.Position, ball.Turn));
        Assert.Equal(2, walker.Position.X, 0.001);
    }

    [Fact]
    public void A_shake_comes_to_rest_where_it_began()
    {
        using var run = TestRun.Start();
        var (ball, stopped) = (new GameObject("Ball", run.Root), new GameObject("Stopped", run.Root));
        ball.Shake(new(0.3f, 0), 1);
        var shake = stopped.Shake(new(0.3f, 0), 1);
        var widest = 0f;
        for (var i = 0; i < 30; i++)
        {
            run.Frame(1 / 60.0);
            widest = Math.Max(widest, ball.Position.Length());
        }

        // Stopped halfway, when it may be off its place. It has to come to rest at the same spot
        // as the one that runs to its end.
        shake.Stop();
        run.Advance(1);

        Assert.InRange(widest, 0.15f, 0.31f);
        Assert.Equal(0, (ball.Position - stopped.Position).Length(), 0.0001);
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_turn_and_again()
    {
        using var run = TestRun.Start();
        var ball = new GameObject("Ball", run.Root);
        List<string> told = [];
        // One round lasts three seconds: one to go, with the shorter way up beside it, one to wait
        // and one to return. So 1.5 is in the wait, 3.5 in the second round and 6.5 past the end.
        var sequence = new Sequence(ball)
            .Call(() => told.Add("start"))
            .Append(ball.TweenX(1, 1).Then(() => told.Add("there")))
            .Join(ball.TweenY(2, 0.5))
            .Wait(1)
            .Append(ball.TweenX(0, 1))
            .Call(() => told.Add("back"))
            .Repeat(2);

        run.Advance(1.5);
        Assert.Equal(new Vector3(1, 2, 0), ball.Position);
        run.Advance(2);
        Assert.Equal(["start", "there", "back", "start"], told);
        run.Advance(3);

        Assert.Equal(["start", "there", "back", "start", "there", "back"], told);
        Assert.True(sequence.HasEnded);
        Assert.Equal(0, ball.Position.X);
    }

    [Fact]
    public void An_authored_one_starts_with_its_object_and_can_be_restarted()
    {
        using var run = TestRun.Scene("""
            { "name": "Star", "scale": [1, 1], "TweenAnimation": { "scale": [2, 2], "turn": 90, "seconds": 1 } }
            """);
        run.Advance(1.1);
        Assert.Equal((2, 90), (run.Root.Find("Star")!.Scale.X, run.Root.Find("Star")!.Turn));

        // Rewind goes to the beginning and stays there; a second later nothing has moved. Only
        // Play sets it going.
        run.Call("Star.TweenAnimation.Rewind");
        run.Advance(1);
        Assert.Equal((1, 0), (run.Root.Find("Star")!.Scale.X, run.Root.Find("Star")!.Turn));

        run.Call("Star.TweenAnimation.Play");
        run.Advance(1.1);
        Assert.Equal(2, run.Root.Find("Star")!.Scale.X);
    }

    [Fact]
    public void Every_ease_begins_at_0_ends_at_1_and_has_no_leaps()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal((0, 1), (ease.At(0), ease.At(1)));
            // Less than 0.05 in a thousandth of the time still allows a steep ease, but no jump.
            for (var time = 0f; time < 1; time += 0.001f)
                Assert.True(Math.Abs(ease.At(time + 0.001f) - ease.At(time)) < 0.05f, $"{ease} at {time}");
        }
    }

    [Fact]
    public void Playing_leaves_no_garbage()
    {
        using var run = TestRun.Start();
        for (var i = 0; i < 100; i++)
            new GameObject("Ball", run.Root).TweenPosition(new Vector3(i, 1, 0), 1).Yoyo();
        // The first second is not measured, as things made only once may still be allocated in it.
        run.Advance(1);

        var before = GC.GetAllocatedBytesForCurrentThread();
        run.Advance(1);

        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
    }

    [Fact]
    public void Its_own_step_may_end_it()
    {
        using var run = TestRun.Scene("""{ "name": "Ball", "Picture": {} }""");
        var ball = run.Get<Picture>("Ball");
        var (ends, last) = (0, 0f);
        Tween? tween = null;
        tween = ball.TweenNumber(0, 1, 5, now =>
        {
            // Complete sends the last value through this same function, which then calls Complete
            // once more from within. The end must still be told only once. The question mark
            // covers a call that comes before the tween has been assigned.
            last = now;
            tween?.Complete();
        }).Then(() => ends++);

        run.Advance(0.1);

        Assert.Equal((1, 1f), (ends, last));
    }

    [Theory]
    [InlineData(60)]
    [InlineData(10)]
    public void Damping_comes_near_soon_and_never_goes_too_far(int frames)
    {
        var (at, speed) = (0f, 0f);
        for (var i = 0; i < frames * 2; i++)
        {
            // The speed is carried from one call to the next. Each step must lie between the last
            // place and 10, so it neither turns back nor overshoots, even with steps of 0.1
            // seconds against 0.3.
            var next = Damping.Follow(at, 10, ref speed, 0.3f, 1.0 / frames);
            Assert.InRange(next, at, 10);
            at = next;
        }

        Assert.Equal(10, at, 0.01);
    }
}
