/*
 * Sets the message and lets the card grow from nothing with a slight overshoot.
 */
namespace ScreenMgr;

/// <summary>A message whose card pops up.</summary>
public sealed class Popup : BaseScreen
{
    private const double PopTime = 0.3;

    public string Message = "";
    public Label? textMessage;

    protected override void OnShow() => textMessage?.text = Message;

    protected override void OnAnimationIn()
    {
        // The card is the second child. With fewer than two the coming ends at once, or the screen
        // would never take touches.
        if (Object.Children is not [_, var card, ..])
        {
            OnAnimationInEnd();
            return;
        }

        card.Scale = Vector3.Zero;
        card.TweenScale(1, PopTime).Eased(Ease.OutBack).Then(OnAnimationInEnd);
    }
}
