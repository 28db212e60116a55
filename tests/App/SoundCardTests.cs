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
        Assert.True(SpinWait.SpinUntil(() => Follow(run, speakers, 0), TimeSpan.FromSeconds(30)));

        Follow(run, speakers, 0.2);
        Assert.Equal(0, line.Position);
        Assert.True(SpinWait.SpinUntil(() => Follow(run, speakers, 0.2) && line.HasEnded, TimeSpan.FromSeconds(30)));
    }

    /// <summary>The story waits for its end.</summary>
    [Fact]
    public void A_line_ends_though_its_sound_never_comes()
    {
        if (!SoundCard.IsThere)
            return;

        using var run = TestRun.Scene("""{ "name": "Yard" }""");
        using var speakers = new Speakers();
        using var clip = new StuckClip();
        var line = run.Sound.Play(clip, SoundKind.Speech);
        Assert.True(SpinWait.SpinUntil(() => Follow(run, speakers, 0), TimeSpan.FromSeconds(30)));

        for (var i = 0; i < 100; i++)
            Follow(run, speakers, 0.1);

        Assert.True(line.HasEnded);
    }

    private static bool Follow(Run run, Speakers speakers, double frame)
    {
        run.Frame(frame);
        speakers.Follow(run.Sound);
        return run.Sound.HasDevice;
    }

    /// <summary>Lasts a second, and lies on a disk that hangs.</summary>
    private sealed class StuckClip : Clip, IDisposable
    {
        private readonly ManualResetEventSlim disk = new();

        public override double Length => 1;
        public override int Rate => 24000;

        public void Dispose() => disk.Set();

        protected override byte[] Make()
        {
            disk.Wait();
            return [];
        }
    }
}
