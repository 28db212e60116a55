using System.Runtime.InteropServices;

namespace Lumenwise.Speaking;

/// <summary>The game's own voice, much like the storyteller's. It says what a child types, and whatever has no recording.</summary>
public sealed class HouseVoice
{
    // Its own pace is one for adults.
    private const double Speed = 0.76;

    private readonly Lazy<Model> model = new(() => Model.Own("voice.onnx"));
    private readonly Pronunciation pronunciation = new();

    /// <summary>Samples of 16 bits, <see cref="Finish.Rate"/> a second. It loads half a second when it first speaks, so call it beside the game.</summary>
    /// <exception cref="PlatformNotSupportedException">It can't speak on this machine.</exception>
    public byte[] Speak(string text)
    {
        var sound = Finish.Limited(SpokenText.Speak(text, pronunciation, (phonemes, _) => Say(phonemes)));
        return MemoryMarshal.AsBytes<short>(Array.ConvertAll(sound, sample => (short)(sample * short.MaxValue))).ToArray();
    }

    private float[] Say(string phonemes)
    {
        var known = Phonemes.Known(Plain(phonemes));
        return model.Value.Run<float>(["audio"], ("tokens", Phonemes.Numbers(known), true), ("speed", Phonemes.Speeds(known, Speed), false))[0];
    }

    // It never learned the finer sounds, which only the cast has: "cake" would be "clake".
    private static string Plain(string phonemes) => phonemes.Replace("ʰ", "").Replace("ː", "").Replace('ɒ', 'ɑ').Replace('e', 'ɛ').Replace("ˈə", "ˈʌ");
}
