namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>A letter that fell over. A tap turns it by a quarter.</summary>
public sealed class FlipButton : Component
{
    private const int Quarter = 90;
    private const double TurnTime = 0.15;
    private const double FallTime = 0.3;

    public required Label letter;

    /// <summary>Shown when it stands in an open lock.</summary>
    public required GameObject mark;

    private Clip? sound;
    private int quarters;

    /// <summary>In whole degrees, as it stands at this moment.</summary>
    public int Angle => (int)(Object.Turn % 360 + 360) % 360;

    /// <summary>It reads as it should: some letters do so on their head, too, and an "o" always.</summary>
    public bool IsRight => Angle == 0 || letter.text is "o" || (Angle == 2 * Quarter && letter.text is ("s" or "x" or "z"));

    /// <summary>Told when it was tapped, with what it says.</summary>
    public Action<Clip?>? Turned { get; set; }

    private Button Button => Object.Get<Button>()!;

    public void SetButtonProps(FlipButtonProps props)
    {
        Button.art = Button.off = Run.Piece("flip-tile", props.bGColor);
        (letter.text, sound) = (props.text, props.audioClip);
        quarters = Run.Random.Next(3);
        Object.Turn = quarters * Quarter;
    }

    /// <summary>It may fall back to where it was, but never by three quarters.</summary>
    public void SetRandomAngle() => TurnBy(Run.Random.Next(3), FallTime);

    public void EnableButton() => Button.isInteractive = true;

    public void DisableButton() => Button.isInteractive = false;

    protected override void OnEnabled() => Button.Clicked = () =>
    {
        Turned?.Invoke(sound);
        TurnBy(1, TurnTime);
    };

    protected override void OnDisabled() => Button.Clicked = null;

    private void TurnBy(int more, double seconds)
    {
        quarters += more;
        DisableButton();
        Object.StopTweens();
        Object.TweenTurn(quarters * Quarter, seconds).Then(EnableButton);
    }
}
