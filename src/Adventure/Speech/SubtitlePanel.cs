namespace Lumenwise.Adventure.Speech;

/// <summary>Shows who speaks and what he says: one line at a time, whoever was speaking before. What nobody says is told in another place.</summary>
public sealed class SubtitlePanel : Component
{
    // How near its ends the panel's tail can come, in view points.
    private const float TailMargin = 250;

    // Its distance from the lower edge of the picture, in view points.
    private const float LowMargin = 26;

    /// <summary>All that is seen of a line that somebody says.</summary>
    public required GameObject speech;

    public required Label text;
    public required Label speaker;
    public required Sign portrait;

    /// <summary>Hangs from the panel and points at whoever speaks.</summary>
    public Frame? tail;

    /// <summary>For lines that nobody says.</summary>
    public required Label tale;

    private GameObject? talking;
    private long endedIn; // the frame of the last line's end
    private bool isLow;

    /// <summary>The line that is being said.</summary>
    public SpeechAction? Current { get; private set; }

    /// <summary>Goes on to whatever comes after the line.</summary>
    [Callable]
    public void Skip() => Hide();

    // Hidden first, so that whatever stands on the panel begins anew with each line.
    internal void Say(SpeechAction line)
    {
        Hide();
        Object.Shown = false;
        (Current, talking) = (line, line.Speaker);
        var who = talking?.Get<Speaker>();
        var name = who?.label ?? talking?.Get<Hotspot>()?.label;
        speech.Shown = talking is not null;
        tale.Object.Shown = talking is null;
        (talking is null ? tale : text).text = line.text;
        speaker.text = name;
        speaker.Object.Shown = !string.IsNullOrEmpty(name);
        portrait.art = who?.portrait;
        portrait.Object.Shown = portrait.art is not null;
        MoveMouth(true);
        Object.Shown = true;
        PutTo(0);
    }

    /// <summary>It stays for one more frame, as somebody may answer in that: without it in between, a whole talk would flash at whoever taps quickly.</summary>
    internal void Hide()
    {
        MoveMouth(false);
        (Current, talking, endedIn) = (null, null, Run.Clock.Frame);
    }

    protected override void OnLateFrame()
    {
        if (talking is not null && !talking.Exists())
            Hide(); // he stayed behind in another place
        if (Current is null)
        {
            Object.Shown = Run.Clock.Frame <= endedIn + 1;
            return;
        }

        if (Run.Stage.MainCamera is not { } camera)
            return;

        GiveWay(camera);
        if (tail is null)
            return;

        var at = talking.Exists() ? camera.ToView(talking.WorldPosition.Flat) : new Vector2(-1);
        tail.Object.Shown = !isLow && at.X >= 0 && at.X <= Run.Screen.Size.X;
        if (tail.Object.Parent?.Frame is { } panel)
            tail.Object.Position = tail.Object.Position with { X = Math.Clamp(panel.FromView(at).X, panel.Box.Min.X + TailMargin, panel.Box.Max.X - TailMargin) };
    }

    // What it speaks of may come in the middle of a line. Then it stays down there.
    private void GiveWay(Camera camera)
    {
        if (!isLow && speech.IsActive && text.Object.Frame is { InView: var covered } && SpokenOf.IsIn(covered, camera))
            PutTo(Run.Screen.Size.Y - LowMargin - covered.Max.Y);
    }

    private void PutTo(float depth)
    {
        isLow = depth > 0;
        speech.Position = speech.Position with { Y = -depth };
    }

    private void MoveMouth(bool isTalking)
    {
        if (talking.Exists() && talking.FindAll<Face>().FirstOrDefault() is { } face)
            face.IsTalking = isTalking;
    }
}
