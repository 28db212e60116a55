using Lumenwise.Game.Avatar;

namespace Lumenwise.Game.SpellLearning.Quiz;

/// <summary>Who has sent the child here. Only a lesson takes it back.</summary>
public enum DivivFocusActivites { ComplexChat, DyslexicLock, FlipperLock, SpellLearning, SpellCaster, WizardsTale }

/// <summary>Somebody's turn to speak.</summary>
public sealed class DivivVoiceOverData
{
    public bool isPlayer;

    /// <summary>How the player feels then.</summary>
    public int emoteIndex;

    public List<Clip> audioClip = [];

    /// <summary>The words of each clip.</summary>
    public List<string> text = [];
}

/// <summary>A rest for a child that was wrong several times: sit still, breathe, think of the word, and hold the eye until it shines.</summary>
public sealed class DivivFocusPanel : Component
{
    private const float GlowScale = 0.8f;
    private const double GlowTime = 1;

    public DivivFocusActivites activity = DivivFocusActivites.SpellLearning;
    public required Button tapButton;
    public required LessonCaption subtitle;

    /// <summary>Fills while the eye is held.</summary>
    public required Image holdFeedBackObject;

    public required GameObject mindEyeImage;
    public required GameObject divivFocusImage;
    public required GameObject softGlowImage;
    public required GameObject breathImage;
    public required AvatarEmote playerAvatarImage;
    public required Animator rureridImage;
    public Clip? dingSound;

    /// <summary>Game seconds.</summary>
    public int holdTime = 5;

    public int deepBreathWaitingSecs = 4;

    /// <summary>Four turns, with one, four, two and one clips.</summary>
    public List<DivivVoiceOverData> divivVoiceOverData = [];

    private double heldSince;
    private int tries; // to hold it
    private Touch? holding;
    private bool isTapped;

    /// <summary>The eye can be held.</summary>
    public bool IsInstructionFinished { get; private set; }

    private static SpellLearningTemplateUI Lesson => SpellLearningTemplateUI.Instance;

    public void GoToActivity()
    {
        if (activity == DivivFocusActivites.SpellLearning)
            QuizPanel.Instance.BackToActivity();
    }

    protected override void OnEnabled()
    {
        tapButton.Withdraw();
        tapButton.Clicked = () => isTapped = true;
        (holding, tries, IsInstructionFinished, isTapped) = (null, 0, false, false);
        mindEyeImage.Shown = true;
        breathImage.Shown = divivFocusImage.Shown = softGlowImage.Shown = holdFeedBackObject.Object.Shown = false;
        Start(Instruct());
    }

    protected override void OnDisabled()
    {
        tapButton.Clicked = null;
        subtitle.Text = "";
    }

    protected override void OnFrame()
    {
        var press = FindPress();
        if (!IsInstructionFinished)
        {
            if (press is not null)
                mindEyeImage.Pulse(); // it is awake, but not yet
            return;
        }

        if (holding is { Phase: TouchPhase.Ended })
        {
            holding = null;
            holdFeedBackObject.Object.Shown = false;
            Glow(divivFocusImage);
        }

        if (holding is null && press is not null)
        {
            (holding, heldSince, tries) = (press, Run.Clock.GameTime, tries + 1);
            StopGlow(divivFocusImage);
            holdFeedBackObject.Object.Shown = true;
            Run.Log.Write($"UI raycast object name:{mindEyeImage.Name}");
        }

        if (holding is null)
            return;

        // Not everybody understands what "hold" is, or can do it for so long. After two tries the eye is content with less each time, and soon with a tap.
        var enough = holdTime / Math.Pow(Math.Max(1, tries - 1), 2);
        holdFeedBackObject.fill = (float)((Run.Clock.GameTime - heldSince) / enough);
        if (Run.Clock.GameTime <= heldSince + enough)
            return;

        Run.Log.Write($"Hold for {holdTime} secs finished");
        holding = null;
        GoToActivity();
    }

    /// <summary>A finger comes down on the eye. It may be the second one: small hands rest on the screen.</summary>
    private Touch? FindPress()
    {
        foreach (var touch in Run.Input.Touches)
            if (touch.Phase == TouchPhase.Began && mindEyeImage.Shown && mindEyeImage.Frame!.Covers(Object.Canvas!.FromView(touch.At)))
                return touch;

        return null;
    }

    // Strictly one after the other: whoever speaks is heard to the end.
    private IEnumerator<Wait> Instruct()
    {
        Glow(softGlowImage);
        yield return Start(Say(0, 0));
        yield return Start(WaitForTap());

        yield return Start(Say(1, 0));
        Breathe(true);
        yield return Start(Say(1, 1));
        yield return Start(Say(1, 2));
        Breathe(false);
        yield return Wait.Seconds(deepBreathWaitingSecs);
        (breathImage.Shown, mindEyeImage.Shown) = (false, true);
        yield return Start(Say(1, 3));
        yield return Start(WaitForTap());

        yield return Start(Say(2, 0));
        yield return Start(Say(2, 1));
        Run.Sound.Play(dingSound);
        StopGlow(softGlowImage);
        Glow(divivFocusImage);
        yield return Start(Say(3, 0));
        IsInstructionFinished = true;
    }

    private IEnumerator<Wait> Say(int turn, int line)
    {
        var data = divivVoiceOverData[turn];
        var isPlayer = data.isPlayer && line > 0; // the question before his answer is the friend's
        (playerAvatarImage.Object.Shown, rureridImage.Object.Shown) = (isPlayer, !isPlayer);
        if (isPlayer)
            playerAvatarImage.SetPlayerAvatarEmote(data.emoteIndex);
        subtitle.Text = data.text[line];
        Lesson.Voice.Say(data.audioClip[line], by: isPlayer ? null : rureridImage);
        yield return Wait.Until(() => !Lesson.Voice.IsBusy);
    }

    private IEnumerator<Wait> WaitForTap()
    {
        isTapped = false;
        tapButton.Offer();
        yield return Wait.Until(() => isTapped);
        tapButton.Withdraw();
    }

    private void Breathe(bool isIn)
    {
        var (from, to) = isIn ? (0.6f, 1f) : (1f, 0.6f);
        (breathImage.Shown, mindEyeImage.Shown) = (true, false);
        breathImage.Scale = new Vector3(from, from, 1);
        breathImage.TweenScale(new Vector3(to, to, 1), deepBreathWaitingSecs).Eased(Ease.InOutSine);
    }

    private static void Glow(GameObject light)
    {
        light.Shown = true;
        light.Scale = Vector3.One;
        light.TweenScale(new Vector3(GlowScale, GlowScale, 1), GlowTime).Yoyo();
    }

    private static void StopGlow(GameObject light)
    {
        light.StopTweens();
        light.Shown = false;
    }
}
