/*
 * Asks a speech service for its voices and has one of them read a marked-up text. A Voice that
 * came from Voices goes into Speak, which sends its details back to the service. The answer holds
 * a WAV file in Base64, from which Samples cuts the bare sound.
 */
using System.Buffers.Binary;
using System.Text.Json.Nodes;

namespace Lumenwise.Cloud.Services;

/// <summary>Reads texts aloud.</summary>
public sealed class Speech
{
    private readonly Calls calls;

    internal Speech(Calls calls) => this.calls = calls;

    /// <summary>The voices for a language like "en-US".</summary>
    public async Task<IReadOnlyList<Voice>> Voices(string language, CancellationToken cancel = default)
    {
        var address = Calls.Under(calls.Settings.Speech, $"voices?languageCode={Uri.EscapeDataString(language)}");
        var answer = await calls.AskWithKey(HttpMethod.Get, address, ["voices"], null, cancel);
        return
        [
            .. answer.List("voices").Select(voice => new Voice(
                voice.Text("name"),
                [.. voice.List("languageCodes").Select(code => code.ToString())],
                voice.Text("ssmlGender"),
                (int)voice["naturalSampleRateHertz"]!)),
        ];
    }

    /// <summary>Speaks marked-up text: "&lt;speak&gt;Hello&lt;/speak&gt;". At a rate of 1 it is neither slow nor fast, at pitch 0 neither high nor low.</summary>
    public async Task<SpokenSound> Speak(string markup, Voice voice, double pitch, double rate, CancellationToken cancel = default)
    {
        // The voice needs at least one language, as the first is sent. Its own sample rate is
        // asked for, so the result can state that rate without reading it from the WAV file.
        var body = new JsonObject
        {
            ["input"] = new JsonObject { ["ssml"] = markup },
            ["voice"] = new JsonObject
            {
                ["languageCode"] = voice.Languages[0],
                ["name"] = voice.Name,
                ["ssmlGender"] = voice.Gender,
            },
            ["audioConfig"] = new JsonObject
            {
                ["audioEncoding"] = "LINEAR16",
                ["sampleRateHertz"] = voice.SampleRate,
                ["pitch"] = pitch,
                ["speakingRate"] = rate,
            },
        };
        var answer = await calls.AskWithKey(HttpMethod.Post, Calls.Under(calls.Settings.Speech, "text:synthesize"), ["audioContent"], body, cancel);
        return new SpokenSound(Samples(Convert.FromBase64String(answer.Text("audioContent"))), voice.SampleRate);
    }

    // The samples come in a WAV file, in the chunk called "data". Others may stand before it.
    private static byte[] Samples(byte[] file)
    {
        const int ChunkHead = 8;
        // The RIFF head takes 12 bytes. Each chunk has a name of 4 bytes, a length of 4 and its
        // content: after a chunk of 16 bytes at 12 the next begins at 12 + 8 + 16 = 36.
        for (var at = 12; at + ChunkHead <= file.Length;)
        {
            var length = BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(at + 4));
            var start = at + ChunkHead;
            if (file.AsSpan(at, 4).SequenceEqual("data"u8))
                return file[start..(int)Math.Min(start + length, file.Length)];
            // A chunk of odd length is followed by a filler byte. An int plus a uint makes a long,
            // so a huge length doesn't overflow but ends the loop at the file's end.
            at = (int)Math.Min(start + length + length % 2, file.Length);
        }

        throw CloudException.Unavailable("The cloud sent no sound.");
    }
}
