namespace Lumenwise.Game.Reading;

/// <summary>A picture beside a text. It pops up, and plays about when it is touched, also while the game's time stands still.</summary>
public sealed class PagePicture : Component
{
    // In real seconds.
    private const double PopTime = 0.3;
    private const double TimeBetween = 0.12;
    private const double HopTime = 0.14;
    private const double SwayTime = 0.6;
    private const double SpinTime = 0.5;

    private const float HopHeight = 30; // view points
    private const float Sway = 16; // degrees

    public Clip? sound;

    private int touches;

    // Where it stands by itself: known since it was touched for the first time.
    private (Vector3 Place, float Turn)? usual;

    /// <summary>It hops, then it sways, then it turns right round.</summary>
    internal void PlayAbout()
    {
        usual ??= (Object.Position, Object.Turn);
        var (place, turn) = usual.Value;
        Rest();
        switch (touches++ % 3)
        {
            case 0:
                Object.TweenY(place.Y + HopHeight, HopTime).Eased(Ease.OutQuad).Yoyo(4).InRealTime().Then(Rest);
                break;

            case 1:
                Object.ShakeTurn(Sway, SwayTime, swings: 4).InRealTime().Then(Rest);
                break;

            default:
                Object.TweenTurn(turn - 360, SpinTime).Eased(Ease.InOutSine).InRealTime().Then(Rest);
                break;
        }
    }

    // One after the other.
    protected override void OnEnabled()
    {
        Rest();
        Object.TweenScale(new Vector3(0, 0, 1), PopTime).Eased(Ease.OutBack).Inward().After(TimeBetween * Object.Index).InRealTime();
    }

    protected override void OnPress(Touch touch)
    {
        Run.Sound.Play(sound);
        PlayAbout();
    }

    private void Rest()
    {
        Object.StopTweens();
        Object.Scale = Vector3.One;
        if (usual is var (place, turn))
            (Object.Position, Object.Turn) = (place, turn);
    }
}
