using System.Buffers.Binary;
using System.Text.Json.Nodes;
using System.Xml;
using System.Xml.Linq;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>Reads aloud with the voice that the machine has. It goes by all the names that the game may ask for.</summary>
internal sealed class LocalSpeech(LocalCloud cloud, TimeProvider time)
{
    private const int LongestInBytes = 5000;

    // The answer comes when even an old machine is done. So its moment hangs on the text alone, and equal runs stay equal.
    private static readonly TimeSpan timeForALetter = TimeSpan.FromMilliseconds(4);

    public async Task<HttpContent> Answer(LocalCall call, CancellationToken cancel) => Calls.Json(call switch
    {
        { Method.Method: "GET", Path: ["voices"] } => Voices(call.Query["languageCode"] ?? ""),
        { Method.Method: "POST", Path: ["text"], Verb: "synthesize" } => await Speak(call.Json(), cancel),
        _ => throw CloudException.Missing("Speech can't do that."),
    });

    private static JsonObject Voices(string language) => language != "en-US" ? [] : new JsonObject
    {
        ["voices"] = new JsonArray([.. "ABCDEFGHIJ".Select(letter => new JsonObject
        {
            ["languageCodes"] = new JsonArray(language),
            ["name"] = $"{language}-Standard-{letter}",
            ["ssmlGender"] = "MALE",
            ["naturalSampleRateHertz"] = Flite.SampleRate,
        })]),
    };

    private static string Plain(string markup)
    {
        try
        {
            return XElement.Parse(markup).Value;
        }
        catch (XmlException wrong)
        {
            throw CloudException.Invalid($"The text is not well marked up: {wrong.Message}");
        }
    }

    private async Task<JsonObject> Speak(JsonObject body, CancellationToken cancel)
    {
        var markup = body["input"].Text("ssml");
        if (System.Text.Encoding.UTF8.GetByteCount(markup) > LongestInBytes)
            throw CloudException.Invalid($"The text is longer than {LongestInBytes} bytes.");

        var text = Plain(markup);
        var speaker = cloud.Speaker;
        var speaking = Task.Run(() => speaker(text), cancel);
        await Task.Delay(timeForALetter * text.Length, time, cancel);
        var sound = speaking.GetAwaiter().GetResult() ?? throw CloudException.Unavailable("This machine has no voice.");
        return new JsonObject { ["audioContent"] = Convert.ToBase64String(WaveFile(sound)) };
    }

    private static byte[] WaveFile(SpokenSound sound)
    {
        const int HeadLength = 44;
        var file = new byte[HeadLength + sound.Samples.Length];
        "RIFF"u8.CopyTo(file);
        Number(4, file.Length - 8);
        "WAVEfmt "u8.CopyTo(file.AsSpan(8));
        Number(16, 16); // length of what describes the samples
        Number(20, 1 | 1 << 16); // plain samples, one channel
        Number(24, sound.SampleRate);
        Number(28, sound.SampleRate * 2);
        Number(32, 2 | 16 << 16); // two bytes, 16 bits
        "data"u8.CopyTo(file.AsSpan(36));
        Number(40, sound.Samples.Length);
        sound.Samples.CopyTo(file, HeadLength);
        return file;

        void Number(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(at), value);
    }
}
