namespace Lumenwise.Game.MinigameKit;

/// <summary>A panel that comes down into the dimmed game, takes one answer, and goes up again. Buttons can open and close it without any code.</summary>
public sealed class DropPanel : Component
{
    private const float Above = 1500;
    private const float Dimness = 0.7f;
    private const double DimAfter = 0.2; // when the card is there: its place would flash, dark and bright
    private const double DimTime = 0.3;
    private const double MoveTime = 0.5;

    public required Frame card;

    /// <summary>Dims the game, and keeps touches from it.</summary>
    public required Drawn shade;

    /// <summary>How long the game takes to be bright again.</summary>
    public double brightenTime = MoveTime;

    /// <summary>Game time stands still while it is open.</summary>
    public bool holdsTime;

    /// <summary>Told when an answer was given, before it goes.</summary>
    public Action? Closing { get; set; }

    /// <summary>In the middle of coming, or there.</summary>
    public bool IsOpen { get; private set; }

    [Callable]
    public void Open()
    {
        IsOpen = true;
        if (holdsTime)
            Run.Clock.Hold(this);
        shade.Object.Shown = card.Object.Shown = true;
        StopMoving();
        shade.TweenOpacity(Dimness, DimTime).After(DimAfter).InRealTime();
        card.TweenAt(Vector2.Zero, MoveTime).Eased(Ease.OutBack).InRealTime().Then(() => card.Object.TakeTouches(true));
    }

    [Callable]
    public void Close() => TryClose(static () => { });

    /// <summary>Only the first call counts: what was chosen then is done when the panel has gone.</summary>
    public bool TryClose(Action then)
    {
        if (!IsOpen)
            return false;

        IsOpen = false;
        Closing?.Invoke();
        StopMoving();
        shade.TweenOpacity(0, brightenTime).InRealTime();
        card.TweenAt(new Vector2(0, Above), MoveTime).Eased(Ease.InBack).InRealTime().Then(() =>
        {
            Rest();
            then();
        });
        return true;
    }

    /// <summary>Away, without any way there.</summary>
    public void Rest()
    {
        Run.Clock.LetGo(this);
        card.At = new Vector2(0, Above);
        shade.colour = shade.colour.Fade(0);
        shade.Object.Shown = card.Object.Shown = false;
    }

    protected override void OnCreated() => Rest();

    protected override void OnDisabled() => Run.Clock.LetGo(this);

    private void StopMoving()
    {
        card.Object.TakeTouches(false);
        card.StopTweens();
        shade.StopTweens();
    }
}
