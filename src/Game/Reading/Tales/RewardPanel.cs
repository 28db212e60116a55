
/*
 * Shows the gift at the end of a tale and hands it over. Enabling the panel fills picture and text
 * from the current screen in variation 2, from the tale otherwise, and sets the button pulsing. A
 * press then goes through Collect to Tale.Complete if there is an item, or straight to Tale.End if
 * there is none.
 */
namespace Lumenwise.Game.Reading.Tales;

/// <summary>A gift for a good reader. Taken, it lies in the bag.</summary>
public sealed class RewardPanel : Component
{
    private const float SmallScale = 0.85f;
    private const double PulseTime = 0.7;
    private const double TakeTime = 0.1;

    /// <summary>Whose gift it is.</summary>
    public required Label displayText;

    public required Label rewardText;
    public required Image rewardSprite;
    public required Button rewardButton;
    public Clip? rewardSFX;

    private static WizardsTaleManager Tale => WizardsTaleManager.Instance;

    protected override void OnEnabled()
    {
        var isMatching = Tale.WizardsTaleVariation == 2;
        var (picture, text, hasItem) = isMatching
            ? (Tale.Screen.rewardImageSpriteLoaderInfo, Tale.Screen.rewardText, Tale.Screen.containsItem)
            : (Tale.Tale.rewardImageSpriteLoaderInfo, Tale.Tale.rewardText, Tale.Tale.containItem);
        displayText.text = text;
        Start(Tale.MediaLoader.LoadSprite(picture, rewardSprite));
        rewardButton.isInteractive = true;
        rewardButton.Clicked = hasItem ? Collect : () => Tale.End(-1);
        rewardButton.Object.Scale = Vector3.One;
        rewardButton.Object.TweenScale(new Vector3(SmallScale, SmallScale, 1), PulseTime).Eased(Ease.InOutSine).Yoyo();
        WizardsTaleManager.Count(rewardText.text!);
        WizardsTaleManager.ReadAloud(text);
        Object.Burst("effect/confetti");
    }

    protected override void OnDisabled()
    {
        rewardButton.Object.StopTweens();
        rewardButton.Clicked = null;
    }

    private void Collect()
    {
        Run.Sound.Play(rewardSFX);
        // The pulse has no end of its own, so it must stop before the button grows back to full
        // size. The tale is completed only after that.
        rewardButton.Object.StopTweens();
        // A second press during this short growth would complete the tale twice.
        rewardButton.isInteractive = false;
        rewardButton.Object.TweenScale(Vector3.One, TakeTime).Then(() => Tale.Complete(isRewarded: true));
    }
}
