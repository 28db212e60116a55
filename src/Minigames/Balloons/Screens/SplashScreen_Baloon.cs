namespace Lumenwise.Minigames.Balloons.Screens;

/// <summary>A balloon is blown up, and then the menu opens.</summary>
public sealed class SplashScreen_Baloon : Component
{
    private const double Time = 3;

    public required Label m_PercentText;
    public required Slider m_Slider;

    protected override void OnFirstFrame() => this.TweenNumber(1, 100, Time, Show).Eased(Ease.Linear).Then(() => Run.Newest<Curtain>()!.LeadTo(MainMenu.Scene));

    private void Show(float value)
    {
        m_PercentText.text = $"{(int)value}%";
        m_Slider.Value = value / 100;
    }
}
