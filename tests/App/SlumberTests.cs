using Lumenwise.App.Device;

namespace Lumenwise.Tests;

public sealed class SlumberTests
{
    /// <summary>Each picture of a large place may take that long. If all were printed anew for it, the next one would, too, and so on.</summary>
    [Fact]
    public void A_slow_computer_does_not_sleep()
    {
        var (date, awake) = (TimeSpan.FromDays(9000), TimeSpan.FromHours(3));
        var slumber = new Slumber(() => date, () => awake);
        Assert.False(slumber.HasBeen);

        Pass(seconds: 20, asleep: 0);
        Assert.False(slumber.HasBeen);
        Pass(seconds: 0.02, asleep: 3);
        Assert.True(slumber.HasBeen);
        Pass(seconds: 20, asleep: 0);
        Assert.False(slumber.HasBeen);

        void Pass(double seconds, double asleep) => (date, awake) = (date + TimeSpan.FromSeconds(seconds + asleep), awake + TimeSpan.FromSeconds(seconds));
    }
}
