/*
 * Runs one greeting for the step its FeedStation is at, from the moment it is enabled until it
 * hides its own object. OnEnabled does nothing unless that step has a tagMeInfo; otherwise it
 * shows the button and starts CountDown. A tap that is near enough stops CountDown and starts
 * Greet instead. Both routes end in Complete, which closes the step and plays what follows.
 */
namespace Lumenwise.Game.WorldActivities.Forage;

/// <summary>A hand over a guest: tap it and you have said hello. It is there for a while, and wants the player to be near.</summary>
public sealed class TagMe : Component
{
    private const double BeatTime = 0.5;

    /// <summary>The time that is gone. It grows until nothing is left of the bar.</summary>
    public required GameObject timerBar;

    public required GameObject timer;
    public required GameObject tagMeButton;
    public required Picture tagMeBackGroundSpriteRenderer;

    private bool isPlayerInRange;
    private FeedStation station = null!;
    /// <summary>
    /// Taken once in OnEnabled, so a running greeting keeps its own step even if the station moves
    /// on.
    /// </summary>
    private FeedStationTimerData step = null!;

    private TagMeInfo Info => step.tagMeInfo!;

    [Callable]
    public void CheckPlayerDistance()
    {
        isPlayerInRange = station.Object.DistanceTo(Player.Instance) <= Info.distanceFromPlayer;
        tagMeBackGroundSpriteRenderer.colour = isPlayerInRange ? Info.normalButtonColor : Info.disabledButtonColor;
    }

    [Callable]
    public void OnTagMePressed()
    {
        // Measured anew at the tap, so an older result can't decide it.
        CheckPlayerDistance();
        if (!isPlayerInRange || !step.isEnableTagMe || !station.IsTagMeTriggered)
            return;

        // Left running, the countdown would reach Complete too, and end the same step a second
        // time as untapped.
        Stop(nameof(CountDown));
        Start(Greet());
    }

    protected override void OnCreated() => station = Object.Above<FeedStation>()!;

    protected override void OnEnabled()
    {
        if (station.Step is not { tagMeInfo: not null } now)
            return;

        step = now;
        timerBar.Scale = new Vector3(1, 0, 1);
        ShowButton(true);
        tagMeButton.StopTweens();
        tagMeButton.Scale = Vector3.One;
        tagMeButton.TweenScale(0.8f, BeatTime).Yoyo();
        Start(CountDown());
    }

    private IEnumerator<Wait> CountDown()
    {
        // Both ends count: with a timerCount of 3 the bar stands at 0, 1/3, 2/3 and 1, a second
        // each, so 4 seconds pass.
        for (var passed = 0; passed <= Info.timerCount; passed++)
        {
            timerBar.Scale = new Vector3(1, (float)passed / Info.timerCount, 1);
            yield return Wait.Seconds(1);
        }

        station.IsTagMeTriggered = false;
        ShowButton(false);
        Complete(isTapped: false);
    }

    private IEnumerator<Wait> Greet()
    {
        // Cleared before the wait for the clip below, so that a second tap meanwhile is turned
        // away in OnTagMePressed.
        station.IsTagMeTriggered = false;
        Run.Log.Write("Tag me clicked");
        ShowButton(false);
        station.Play(step.tagMeRewardAnimationName);
        station.IsTagMeClicked = true;
        if (Info.isRewardCollectible)
            station.SpawnRewardObject();
        else
            Info.knightChatActionList?.Play();
        if (Info.audioClip is { } clip)
        {
            var heard = Run.Sound.Play(clip);
            yield return Wait.Until(() => heard.HasEnded);
        }

        Complete(isTapped: true);
    }

    private void Complete(bool isTapped)
    {
        step.isEnableTagMe = false;
        var isLast = station.FinalTagMeIndex == station.feedStationDataIndex;
        Object.Shown = false;
        if (isLast)
            Info.onCompleteActionList?.Play();
        if (isTapped)
            station.Play(step.tagMeRewardExitAnimationName);
        else
            station.PlaySequenceAnimation(step.tagMeNonRewardAnimationName, step.tagMeNonRewardExitAnimationName);
        step.onTagmeTriggerCompleteActionList?.Play();
    }

    private void ShowButton(bool isShown) => tagMeButton.Shown = timer.Shown = timerBar.Shown = isShown;
}
