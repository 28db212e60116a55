/*
 * Runs a number from 1 to 100, which Show writes to the label and the slider. GoOn waits until
 * that has ended, or until a press whose finger isn't taken, and then has the newest curtain lead
 * to the menu.
 */
namespace Lumenwise.Minigames.Balloons.Screens;

/// <summary>A balloon is blown up. Then the menu opens, or at a tap.</summary>
public sealed class SplashScreen_Baloon : Component
{
    private const double Time = 3;

    public required Label m_PercentText;
    public required Slider m_Slider;

    protected override void OnFirstFrame() => Start(GoOn());

    private IEnumerator<Wait> GoOn()
    {
        var blowing = this.TweenNumber(1, 100, Time, Show).Eased(Ease.Linear);
        yield return Wait.Until(() => blowing.HasEnded || Run.Input.IsPressed && !Run.Pointing.IsTaken(Run.Input.Leader!.Finger));
        Run.Newest<Curtain>()!.LeadTo(MainMenu.Scene);
    }

    private void Show(float value)
    {
        m_PercentText.text = $"{(int)value}%";
        m_Slider.Value = value / 100;
    }
}
