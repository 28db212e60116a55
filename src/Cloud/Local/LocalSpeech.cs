/*
 * Answers two calls: one lists voices, the other turns marked-up text into a WAV file, sent as
 * base64 inside JSON. For speech the markup is checked for length, stripped to plain text and
 * given to the cloud's speaker, with a delay beside it that grows with the text. If the platform
 * turns out to have no voice, a flag is set that empties later lists of voices.
 */
using System.Buffers.Binary;
using System.Text.Json.Nodes;
using System.Xml;
using System.Xml.Linq;
using Lumenwise.Cloud.Services;

namespace Lumenwise.Cloud.Local;

/// <summary>Reads aloud with the one voice that it has. It goes by all the names that the game may ask for.</summary>
internal sealed class LocalSpeech(LocalCloud cloud, TimeProvider time)
{
    private const int LongestInBytes = 5000;

    // The answer comes when even an old machine is done, the first time too. So its moment hangs on the text alone, and equal runs stay equal.
    private static readonly TimeSpan timeToBegin = TimeSpan.FromSeconds(0.5);
    private static readonly TimeSpan timeForALetter = TimeSpan.FromMilliseconds(4);

    /// <summary>
    /// Set when speaking has failed for want of a voice, and not taken back. Speak doesn't look at
    /// it and tries anew each time.
    /// </summary>
    private bool isMute;

    public async Task<HttpContent> Answer(LocalCall call, CancellationToken cancel) => Calls.Json(call switch
    {
        { Method.Method: "GET", Path: ["voices"] } => Voices(call.Query["languageCode"] ?? ""),
        { Method.Method: "POST", Path: ["text"], Verb: "synthesize" } => await Speak(call.Json(), cancel),
        _ => throw CloudException.Missing("Speech can't do that."),
    });

    /// <summary>
    /// Only en-US has voices, ten of them, from en-US-Standard-A to en-US-Standard-J.
    /// </summary>
    private JsonObject Voices(string language) => new()
    {
        ["voices"] = new JsonArray([.. (isMute || language != "en-US" ? "" : "ABCDEFGHIJ").Select(letter => new JsonObject
        {
            ["languageCodes"] = new JsonArray(language),
            ["name"] = $"{language}-Standard-{letter}",
            ["ssmlGender"] = "FEMALE",
            ["naturalSampleRateHertz"] = LocalCloud.SpokenRate,
        })]),
    };

    /// <summary>
    /// Joins the text inside all nested elements and drops the tags. Text without a root element
    /// counts as badly marked up.
    /// </summary>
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
        // The limit holds for the markup in UTF-8, tags included, not for the letters spoken.
        var markup = body["input"].Text("ssml");
        if (System.Text.Encoding.UTF8.GetByteCount(markup) > LongestInBytes)
            throw CloudException.Invalid($"The text is longer than {LongestInBytes} bytes.");

        var text = Plain(markup);
        try
        {
            var speaking = cloud.Speaker(text);
            // The speaker is asked before this wait and its result taken after it, so 100 letters
            // are answered after 0.9 seconds at the earliest.
            await Task.Delay(timeToBegin + timeForALetter * text.Length, time, cancel);
            return new JsonObject { ["audioContent"] = Convert.ToBase64String(WaveFile(await speaking)) };
        }
        catch (PlatformNotSupportedException e)
        {
            isMute = true;
            throw CloudException.Unavailable($"This machine has no voice: {e.Message}");
        }
    }

    private static byte[] WaveFile(byte[] samples)
    {
        const int HeadLength = 44;
        var file = new byte[HeadLength + samples.Length];
        "RIFF"u8.CopyTo(file);
        // The length leaves out the first eight bytes: 1000 bytes of samples give 1036.
        Number(4, file.Length - 8);
        "WAVEfmt "u8.CopyTo(file.AsSpan(8));
        Number(16, 16); // length of what describes the samples
        // Two 16-bit fields in one write: the low half lands at 20, the high half at 22.
        Number(20, 1 | 1 << 16); // plain samples, one channel
        Number(24, LocalCloud.SpokenRate);
        Number(28, LocalCloud.SpokenRate * 2);
        Number(32, 2 | 16 << 16); // two bytes, 16 bits
        "data"u8.CopyTo(file.AsSpan(36));
        Number(40, samples.Length);
        samples.CopyTo(file, HeadLength);
        return file;

        void Number(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(at), value);
    }
}
