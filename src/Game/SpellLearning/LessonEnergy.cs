namespace Lumenwise.Game.SpellLearning;

/// <summary>The knight's energy, while a lesson hides his usual bar. It slides to what he has, and hops with each gain.</summary>
public sealed class LessonEnergy : Component
{
    private const double SlideTime = 0.5;
    private const float HopScale = 1.12f;

    public required Slider meter;

    private int shown;

    /// <summary>Look how much there is!</summary>
    [Callable]
    public void Hop()
    {
        Object.StopTweens();
        Object.Scale = Vector3.One;
        Object.TweenScale(new Vector3(HopScale, HopScale, 1), SlideTime / 2).Yoyo(2);
    }

    protected override void OnEnabled() => meter.Value = shown = Run.Story.Energy;

    protected override void OnFrame()
    {
        if (shown == Run.Story.Energy)
            return;

        shown = Run.Story.Energy;
        Hop();
        this.TweenNumber(meter.Value, shown, SlideTime, now => meter.Value = now);
    }
}
