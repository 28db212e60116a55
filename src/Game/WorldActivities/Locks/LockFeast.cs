namespace Lumenwise.Game.WorldActivities.Locks;

/// <summary>The padlock is awake, and glad of it. One big button leads back to the box.</summary>
public sealed class LockFeast : Component
{
    private const double TimeToButton = 1;

    public required GameObject sucessScreenBG;
    public required Label successScreenText;
    public required Button completeActivityButton;
    public required Padlock padlock;

    /// <summary>What lies behind the door: shown if nothing is said.</summary>
    public required Image completeScreenActivityImage;

    /// <summary>Shows the feast, or only the button if this lock has none.</summary>
    public void Begin(string text, Clip? sound, bool removeUnlockPanel) => Start(Celebrate(text, sound, removeUnlockPanel));

    public void Promise(Art? inside) => completeScreenActivityImage.art = inside;

    public void Hide()
    {
        Stop(nameof(Celebrate));
        sucessScreenBG.Shown = false;
        completeActivityButton.Withdraw();
    }

    private IEnumerator<Wait> Celebrate(string text, Clip? sound, bool removeUnlockPanel)
    {
        if (!removeUnlockPanel)
        {
            sucessScreenBG.Shown = true;
            successScreenText.text = text;
            successScreenText.Object.Shown = text.Length > 0;
            completeScreenActivityImage.Object.Shown = text.Length == 0;
            padlock.Sleep();
            padlock.Open();
            Object.Burst("effect/confetti", new Vector2(0, 180));
            Run.Sound.Play(sound);
            yield return Wait.Seconds(TimeToButton);
        }

        completeActivityButton.Offer();
    }
}
