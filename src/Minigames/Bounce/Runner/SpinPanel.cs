/*
 * Sells a random ball for ten coins and plays out how it is won. OnSpinClick checks and takes the
 * coins, picks the ball and writes it to DataManager, and only then starts Spin, which shows a
 * result that is already settled. Spin runs as a coroutine: the wheel shakes, a flash covers the
 * screen, and the prize grows and rises. Both buttons are locked from the payment until the prize
 * has risen, and OnClickCloseButton reads that lock to know whether the panel may close.
 */
namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>A wheel that gives a ball for ten coins.</summary>
public sealed class SpinPanel : BaseBox
{
    private const int Price = 10;
    private const double LightTime = 5;

    // The wheel shakes so far, in view points and degrees, and so long.
    private const float Swing = 30;
    private const float TurnSwing = 14;
    private const float ScaleSwing = 0.08f;
    private const double ShakeTime = 1.3;

    private const double FlashTime = 0.5;
    /// <summary>
    /// The prize starts its growth from this scale, not from zero.
    /// </summary>
    private const float FirstSize = 0.2f;
    private const float PrizeHeight = 60;
    private const double RiseTime = 0.5;
    private const double GrowTime = 0.8;
    private const double LookTime = 0.5;

    /// <summary>The prize: it comes out of the wheel.</summary>
    public required Frame boxPanel;

    public required GameObject spinBox;
    public required GameObject lightImage;

    /// <summary>A flash over everything.</summary>
    public required Shade maskImage;

    public required GameObject ballMask;
    public required Image ballBgImage;
    public required Image ballCenterImage;
    public required Button spinButton;
    public required Button backButton;

    /// <summary>Behind the prize: a tap on it takes the prize away.</summary>
    public required Button bgPanel;

    public required GameObject newImage;
    public Clip? spinSound;

    /// <summary>What is read, and heard, by whoever has too few coins.</summary>
    public required string refusal;

    /// <summary>
    /// Where the prize stood when the panel was created. Each spin starts from here, because the
    /// rise before it left the prize at PrizeHeight.
    /// </summary>
    private Vector2 oldPosition;

    [Callable]
    public void OnSpinClick()
    {
        if (DataManager.GetCoin() < Price)
        {
            // There is no callback, so the button only closes the box.
            Context.Confirm.AddMessageYes(refusal, null, null, "OK");
            TextToSpeechManager.Instance.ReadAloud(refusal);
            return;
        }

        DataManager.MinusCoin(Price);
        GameSceneController.Instance.UpdateInApp();
        // Locked before the coroutine starts, so a second tap can't pay again while the wheel
        // turns.
        spinButton.isInteractive = backButton.isInteractive = false;
        var prize = ResoucesManager.ballDic.GetRandomElement()!;
        // This has to be asked before AddMyBall, after which the answer would be yes for every
        // prize. A ball the player already has costs the same ten coins and only leaves newImage
        // hidden.
        var isNew = !DataManager.ContainBall(prize);
        if (isNew)
        {
            DataManager.AddMyBall(prize);
            DataManager.AddNewBall(prize);
        }

        newImage.Shown = isNew;
        Start(Spin(prize));
    }

    [Callable]
    public void TapScreen() => bgPanel.Object.Shown = boxPanel.Object.Shown = false;

    [Callable]
    public void OnClickBack()
    {
        GameSceneController.Instance.ShowButtonPanel();
        OnHide();
    }

    public override void OnClickCloseButton()
    {
        // While a spin has the back button locked, a request to close is ignored, also one that
        // comes through CloseCurrentBox.
        if (backButton.isInteractive)
            OnClickBack();
    }

    protected override void OnCreated() => oldPosition = boxPanel.At;

    protected override void OnEnabled()
    {
        // However the panel was left, it opens at rest: no prize, no flash, both buttons live.
        TapScreen();
        maskImage.Object.Shown = false;
        (spinButton.isInteractive, backButton.isInteractive) = (true, true);
        spinSound = VersionClips.Of(Object, 0, spinSound);
    }

    /// <summary>
    /// A whole turn ends where it began, so with linear easing the repeat shows no jump.
    /// </summary>
    protected override void OnStart() => lightImage.TweenTurn(-360, LightTime).Relative().Eased(Ease.Linear).Repeat();

    private IEnumerator<Wait> Spin(string prize)
    {
        TapScreen();
        // The prize can't be tapped away before it has been seen; the last line of this method
        // allows it again.
        bgPanel.isInteractive = false;
        spinBox.Shake(new Vector2(Swing), ShakeTime);
        spinBox.ShakeScale(new Vector2(ScaleSwing), ShakeTime);
        // The three shakes last equally long, so waiting for this one covers them all.
        yield return spinBox.ShakeTurn(TurnSwing, ShakeTime);

        spinBox.Scale = Vector3.One;
        boxPanel.At = oldPosition;
        (boxPanel.Object.Scale, boxPanel.Object.Shown) = (Vector3.Zero, true);
        maskImage.Object.Shown = true;
        // The last flash faded to 0, so the mask must be made opaque before it can fade again.
        maskImage.colour = maskImage.colour.Fade(1);
        yield return maskImage.TweenOpacity(0, FlashTime);

        // For the prize "ball3" the pictures are "ball3_1" and "ball3_2"; both must be in
        // spriteDict, or the lookup throws and the buttons stay locked.
        boxPanel.Object.Scale = new Vector3(FirstSize);
        (ballBgImage.art, ballCenterImage.art) = (ResoucesManager.spriteDict[$"{prize}_1"], ResoucesManager.spriteDict[$"{prize}_2"]);
        (ballMask.Shown, ballBgImage.Object.Shown, bgPanel.Object.Shown) = (true, true, true);
        MusicManager.Instance.PlaySingle(spinSound);
        // Not waited for: growing takes 0.8 and rising 0.5, so the prize is still growing when the
        // buttons come back.
        boxPanel.Object.TweenScale(1, GrowTime).Eased(Ease.OutBack);
        maskImage.Object.Shown = false;
        yield return boxPanel.TweenAt(new Vector2(oldPosition.X, PrizeHeight), RiseTime);

        (ballMask.Shown, lightImage.Shown) = (false, true);
        spinButton.isInteractive = backButton.isInteractive = true;
        yield return Yielders.Get(LookTime);
        bgPanel.isInteractive = true;
    }
}
