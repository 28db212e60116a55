/*
 * Speaks three lines anew with the real cast and models and compares them with the recordings in
 * the content folder. Length and loudness are compared, not samples, since these may differ
 * between processors.
 */
using System.Runtime.InteropServices;
using Lumenwise.Speaking;
using Lumenwise.Voice;

namespace Lumenwise.Tests.Studio;

public sealed class PerformerTests
{
    [Fact]
    public async Task A_line_sounds_as_when_it_was_first_recorded()
    {
        var tool = Path.Combine(TestRun.ContentFolder(), "../tools/voice");
        // Making a Performer reads the whole model from disk, so one serves all three lines.
        var (cast, performer) = (Cast.Read(Path.Combine(tool, "cast.json")), new Performer(Path.Combine(tool, "models")));

        foreach (var (who, text, clip) in new[]
        {
            ("Teller", "we", "word-we"),
            ("Dozu", "Ah, the little knight! Mind the tub.", "story/dozu-map-0-0"),
            ("Lance", "Good morning, Knight! I am a knight, too.", "story/lance-home-0-0"),
        })
        {
            // The recording tells its length in seconds, while the performer gives samples, which
            // must be divided by the rate first. The 0.1 s allowed are four steps of the model.
            var recorded = Recording.FromOgg(() => File.ReadAllBytes(Path.Combine(TestRun.ContentFolder(), "sounds", $"{clip}.ogg")))!;
            var spoken = performer.Speak(text, cast.People[who]);

            // Processors with AVX-512 round differently, and the model plans in steps of 25 ms.
            Assert.InRange(spoken.Length / (double)Finish.Rate - recorded.Length, -0.1, 0.1);
            Assert.InRange(LoudnessOf(spoken) - LoudnessOf(Array.ConvertAll(MemoryMarshal.Cast<byte, short>(await recorded.Samples).ToArray(), sample => sample / 32767f)), -0.5, 0.5);
        }
    }

    private static double LoudnessOf(float[] sound) => Loudness.Of(sound, (int)(0.4 * Finish.Rate), Finish.Rate);
}
