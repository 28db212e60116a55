namespace Lumenwise.Platformer.Screens;

/// <summary>Shows what a tap can do, in a picture and in a few words.</summary>
public sealed class TQTutorial : TQGameOver
{
    public enum TutorialType { None, Jump, DoubleJump, Enemy }

    public required Label title;
    public required Label messege;

    /// <summary>Has a picture for each of them.</summary>
    public required Animator tutorialAnimator;

    /// <summary>One for each type, but for the first.</summary>
    public required List<TQTutData> settings;

    private TQPlayer? player;

    public void OnTutorial(TutorialType type, TQPlayer runner)
    {
        if (settings.ElementAtOrDefault((int)type - 1) is { } current)
        {
            (title.text, messege.text) = (current.title, current.message);
            tutorialAnimator.Fire(current.parametr);
            TextToSpeechManager.Instance.ReadAloud(current.message);
        }

        Panel.Appear(null);
        player = runner;
        TQPlayer.TapToStart(true, "Tap to go on!");
    }

    [Callable]
    public void GoOn() => PointerIsOutSide();

    protected override void PointerIsOutSide()
    {
        if (player is not null)
            TQPlayer.TapToStart(false, "Tap to go on!");
        TextToSpeechManager.Instance.Hush();
        Panel.Disappear(() => tutorialAnimator.Play("Idle"));
    }

    public sealed class TQTutData
    {
        public required string title;
        public required string message;

        /// <summary>What it is called in the animator.</summary>
        public required string parametr;
    }
}

/// <summary>Where something new comes. It is shown once in each try.</summary>
public sealed class TQTutorialTrigger : Component
{
    public TQTutorial.TutorialType type;

    private bool activated;
    private TQTutorial? tutorial;

    protected override void OnCreated() => tutorial = Run.Newest<TQTutorial>();

    protected override void OnContactBegin(Contact contact)
    {
        if (activated || contact.Player() is not { } player)
            return;

        activated = true;
        if (tutorial is null)
            return;

        TQSoundManager.instance.Play("s4");
        tutorial.OnTutorial(type, player);
    }
}
