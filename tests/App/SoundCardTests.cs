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

    /// <summary>Its sound is made while the first frame goes by. On a slow machine that is as long as half a word.</summary>
    [Fact]
    public void A_spoken_line_is_heard_from_its_beginning()
    {
        if (!SoundCard.IsThere)
            return;

        const int rate = 24000, seconds = 10;
        using var run = TestRun.Scene("""{ "name": "Yard" }""");
        using var speakers = new Speakers();
        var line = run.Sound.Play(Recording.FromPcm(new byte[seconds * rate * sizeof(short)], rate), SoundKind.Speech);
        Assert.True(SpinWait.SpinUntil(() => Follow(0), TimeSpan.FromSeconds(30)));

        Follow(0.2);
        Assert.Equal(0, line.Position);
        Assert.True(SpinWait.SpinUntil(() => Follow(0.2) && line.HasEnded, TimeSpan.FromSeconds(30)));

        bool Follow(double frame)
        {
            run.Frame(frame);
            speakers.Follow(run.Sound);
            return run.Sound.HasDevice;
        }
    }
}
