using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Lumenwise.Speaking;

namespace Lumenwise.Voice;

/// <summary>Speaks as anybody of the cast.</summary>
internal sealed class Performer(string folder)
{
    // The model plans in steps of that many samples.
    private const int Step = 600;

    // A single word is said badly when it stands alone: this comes before it, and is cut off.
    private const string Lead = "Listen to the word. ";

    private const int StyleSize = 256;

    private readonly Model model = new(File.ReadAllBytes(Path.Combine(folder, "studio.onnx")));
    private readonly Pronunciation pronunciation = new();
    private readonly ConcurrentDictionary<string, float[]> voices = [];

    /// <summary>Nothing, if the text can't be said.</summary>
    public float[] Speak(string text, Person person) => SpokenText.Speak(text, pronunciation, (phonemes, isWord) =>

        // Played faster by as much as it was spoken slower: a smaller throat at the same pace.
        Resampling.Faster(isWord ? Word(phonemes, person) : Say(phonemes, person).Sound, person.Throat));

    private float[] Word(string phonemes, Person person)
    {
        var lead = Phonemes.Known(pronunciation.Of(Lead)[0]) + " ";
        var (sound, ends) = Say(lead + phonemes + (".!?…".Contains(phonemes[^1]) ? "" : "."), person);

        // Cut where it is quietest between the two.
        var (rest, word) = (ends[lead.Length - 2], ends[lead.Length]);
        var levels = Finish.Smoothed(Array.ConvertAll(sound[rest..word], sample => (double)Math.Abs(sample)), 120);
        return sound[(rest + Array.IndexOf(levels, levels.Min()))..];
    }

    /// <summary>The sound, and where each phoneme ends in it; the silence at the start counts as one.</summary>
    private (float[] Sound, int[] Ends) Say(string phonemes, Person person)
    {
        var known = Phonemes.Known(phonemes);
        var answer = model.Run<float>(
            ["audio", "lengths"],
            ("tokens", Phonemes.Numbers(known), true),
            ("style", Style(person, known.Length), true),
            ("speed", Phonemes.Speeds(known, person.Speed / person.Throat), false),
            ("pitch", new[] { (float)(person.Pitch / person.Throat) }, false),
            ("melody", new[] { (float)person.Melody }, false));

        var steps = 0f;
        return (answer[0], Array.ConvertAll(answer[1], length => (int)(steps += length) * Step));
    }

    // The first half is the timbre, the second pace and melody. A voice has a style for each number of phonemes.
    private float[] Style(Person person, int count)
    {
        return [.. Mixed(person.Sound).Take(StyleSize / 2), .. Mixed(person.Tune ?? person.Sound).Skip(StyleSize / 2)];

        IEnumerable<float> Mixed(Dictionary<string, float> parts) => Enumerable.Range((count - 1) * StyleSize, StyleSize)
            .Select(place => parts.Sum(part => part.Value * VoiceOf(part.Key)[place]) / parts.Values.Sum());
    }

    private float[] VoiceOf(string name) =>
        voices.GetOrAdd(name, _ => MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(Path.Combine(folder, "voices", $"{name}.bin"))).ToArray());
}
