using Lumenwise.App.Device;
using Microsoft.Xna.Framework.Audio;

namespace Lumenwise.Tests;

public sealed class SoundCardTests
{
    /// <summary>No test can pull out headphones. What is done then can be tried.</summary>
    [Fact]
    public void A_device_can_be_opened_anew_while_the_game_plays()
    {
        if (!SoundCard.IsThere)
            return; // .ci/run has a silent one

        SoundEffect.Initialize();
        Assert.False(SoundCard.IsOutdated);
        Assert.True(SoundCard.TryReopen());
    }
}
