using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.SpellLearning;

/// <summary>All that is said in a lesson. A new line takes the place of the one before, so nobody talks over somebody else.</summary>
public sealed class LessonVoice : Component
{
    public required Source source;

    private Animator? speaker;
    private Step? line;

    /// <summary>A line is heard, or about to come.</summary>
    public bool IsBusy => line is { HasEnded: false };

    /// <summary>What an ear says again: the last line that is written somewhere.</summary>
    public Action? Told { get; set; }

    /// <summary>Says what is written beside an ear, after so many game seconds.</summary>
    /// <param name="by">Who moves while it is heard.</param>
    public void Say(Clip? clip, double delay = 0, Animator? by = null)
    {
        Offer(() => Remark(clip, by: by));
        Remark(clip, delay, by);
    }

    /// <summary>The same for a line that lies beside the word's pictures. One that is missing stays silent.</summary>
    public void Say(string clip, double delay = 0, Animator? by = null)
    {
        Offer(() => Remark(clip, by: by));
        Remark(clip, delay, by);
    }

    /// <summary>Says something in between. Ears still mean what was said before.</summary>
    public void Remark(Clip? clip, double delay = 0, Animator? by = null) => Begin(Speak(clip, "", delay, SoundKind.Speech, by));

    public void Remark(string clip, double delay = 0, Animator? by = null) => Begin(Speak(null, clip, delay, SoundKind.Speech, by));

    /// <summary>The storyteller reads what is written beside an ear.</summary>
    public void Read(string text)
    {
        Offer(() => ReadOnce(text));
        ReadOnce(text);
    }

    /// <summary>The storyteller reads; if he never has read this, the voice that can read anything does.</summary>
    public void ReadOnce(string text)
    {
        Remark(Run.Content.FindLine(text));
        if (source.clip is null)
            TextToSpeechManager.Instance.ReadAloud(text.Replace("<br>", " "));
    }

    /// <summary>The word alone, with no music under it.</summary>
    public void SayWord(string word, double delay = 0) => Begin(Speak(Run.Content.FindLine(word), "", delay, SoundKind.Word, by: null));

    /// <summary>The ear: the last line once more, at once.</summary>
    public void Repeat()
    {
        CountTap();
        Told?.Invoke();
    }

    /// <summary>An answer has an ear of its own.</summary>
    public void ReadAnswer(string text)
    {
        CountTap();
        ReadOnce(text);
    }

    public void Hush()
    {
        line?.Stop();
        source.Stop();
        Run.Newest<TextToSpeechManager>()?.Hush(); // it may still be thinking about what to say
        MoveMouth(false);
    }

    protected override void OnDisabled()
    {
        MoveMouth(false);
        (source.clip, Told) = (null, null);
    }

    private void Offer(Action line)
    {
        Told = line;
        Metrics.CountEar();
    }

    private static void CountTap() => Metrics.CountEarTap($"{MetricsActivities.SpellLearning}");

    private void Begin(IEnumerator<Wait> words)
    {
        Hush();
        line = Start(words);
    }

    private IEnumerator<Wait> Speak(Clip? clip, string name, double delay, SoundKind kind, Animator? by)
    {
        (source.clip, source.kind, speaker) = (clip, kind, by);
        if (name.Length > 0)
            yield return Start(Object.Get<MediaLoader>()!.LoadAudioClip(name, source));
        yield return Wait.Seconds(delay);
        source.Play();
        MoveMouth(source.IsPlaying);
        yield return Wait.Until(() => !source.IsPlaying);
        MoveMouth(false);
    }

    // Whoever does something else by now goes on with it.
    private void MoveMouth(bool isTalking)
    {
        if (speaker.Exists() && speaker.State == (isTalking ? "idle" : "talk"))
            speaker.Play(isTalking ? "talk" : "idle");
    }
}
