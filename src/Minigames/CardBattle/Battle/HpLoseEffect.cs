namespace Brightfold.Lumenwise.Minigames.Deckvale.Battle;

/// <summary>A number that flies up from whoever was hit.</summary>
public sealed class HpLoseEffect : Component
{
    private const float Height = 1; // units
    private const double RiseTime = 0.5;
    private const float FirstSize = 0.4f;
    private const double PopTime = 0.2;

    public required Label t;

    private (double Moment, Vector3 Place) last;
    private int sum;

    /// <summary>Strikes that land in one moment are one number: it tells what the bar has lost.</summary>
    public int hpLoseValue
    {
        set
        {
            var now = (Run.Clock.RealTime, Object.WorldPosition);
            sum = now == last ? sum + value : value;
            last = now;
            t.text = $"-{sum}";
            Object.StopTweens();
            Object.Shown = true;
            Object.Scale = Vector3.One;
            Object.TweenScale(FirstSize, PopTime).Inward().Eased(Ease.OutBack).InRealTime();
            Object.TweenPosition(new Vector3(0, Height, 0), RiseTime).Relative().InRealTime().Then(() => Object.Shown = false);
        }
    }
}
