/*
 * Gives the last page of a chapter card its second ending, in which a map is taken before the card
 * closes. The complete button leads to OnCompleteButtonClicked, which either finishes the card or
 * opens the banner, whose own button then leads to CompleteCard. CompleteCard calls TakeMap before
 * it closes the card, and OnDisabled calls LeaveMap to clear what the banner set up.
 */
using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Cards;

// At the end of a chapter the child takes a map.
public sealed partial class SimpleCardPanel
{
    public float interactiveButtonBlinkDuration = 0.75f;
    public Vector2 interactiveButtonScaleValue = new(0.75f, 0.75f);

    public GameObject? interactivePanel;

    /// <summary>The map's banner.</summary>
    public Image? interactiveImage;

    public Button? interactiveButton;

    /// <summary>What is to be done, in words.</summary>
    public Label? interactiveText;

    /// <summary>
    /// Asked anew for the page that is open. Its null checks are what allow the "!" on the panel
    /// and the button below.
    /// </summary>
    private bool HasMap => cardType == SimpleCardType.ChapterCard && interactivePanel is not null && interactiveButton is not null && Page.isMapBannerRewardSystem;

    private void OnCompleteButtonClicked()
    {
        if (!HasMap)
        {
            CompleteCard();
            return;
        }

        completeButton.Withdraw();
        previousButton.Object.Shown = false;
        // Loops on the card's own source until TakeMap stops it.
        PlayAudio(Page.rewardIntroAudioClip, canLoop: true);
        interactiveImage?.art = Page.interactiveImage;
        interactivePanel!.Shown = true;
        interactiveButton!.art = Page.interactiveButtonImage;
        interactiveButton.Clicked = turn.Then(CompleteCard);
        turn.Begin();
        // Set before the tween, so that it swings between 1 and 0.75 whatever size the button had
        // before.
        interactiveButton.Object.Scale = Vector3.One;
        interactiveButton.Object.TweenScale(new Vector3(interactiveButtonScaleValue, 1), interactiveButtonBlinkDuration).Yoyo();
        if (interactiveText?.text is { } text)
            TextToSpeechManager.Instance.ReadAloud(text);
    }

    // The card closes at once, but the feast is heard to its end.
    private void TakeMap()
    {
        // CompleteCard comes through here for every card, so one without a map must pass with no
        // sound touched.
        if (!HasMap)
            return;

        AudioSource.Stop();
        Run.Sound.Play(Page.rewardAudioClip);
    }

    private void LeaveMap()
    {
        // Runs whenever the panel is disabled, also when no banner was opened or the panel has
        // none.
        interactivePanel?.Shown = false;
        interactiveButton?.Clicked = null;
        interactiveButton?.Object.StopTweens();
    }

    private void PlayAudio(Clip? audioClip, bool canLoop)
    {
        (AudioSource.clip, AudioSource.loop) = (audioClip, canLoop);
        AudioSource.Play();
    }
}
