using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Tales;

// A page is turned like in a real book: one side of the leaf goes up, the other one comes down with what stands on it.
public sealed partial class WizardsTalePanel
{
    private const double TurnTime = 0.2; // game seconds for each half

    private static readonly Vector3 upright = new(0, 1, 1);

    // The bare sides of the leaf that goes up.
    public required GameObject leafLeft;
    public required GameObject leafRight;

    private void Leaf(bool isBack)
    {
        Tale.Turn.Begin();
        Run.Sound.Play(nextButtonSFX);
        TextToSpeechManager.Instance.Hush();
        SetPanelData(Page.panelRevealed);

        leafLeft.Shown = leafRight.Shown = false;
        var rising = isBack ? leafLeft : leafRight;
        rising.StopTweens();
        rising.Shown = true;
        rising.Scale = Vector3.One;
        rising.TweenScale(upright, TurnTime).Eased(Ease.InQuad).Then(() => rising.Shown = false);

        var falling = isBack ? objectData!.rightSide : objectData!.leftSide;
        falling.Scale = upright;
        falling.TweenScale(Vector3.One, TurnTime).After(TurnTime).Eased(Ease.OutQuad);
    }
}
