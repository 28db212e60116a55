/*
 * Checks the house voice by measuring the sound it gives back: how long, how loud, and whether
 * texts that sound alike give equal samples. xUnit makes one voice and hands it to each test, so
 * whatever it keeps between calls is shared by them. Two tests need no voice: they feed made-up
 * waves to Finish.Trimmed and SpokenText.Speak and look at the length that is left.
 */
using System.Runtime.InteropServices;
using Lumenwise.Speaking;

namespace Lumenwise.Tests.Speaking;

public sealed class HouseVoiceTests(HouseVoice voice) : IClassFixture<HouseVoice>
{
    [Fact]
    public void Says_well_done_as_loud_as_all_other_lines_and_always_the_same_way()
    {
        var spoken = voice.Speak("Well done, Mateo!");
        // The voice gives 16-bit samples as bytes. Divided by 32767 they lie between about -1 and
        // 1, the scale of Finish.Peak.
        var sound = Array.ConvertAll(MemoryMarshal.Cast<byte, short>(spoken).ToArray(), sample => sample / 32767f);

        Assert.InRange(sound.Length / (double)Finish.Rate, 1, 2.5);
        Assert.InRange(Loudness.Of(sound, (int)(0.4 * Finish.Rate), Finish.Rate), -16.5, -15.5);
        Assert.InRange(sound.Max(Math.Abs), 0.2, Finish.Peak + 0.01);
        Assert.Equal(spoken, voice.Speak("Well done, Mateo!"));
    }

    /// <summary>
    /// Bounds of 0 and 0 allow not a single sample: tags, signs and other scripts must neither be
    /// heard nor throw, even half a surrogate pair.
    /// </summary>
    [Theory]
    [InlineData("", 0, 0)]
    [InlineData("<b></b> … ?! 😀 Привет 你好 مرحبا \u0000\ud800", 0, 0)]
    [InlineData("Look 😀, 🦆🦆!", 0.3, 2)]
    [InlineData("Hmm…… well…", 0.8, 3)]
    public void Says_only_what_can_be_said(string text, double shortest, double longest) =>
        Assert.InRange(voice.Speak(text).Length / 2.0 / Finish.Rate, shortest, longest);

    /// <summary>The cast has finer sounds for some words, which the house voice never learned.</summary>
    [Theory]
    [InlineData("I see.", "I sea.")]
    [InlineData("The key.", "The quay.")]
    public void Says_words_that_sound_alike_in_one_way(string text, string other) =>
        Assert.Equal(voice.Speak(other), voice.Speak(text));

    /// <summary>Whoever speaks moves his mouth until the sound ends.</summary>
    [Fact]
    public void A_line_ends_soon_after_its_last_word_even_if_the_voice_breathes_on()
    {
        var spoken = new float[2 * Finish.Rate];
        for (var place = 0; place < spoken.Length; place++)
            spoken[place] = MathF.Sin(place * 0.2f) * (place < Finish.Rate ? 0.5f : 0.006f);

        // The second half is 0.006 against 0.5, some 38 dB softer. It must not count as speech,
        // yet 0.1 to 0.4 s of it may stay.
        Assert.InRange(Finish.Trimmed(spoken).Length / (double)Finish.Rate, 1.1, 1.4);
    }

    /// <summary>Whoever learns to read hears that "moon" and "moons" aren't the same.</summary>
    [Theory]
    [InlineData("moon", 0.6)]
    [InlineData("moons", 0.8)]
    [InlineData("You… see?", 1.42)] // with a rest between them
    [InlineData("Bus, bee!", 0.6)]
    [InlineData("Yes.", 0.8)]
    public void An_s_is_heard_at_the_end_only_where_one_is_written(string text, double seconds)
    {
        var hissing = new float[Finish.Rate];
        for (var place = 0; place < hissing.Length; place++)
            hissing[place] = ((double)place / Finish.Rate) switch
            {
                < 0.4 => MathF.Sin(place * 0.2f),
                < 0.6 => MathF.Sin(place * 1.8f) * 0.2f,
                < 0.63 => MathF.Sin(place * 0.2f) * 0.07f, // and then it fades
                _ => 0,
            };

        // The same wave comes back whatever is asked for, so only the text can change the length:
        // "moon" must lose the hiss that starts at 0.4 s, "moons" must keep it until 0.6 s.
        Assert.Equal(seconds, SpokenText.Speak(text, new Pronunciation(), (_, _) => hissing).Length / (double)Finish.Rate, 0.05);
    }

    /// <summary>
    /// Each part is repeated to about 5000 characters, "bdfkrtz" 714 times. Silence passes, but
    /// more than a minute of sound doesn't.
    /// </summary>
    [Theory]
    [InlineData("a")]
    [InlineData("bdfkrtz")]
    [InlineData("7")]
    [InlineData("<")]
    [InlineData("x<b>y")]
    [InlineData("naneliruto")]
    public void Gives_up_where_a_text_has_no_end(string part) =>
        Assert.InRange(voice.Speak(string.Concat(Enumerable.Repeat(part, 5000 / part.Length))).Length / 2.0 / Finish.Rate, 0, 60);
}
