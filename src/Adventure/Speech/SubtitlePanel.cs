namespace Lumenwise.Adventure.Speech;

/// <summary>Shows who speaks and what he says: one line at a time, whoever was speaking before.</summary>
public sealed class SubtitlePanel : Component
{
    public required Label text;
    public required Label speaker;

    /// <summary>Shown with the name. Without a speaker the line is told by nobody.</summary>
    public required GameObject nameTag;

    public required Image portrait;

    /// <summary>Shown around the portrait.</summary>
    public required GameObject portraitFrame;

    /// <summary>The line that is being said.</summary>
    public SpeechAction? Current { get; private set; }

    /// <summary>Goes on to whatever comes after the line.</summary>
    [Callable]
    public void Skip() => Hide();

    // Hidden first, so that whatever stands on the panel begins anew with each line.
    internal void Say(SpeechAction line)
    {
        Hide();
        Current = line;
        var who = line.Speaker?.Get<Speaker>();
        speaker.text = who?.label ?? line.Speaker?.Get<Hotspot>()?.label;
        text.text = line.text;
        portrait.art = who?.portrait;
        nameTag.Shown = !string.IsNullOrEmpty(speaker.text);
        portraitFrame.Shown = who?.portrait is not null;
        Object.Shown = true;
    }

    internal void Hide()
    {
        Current = null;
        Object.Shown = false;
    }
}
