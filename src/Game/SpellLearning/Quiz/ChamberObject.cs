using Lumenwise.Game.Journal;
using Lumenwise.Game.Media;

namespace Lumenwise.Game.SpellLearning.Quiz;

/// <summary>Which of the wizard's doors: also the number of its question.</summary>
public enum WizardsChamberButtonType { ButtonA, ButtonB, ButtonC }

/// <summary>One of the wizard's doors. It asks something when it is knocked at.</summary>
public sealed class ChamberObject : Component
{
    // In game seconds.
    private const double KnockTime = 0.1;
    private const double TimeToOpen = 0.1;
    private const double TimeToMark = 0.5;
    private const double PulseTime = 0.5;
    private const float KnockScale = 1.2f;

    public required Button objectButton;
    public required Image optionImage;
    public required Image feedbackImage;
    public required Art positiveFeedback;
    public required Art negativeFeedback;

    public WizardsChamberButtonType ButtonType { get; set; }

    /// <summary>It is open: told after the knock.</summary>
    public Action<ChamberObject>? Opened { get; set; }

    /// <summary>Shows the picture of its question.</summary>
    public void ShowPicture(string name, MediaLoader media) => Start(media.LoadSprite(new SpriteLoaderInfo { spriteName = name }, optionImage));

    /// <summary>Shows a tick, or that it may be tried again.</summary>
    public void SetFeedback(bool state) => Start(Mark(state ? positiveFeedback : negativeFeedback), anew: true);

    public void ClearFeedback()
    {
        Stop(nameof(Mark));
        feedbackImage.Object.StopTweens();
        feedbackImage.Object.Scale = Vector3.One;
        feedbackImage.Object.Shown = false;
    }

    protected override void OnEnabled() => objectButton.Clicked = Knock;

    protected override void OnDisabled()
    {
        objectButton.Clicked = null;
        ClearFeedback();
    }

    // From now on the child thinks about it.
    private void Knock()
    {
        Metrics.Instance.StartTime = Metrics.Instance.Now;
        Run.Log.Write("Options displayed and time started");
        objectButton.isInteractive = false;
        objectButton.off = objectButton.art;
        Object.TweenScale(new Vector3(KnockScale, KnockScale, 1), KnockTime).Yoyo(2).Then(() => Start(Open()));
    }

    private IEnumerator<Wait> Open()
    {
        yield return Wait.Seconds(TimeToOpen);
        Opened?.Invoke(this);
    }

    private IEnumerator<Wait> Mark(Art mark)
    {
        yield return Wait.Seconds(TimeToMark);
        feedbackImage.art = mark;
        feedbackImage.Object.Shown = true;
        feedbackImage.Object.TweenScale(new Vector3(KnockScale, KnockScale, 1), PulseTime).Yoyo();
    }
}
