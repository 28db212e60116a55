/*
 * Offers two ways on: yes leads back to the tale's pages, no to the quiz. A touch passes the
 * manager's Turn, which ignores it while the page is still coming, and then Press lets the button
 * swell. The panel type changes only when that tween has ended.
 */
namespace Lumenwise.Game.Reading.Tales;

/// <summary>The friendly way back after a wrong answer: read once more, or try once more.</summary>
public sealed class ReReadConfirmationPanel : Component
{
    private const float PressedScale = 1.1f;
    private const double PressTime = 0.1;

    public required Label headerText1;
    public required Label headerText2;
    public required Button reReadYesButton;
    public required Button reReadNoButton;

    protected override void OnEnabled()
    {
        foreach (var text in new[] { headerText1, headerText2, reReadYesButton.Object.FindBelow<Label>()!, reReadNoButton.Object.FindBelow<Label>()! })
            WizardsTaleManager.Count(text.text!);
        reReadYesButton.Clicked = WizardsTaleManager.Instance.Turn.Then(() => Press(reReadYesButton, WizardsTalePanelType.WizardsTalePanel));
        reReadNoButton.Clicked = WizardsTaleManager.Instance.Turn.Then(() => Press(reReadNoButton, WizardsTalePanelType.WizardsQuizPanel));
        WizardsTaleManager.ReadAloud(headerText1.text!, headerText2.text!);
    }

    protected override void OnDisabled() => (reReadYesButton.Clicked, reReadNoButton.Clicked) = (null, null);

    /// <summary>
    /// Both buttons lose their handlers before the tween starts, so a second touch meanwhile can't
    /// choose the other way or start the change twice.
    /// </summary>
    private void Press(Button button, WizardsTalePanelType next)
    {
        (reReadYesButton.Clicked, reReadNoButton.Clicked) = (null, null);
        button.Object.TweenScale(new Vector3(PressedScale, PressedScale, 1), PressTime).Yoyo(2).Then(() => WizardsTaleManager.Instance.WizardsTalePanelType = next);
    }
}
