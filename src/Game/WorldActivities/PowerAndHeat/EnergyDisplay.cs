/*
 * Changes the energy kept in the story and shows the change for a moment. EnergyGain and
 * EnergyLoss both go through Change, which sets picture, sound, chronicle entry, energy and
 * animation, tells the listeners, and leaves it to HideAgain to take the picture away.
 * EnergyLossFeedback only plays its action list and leaves the energy alone.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.PowerAndHeat;

/// <summary>The player's energy: it shows over his head what he gains or loses.</summary>
public sealed class EnergyDisplay : Component
{
    /// <summary>How long it shows, in game seconds.</summary>
    private const double ShownTime = 2;

    private static readonly PerRun<Action<bool, int>?> onEnergyChanged = new();

    public int minimumEnergyValue;
    public int maximumEnergyValue = 100;
    public required Art energyGainedSprite;
    public required Art energyLostSprite;
    public Clip? energyGainSFX;
    public Clip? energyLossSFX;

    /// <summary>The knight says its parameter.</summary>
    public required ActionList energyReductionFeedback;

    /// <summary>Told of every gain (true) and loss, with the amount that was asked for.</summary>
    public static ref Action<bool, int>? OnEnergyChanged => ref onEnergyChanged.Value;

    private Picture Picture => Object.Get<Picture>()!;

    [Callable]
    public void EnergyGain(int energyValue) => Change(true, energyValue);

    [Callable]
    public void EnergyLoss(int energyValue) => Change(false, energyValue);

    [Callable]
    public void EnergyLossFeedback(string feedback) => energyReductionFeedback.Play([feedback]);

    protected override void OnEnabled() => Picture.Enabled = false;

    private void Change(bool isGain, int amount)
    {
        Picture.art = isGain ? energyGainedSprite : energyLostSprite;
        Picture.Enabled = true;
        Run.Sound.Play(isGain ? energyGainSFX : energyLossSFX);
        Chronicle.Tell($"{Chronicle.Prefix}EnergyStatus", $"{amount}", isGain ? "EnergyGain" : "EnergyLoss");
        var energy = Run.Story.Energy;
        // Each direction checks only its own bound: with the default limits, 95 plus 10 stops at
        // 100, and 5 minus 10 stops at 0.
        Run.Story.Energy = isGain ? Math.Min(energy + amount, maximumEnergyValue) : Math.Max(energy - amount, minimumEnergyValue);
        Object.Get<Animator>()?.Play(isGain ? "energyGain" : "energyLoss", anew: true);
        // Called after the energy is stored, so listeners can already read the new value from the
        // story.
        OnEnergyChanged?.Invoke(isGain, amount);
        // Started anew so that the wait of an earlier change doesn't hide this picture too soon.
        Start(HideAgain(), anew: true);
    }

    private IEnumerator<Wait> HideAgain()
    {
        yield return Wait.Seconds(ShownTime);
        Picture.Enabled = false;
    }
}
