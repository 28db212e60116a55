/*
 * Tests a run's time: its clock, its time zones and the timers made from its alarms. Time moves in
 * a test by Advance alone, so each result follows from the seconds passed in.
 */
namespace Lumenwise.Tests;

public sealed class ClockTests
{
    [Fact]
    public void The_device_clock_goes_on_with_real_time_from_where_it_was_set()
    {
        using var run = TestRun.Start();
        run.Clock.Zone = TimeZones.Find("Pacific Standard Time");
        // 9:59:59 UTC is 1:59:59 at eight hours behind; one second later the offset is seven
        // hours, so the clock skips from 2:00 to 3:00.
        run.Clock.UtcNow = new DateTime(2026, 3, 8, 9, 59, 59);
        run.Clock.Scale = 0;

        Assert.Equal(new DateTime(2026, 3, 8, 1, 59, 59), run.Clock.Now);

        run.Advance(1);

        Assert.Equal(new DateTime(2026, 3, 8, 3, 0, 0), run.Clock.Now, TimeSpan.FromMilliseconds(20)); // summer begins
    }

    [Theory]
    [InlineData("2026-03-08T09:59", -8)]
    [InlineData("2026-03-08T10:00", -7)]
    [InlineData("2026-11-01T08:59", -7)]
    [InlineData("2026-11-01T09:00", -8)]
    public void Pacific_time_changes_on_two_Sundays(string utc, int hours) =>
        Assert.Equal(TimeSpan.FromHours(hours), TimeZones.Find("Pacific Standard Time").GetUtcOffset(DateTime.Parse($"{utc}Z").ToUniversalTime()));

    [Fact]
    public void What_waits_by_the_runs_clock_comes_due_on_its_thread()
    {
        using var run = TestRun.Start();
        List<string> heard = [];
        var home = Environment.CurrentManagedThreadId;
        using var stop = new CancellationTokenSource(TimeSpan.FromSeconds(2), run.Alarms);
        // Due at 0.5 s and 1.5 s. Advancing 1.1 s gives one ring, then the wait that ends at 1 s;
        // disposing at 1.1 s prevents the second ring, while stop still cancels at 2 s.
        using var bell = run.Alarms.CreateTimer(_ => heard.Add("bell"), null, TimeSpan.FromSeconds(0.5), TimeSpan.FromSeconds(1));
        run.Do(() => _ = Wait());
        run.Advance(1.1);

        Assert.Equal(["bell", "waited here"], heard);

        bell.Dispose();
        run.Advance(1);

        Assert.Equal((2, true), (heard.Count, stop.IsCancellationRequested));

        async Task Wait()
        {
            await Task.Delay(TimeSpan.FromSeconds(1), run.Alarms);
            heard.Add(Environment.CurrentManagedThreadId == home ? "waited here" : "waited elsewhere");
        }
    }
}
