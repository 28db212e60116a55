using Lumenwise.Game.Media;

namespace Lumenwise.Game.WorldActivities.Locks;

/// <summary>What is round every lock: the door, the sleeping padlock, the card that says what it wants, and a hand that helps.</summary>
public sealed class LockStage : Component
{
    // In game seconds: until the card is read aloud, and between its two lines.
    private const double TimeToRead = 0.6;
    private const double TimeBetweenLines = 0.35;

    public required Padlock padlock;
    public required GameObject card;
    public required Label lockScreenText;
    public required Label directionText;
    public required Button ear;
    public required GameObject activityBG;
    public required Image activitySprite;
    public required Button resetButton;
    public required Button closeButton;
    public required Source source;

    // They stand in front of the panels, which are each screen's own.
    public LockFeast Feast => Object.FindBelow<LockFeast>()!;
    public HelpingHand Hand => Object.FindBelow<HelpingHand>()!;

    /// <summary>A locked door, with everything on it as it is at first.</summary>
    public void Show(string text, string direction)
    {
        (lockScreenText.text, directionText.text) = (text, direction);
        directionText.Object.Shown = direction.Length > 0;
        card.Shown = true;
        padlock.Object.Shown = activityBG.Shown = true;
        resetButton.Object.Shown = closeButton.Object.Shown = true;
        resetButton.isInteractive = closeButton.isInteractive = true;
        padlock.Sleep();
        Feast.Hide();
        Hand.Rest();
    }

    /// <summary>Hangs up the picture of what lies behind the door.</summary>
    public void Show(SimpleCardImageData picture)
    {
        activityBG.Frame!.At = picture.position;
        activityBG.Frame.Size = activitySprite.Object.Frame!.Size = picture.size;
        Start(Object.Get<MediaLoader>()!.LoadSprite(picture.imageLoaderInfo, activitySprite));
    }

    public void Show(Art? picture)
    {
        (activitySprite.art, activitySprite.colour) = (picture, Color.White);
        Feast.Promise(picture);
    }

    /// <summary>The teller reads the card.</summary>
    public void ReadCard() => Read(new[] { lockScreenText, directionText }.Where(line => line.Object.Shown).Select(line => line.text ?? ""));

    /// <summary>The teller reads these, as far as he has ever read them.</summary>
    public Step Read(IEnumerable<string> lines)
    {
        Hush();
        return Start(ReadAll(lines));
    }

    /// <summary>A new sound takes the place of the one before: nobody talks over anybody.</summary>
    public void Say(Clip? clip)
    {
        Hush();
        if (clip is not null)
            source.Play(clip);
    }

    public void Hush()
    {
        Stop(nameof(ReadAll));
        source.Stop();
    }

    /// <summary>It is open: the padlock stretches, and only the feast is left.</summary>
    public void Celebrate(string text, Clip? sound, bool removeUnlockPanel)
    {
        card.Shown = padlock.Object.Shown = activityBG.Shown = false;
        resetButton.Object.Shown = closeButton.Object.Shown = false;
        Feast.Begin(text, sound, removeUnlockPanel);
        if (!removeUnlockPanel)
            Read([text]);
    }

    protected override void OnEnabled()
    {
        ear.Clicked += Hush;
        SaveSystem.Instance.Ending += OpenAtOnce;
    }

    protected override void OnDisabled()
    {
        ear.Clicked -= Hush;
        Run.Newest<SaveSystem>()?.Ending -= OpenAtOnce;
        Feast.Hide();
    }

    // The window is closed while the open lock is celebrated. From then on nobody can leave it any more.
    private void OpenAtOnce()
    {
        if (!closeButton.isInteractive)
            Feast.completeActivityButton.Clicked?.Invoke();
    }

    private IEnumerator<Wait> ReadAll(IEnumerable<string> lines)
    {
        yield return Wait.Seconds(TimeToRead);
        foreach (var line in lines)
        {
            if (Run.Content.FindLine(line) is not { } clip)
                continue;

            source.Play(clip);
            yield return Wait.Until(() => !source.IsPlaying);
            yield return Wait.Seconds(TimeBetweenLines);
        }
    }
}
