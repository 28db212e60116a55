/*
 * Plays out a change of energy in timed steps, then lets the knight warn if little is left. The
 * handler of OnEnergyChanged stores the change in two fields and starts EnableEnergyValueDisplay,
 * which shows the signs and hands over to DisableEnergyValueDisplay; that one moves the slider,
 * hides the signs and starts WarnWhenFree. The slider follows the story's energy, not the reported
 * amount, and when a save arrives it jumps there without these steps.
 */
using Lumenwise.Game.WorldActivities.PowerAndHeat;

namespace Lumenwise.Game.Interface.Hud;

/// <summary>Shows how much energy the knight has, and tells each gain and loss. When little is left he says so.</summary>
public sealed class EnergyBar : Component
{
    // In game seconds.
    private const double TimeToLookUp = 1;
    private const double GlowTime = 0.75;
    private const double SlideTime = 0.5;
    /// <summary>
    /// Counts from the start of the slide, so the slider rests for the last second before the signs
    /// go.
    /// </summary>
    private const double TimeToRead = 1.5;

    // From here down the threshold of the warning is said to be low itself.
    private const int LowThreshold = 4;

    public required Slider energySlider;

    /// <summary>"+5" or "-3".</summary>
    public required Label energyValueDisplayText;

    public required Image energyIndicatorDisplayImage;
    public required Image energyGlowDisplayImage;

    public required Art energyIncreaseSprite;
    public required Art energyDecreaseSprite;
    public required Art energyIncreaseGlowSprite;
    public required Art energyDecreaseGlowSprite;

    public Color glowColor = Color.White;
    public Color defaultColor = Color.White;

    /// <summary>With this much energy or less the knight says that he gets tired.</summary>
    public int energyReductionStartValue;

    /// <summary>
    /// The threshold goes back to this after a warning given at a low one.
    /// </summary>
    public int energyReductionDefaultValue;
    public string energyReductionFeedback = "";
    public string energyLowFeedback = "";

    /// <summary>What comes after his warning.</summary>
    public List<MethodCall> whenTired = [];

    /// <summary>
    /// Without a sign of its own, which isGain supplies: a loss stored as -3 would read "--3".
    /// </summary>
    private int change;
    private bool isGain;

    /// <summary>
    /// Once true it stays so, and Warn no longer halves the threshold.
    /// </summary>
    public bool EnergyLowered { get; private set; }

    private EnergyDisplay? EnergyDisplay => Run.Newest<Player>()?.Object.FindBelow<EnergyDisplay>();
    private int Energy => Run.Story.Energy;

    public static void UpdateEnergyBar()
    {
        if (Run.Current.Newest<EnergyBar>() is { } bar)
            bar.energySlider.Value = bar.Energy;
    }

    /// <summary>The knight says that he has hardly any energy.</summary>
    [Callable]
    public void SetEnergyValue()
    {
        DisableEnergyIndicator();
        EnergyDisplay?.EnergyLossFeedback(energyLowFeedback);
    }

    [Callable]
    public void DisableEnergyIndicator() => Start(DisableEnergyValueDisplay());

    protected override void OnEnabled()
    {
        // The event is static and would go on calling a disabled bar if OnDisabled didn't take the
        // handler off.
        WorldActivities.PowerAndHeat.EnergyDisplay.OnEnergyChanged += EnergyDisplay_OnEnergyChanged;
        SaveSystem.Instance.Arrived += ShowLoaded;
        energySlider.Value = Energy;
        Show(false);
    }

    protected override void OnDisabled()
    {
        WorldActivities.PowerAndHeat.EnergyDisplay.OnEnergyChanged -= EnergyDisplay_OnEnergyChanged;
        // The save system can be gone by now, so it is looked up and may be null.
        if (Run.Newest<SaveSystem>() is { } saves)
            saves.Arrived -= ShowLoaded;
    }

    private static void ShowLoaded(bool isLoaded) => UpdateEnergyBar();

    private void EnergyDisplay_OnEnergyChanged(bool energyGained, int value)
    {
        (isGain, change) = (energyGained, value);
        Start(EnableEnergyValueDisplay());
    }

    // Of several changes in a short time the last one is told.
    private IEnumerator<Wait> EnableEnergyValueDisplay()
    {
        // After a change at 0 s the amount and glow come at 1 s, the indicator at 2 s, the slide
        // from 2.5 to 3 s, and both images go at 4 s.
        yield return Wait.Seconds(TimeToLookUp);
        energyGlowDisplayImage.art = isGain ? energyIncreaseGlowSprite : energyDecreaseGlowSprite;
        energyValueDisplayText.text = $"{(isGain ? '+' : '-')}{change}";
        energyGlowDisplayImage.Object.Shown = true;
        yield return Wait.Seconds(TimeToLookUp);
        energyIndicatorDisplayImage.art = isGain ? energyIncreaseSprite : energyDecreaseSprite;
        energyIndicatorDisplayImage.Object.Shown = true;
        energyIndicatorDisplayImage.StopTweens();
        energyIndicatorDisplayImage.TweenColour(glowColor, GlowTime).Yoyo();
        DisableEnergyIndicator();
        // Ends other runs still waiting: changes at 0 s and 0.5 s lead to one slide, not two.
        Stop(nameof(EnableEnergyValueDisplay));
    }

    private IEnumerator<Wait> DisableEnergyValueDisplay()
    {
        yield return Wait.Seconds(SlideTime);
        this.TweenNumber(energySlider.Value, Energy, SlideTime, now => energySlider.Value = now).Eased(Ease.Linear);
        yield return Wait.Seconds(TimeToRead);
        Show(false);
        energyIndicatorDisplayImage.StopTweens();
        // The glow can be stopped at a shade between its two colours, so the plain one is put
        // back.
        energyIndicatorDisplayImage.colour = defaultColor;
        Start(WarnWhenFree(), anew: true);
        Stop(nameof(DisableEnergyValueDisplay));
    }

    // In a lesson his words would lie over what he reads, and cost him time.
    private IEnumerator<Wait> WarnWhenFree()
    {
        yield return Wait.Until(() => !Run.Story.IsInputSuppressed);
        // Energy is compared only after the wait, so a gain during the lesson can spare him the
        // warning.
        Warn();
    }

    private IEnumerator<Wait> FollowWarning()
    {
        // Without a subtitle panel this holds at once.
        yield return Wait.Until(() => Run.Newest<SubtitlePanel>()?.Current is null);
        foreach (var call in whenTired)
            call.Make(Object);
    }

    private void Show(bool isShown) => energyGlowDisplayImage.Object.Shown = energyIndicatorDisplayImage.Object.Shown = isShown;

    private void Warn()
    {
        if (Energy > energyReductionStartValue)
            return;

        // A threshold above 4 stays as it is, so the warning can repeat after later changes. A low
        // one without a display is halved until EnergyLowered is set: with energy 3 it goes from 4
        // to 2, and the next check ends early because 3 is above 2.
        var isLow = energyReductionStartValue <= LowThreshold;
        if (EnergyDisplay is { } display)
        {
            display.EnergyLossFeedback(energyReductionFeedback);
            Start(FollowWarning());
            if (isLow)
                (EnergyLowered, energyReductionStartValue) = (true, energyReductionDefaultValue);
        }
        else if (isLow && !EnergyLowered)
            energyReductionStartValue /= 2;
    }
}
