/*
 * Grows from nothing, then pulses between full size and 0.9 until a click, or a call to
 * CollectEnergy from elsewhere, catches it. Catching locks the button, bursts stars, pops the
 * object and destroys it at the end of the sequence.
 */
namespace Lumenwise.Game.SpellLearning.Quiz;

/// <summary>Energy that hops on the rug until it is caught.</summary>
public sealed class EnergyButton : Component
{
    private const double PopTime = 0.1;
    private const double BreathTime = 1;
    private const float PopScale = 1.3f;

    public required Button energyButton;

    /// <summary>Turns round the very first one: catch it!</summary>
    public required GameObject tutorial;

    public bool IsTutorial { set => tutorial.Shown = value; }

    public Action? Collected { get; set; }

    public void CollectEnergy()
    {
        energyButton.isInteractive = false;
        energyButton.off = energyButton.art;
        tutorial.Shown = false;
        // The pulse works on the same scale as the sequence below, so it has to end first or the
        // two would pull against each other.
        Object.StopTweens();
        Object.Parent!.Burst("effect/stars", Object.Position.Flat);
        new Sequence(Object)
            .Append(Object.TweenScale(new Vector3(PopScale, PopScale, 1), PopTime))
            .Append(Object.TweenScale(new Vector3(0, 0, 1), PopTime))
            .Call(Object.Destroy);
        // Told while the pop is still to play, so the listener need not wait for the object to go.
        Collected?.Invoke();
    }

    protected override void OnEnabled()
    {
        energyButton.Clicked = CollectEnergy;
        Object.Scale = new Vector3(0, 0, 1);
        Object.TweenScale(Vector3.One, BreathTime / 2).Eased(Ease.OutBack).Then(() =>
            Object.TweenScale(new Vector3(0.9f, 0.9f, 1), BreathTime / 2).Eased(Ease.InOutSine).Yoyo());
    }

    protected override void OnDisabled() => energyButton.Clicked = null;
}
