namespace Lumenwise.Adventure.Speech;

/// <summary>Somebody says a line. It ends with his voice, or where nobody can hear that when a child has had time to read it, or when it is skipped.</summary>
[Title("Speech", "Dialogue")]
public class SpeechAction : AdventureAction
{
    // For beginning readers, in game seconds.
    private const double FirstLook = 1.5;
    private const double TimeForWord = 1;

    /// <summary>None for a line that is told by nobody.</summary>
    [Parameter(nameof(speakerParameterID), nameof(speakerConstantID))] public GameObject? speaker;
    public int speakerParameterID = -1;
    [KnownNumber("object")] public int speakerConstantID;

    /// <summary>The player speaks, whoever is named.</summary>
    public bool isPlayerLine;

    [Parameter(nameof(textParameterID))] public string text = "";
    public int textParameterID = -1;

    /// <summary>Heard with the line. Without it that is what code has given to the speaker, or else the recording of these words.</summary>
    public Clip? voice;

    private double end;
    private SubtitlePanel? panel;
    private Voice? spoken;

    /// <summary>What is heard with it, once it is said.</summary>
    public Clip? Clip => spoken?.Clip;

    /// <summary>Who says it.</summary>
    public GameObject? Speaker => isPlayerLine ? Player.Instance.Object : speaker.Exists() ? speaker : null;

    // Somebody may read the line aloud meanwhile.
    protected internal override bool IsFinished => panel?.Current != this || (IsHeard ? spoken!.HasEnded : Run.Clock.GameTime >= end) && !Run.Sound.IsAnyoneSpeaking;

    // Not where the voices are switched off, or where somebody plays on a machine without sound.
    private bool IsHeard => spoken is not null && Run.Sound.SpeechVolume > 0 && (Run.Sound.HasDevice || !Run.IsWatched);

    /// <summary>Its own voice gives way to somebody who reads it aloud.</summary>
    public void Hush() => spoken?.Stop();

    /// <summary>The line is about to be shown: the last moment to change its text.</summary>
    protected virtual void Prepare() { }

    protected sealed override void Act()
    {
        if (IsAway(Speaker))
            return;

        Prepare();
        panel = Run.Newest<SubtitlePanel>();
        if (panel is null)
        {
            Run.Log.Write("No Speech Manager present");
            return;
        }

        panel.Say(this);
        end = Run.Clock.GameTime + FirstLook + TimeForWord * text.Split(' ').Length - Clock.Tolerance;
        var clip = voice ?? Speaker?.Get<Speaker>()?.TakeVoice() ?? Run.Content.FindLine(text, Speaker?.Name);
        spoken = clip is null ? null : Run.Sound.Play(clip, SoundKind.Speech);
    }

    // One who hides may speak, but not one whose whole group is elsewhere.
    private static bool IsAway(GameObject? speaker) => speaker is { Parent.Shown: false };

    protected internal override void End()
    {
        spoken?.Stop();
        if (panel?.Current == this)
            panel.Hide();
        (panel, spoken) = (null, null);
    }
}
