using System.Security;
using CloudVoice = Lumenwise.Cloud.Services.Voice;
using Lumenwise.Cloud;
using Lumenwise.Game.Journal;
using Lumenwise.Speaking;

namespace Lumenwise.Game.Media;

/// <summary>Which of the cloud's standard voices reads: A to J.</summary>
public enum VoiceList { v1, v2, v3, v4, v5, v6, v7, v8, v9, v10 }

/// <summary>Reads aloud what the child asks for: the story's text to read. What the teller has recorded is heard at once, all else comes from the cloud.</summary>
public sealed class TextToSpeechManager : Component
{
    /// <summary>Between texts that are read one after the other.</summary>
    internal const string Gap = "\n\n";

    private const string Language = "en-US";

    private static readonly PerRun<bool> currentState = new();
    private static readonly PerRun<Action?> onCompleteTextToSpeech = new();
    private static readonly PerRun<Action<string>?> onRead = new();

    public VoiceList voiceList;
    public float pitchInputField = 1;
    public float speakingRateInputField = 1;

    /// <summary>Where it is heard, also in a pause.</summary>
    public required Source audioSource;

    private CloudVoice? currentVoice;
    private Step? reading;

    /// <summary>Whether the line on screen may be read aloud.</summary>
    public static ref bool CurrentState => ref currentState.Value;

    /// <summary>It has read to the end, or was stopped.</summary>
    public static ref Action? OnCompleteTextToSpeech => ref onCompleteTextToSpeech.Value;

    /// <summary>Of several texts it begins with this one now.</summary>
    public static ref Action<string>? OnRead => ref onRead.Value;

    public bool IsReading => reading is { HasEnded: false };

    /// <summary>Reads the text, or stops if it is reading.</summary>
    [Callable]
    public void ConvertTextToSpeech()
    {
        if (reading is { HasEnded: false })
        {
            Hush();
            return;
        }

        Metrics.TextToSpeechButtonUsage.timesButtonIsClicked++;
        ReadAloud(Run.Story.TextToRead);
    }

    /// <summary>Reads what nobody has asked for, in place of what it is reading.</summary>
    public void ReadAloud(string text)
    {
        Hush();
        reading = Start(Read(text));
    }

    /// <summary>The page is turned, or the book is shut: it reads no more.</summary>
    public void Hush()
    {
        if (reading is not { HasEnded: false })
            return;

        reading.Stop();
        audioSource.Stop();
        OnCompleteTextToSpeech?.Invoke();
    }

    private IEnumerator<Wait> Read(string text)
    {
        foreach (var part in text.Split(Gap, StringSplitOptions.RemoveEmptyEntries))
        {
            var line = Run.Newest<SubtitlePanel>()?.Current is { } current && current.text == part ? current : null;
            var clip = line?.Clip ?? Run.Content.FindLine(part, line?.Speaker?.Name);
            if (clip is null)
            {
                var spoken = Speak(part);
                yield return spoken;
                clip = spoken.Result;
            }

            if (clip is null)
                continue;

            Run.Newest<SubtitlePanel>()?.Current?.Hush();
            OnRead?.Invoke(part);
            audioSource.Play(clip);
            yield return Wait.Until(() => !audioSource.IsPlaying);
            if (Run.Sound.IsAnyoneSpeaking)
                break; // somebody else has taken the word, and the child listens to him
        }

        OnCompleteTextToSpeech?.Invoke();
    }

    /// <summary>None if the cloud can't be reached.</summary>
    private async Task<Clip?> Speak(string text)
    {
        try
        {
            var speech = Run.Cloud.Speech;
            currentVoice ??= (await speech.Voices(Language)).FirstOrDefault(voice => voice.Name.Contains($"{Language}-Standard-{(char)('A' + voiceList)}"));
            if (currentVoice is null)
                return null;

            var sound = await speech.Speak($"<speak>{SecurityElement.Escape(HeardText.Of(text))}</speak>", currentVoice, pitchInputField, speakingRateInputField);
            return Recording.FromPcm(sound.Samples, sound.SampleRate);
        }
        catch (CloudException e)
        {
            Run.Log.Write(e.Message, LogType.Warning);
            currentVoice = null; // next time there may be another one, or none at all
            return null;
        }
    }
}
