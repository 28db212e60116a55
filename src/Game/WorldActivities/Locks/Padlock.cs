namespace Lumenwise.Game.WorldActivities.Locks;

/// <summary>The padlock of a door. It sleeps until somebody knows how to wake it.</summary>
public sealed class Padlock : Component
{
    private const float OpenBow = -24;
    private const double OpenTime = 0.35;
    private const double ShakeTime = 0.7;
    private const float HopHeight = 26;

    public required Image body;
    public required GameObject bow;
    public required Art asleep;
    public required Art awake;
    public required Art no;
    public Clip? snore;

    private Vector3 place;

    [Callable]
    public void Sleep()
    {
        Rest();
        (body.art, bow.Turn) = (asleep, 0);
    }

    /// <summary>No, not like that. Then it sleeps on.</summary>
    public void ShakeHead()
    {
        Rest();
        body.art = no;
        Object.Shake(new Vector2(16, 0), ShakeTime, swings: 6, randomness: 0).Then(Sleep);
    }

    public void Open()
    {
        Rest();
        body.art = awake;
        bow.TweenTurn(OpenBow, OpenTime).Eased(Ease.OutBack);
        Object.TweenY(place.Y + HopHeight, OpenTime / 2).Yoyo(2);
    }

    protected override void OnCreated() => place = Object.Position;

    // Whoever knocks at it hears it breathe.
    protected override void OnPress(Touch touch)
    {
        if (body.art != asleep)
            return;

        Rest();
        Object.ShakeTurn(4, ShakeTime, swings: 4);
        Run.Sound.Play(snore);
    }

    private void Rest()
    {
        Object.StopTweens();
        bow.StopTweens();
        (Object.Position, Object.Turn) = (place, 0);
    }
}
