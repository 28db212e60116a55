using System.Globalization;
using Lumenwise.App.Device;

namespace Lumenwise.Tests;

public sealed class SlumberTests
{
    /// <summary>Each picture of a large place may take that long. If all were printed anew for it, the next one would, too, and so on.</summary>
    [Fact]
    public void A_slow_computer_does_not_sleep()
    {
        var (uptime, awake) = (TimeSpan.FromDays(9), TimeSpan.FromHours(3));
        var slumber = new Slumber(() => uptime, () => awake);
        Assert.False(slumber.HasBeen);

        Pass(seconds: 20, asleep: 0);
        Assert.False(slumber.HasBeen);
        Pass(seconds: 0.02, asleep: 3);
        Assert.True(slumber.HasBeen);
        Pass(seconds: 20, asleep: 0);
        Assert.False(slumber.HasBeen);

        void Pass(double seconds, double asleep) => (uptime, awake) = (uptime + TimeSpan.FromSeconds(seconds + asleep), awake + TimeSpan.FromSeconds(seconds));
    }

    /// <summary>The system tells it in a file, too.</summary>
    [Fact]
    public void Uptime_is_that_of_the_system()
    {
        if (OperatingSystem.IsLinux())
            Assert.Equal(double.Parse(File.ReadAllText("/proc/uptime").Split(' ')[0], CultureInfo.InvariantCulture), Slumber.Uptime.TotalSeconds, 1.0);
    }
}
