namespace Lumenwise.Engine.Interface;

/// <summary>Is on or off, and changes when tapped. Of those below a <see cref="ToggleGroup"/> one alone is on.</summary>
public class Toggle : Widget
{
    /// <summary>Real seconds from one click to the next of those who click twice on everything.</summary>
    private const double DoubleClick = 0.4;

    public bool isOn;

    /// <summary>What it looks like when it is on.</summary>
    public Art? on;

    /// <summary>Told of every change, with the new value.</summary>
    public List<MethodCall> run = [];

    private double tappedAt = double.NegativeInfinity;

    /// <summary>Told after <see cref="run"/>.</summary>
    public Action<bool>? Changed { get; set; }

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (value == isOn)
                return;

            isOn = value;
            if (value && Group is { } group)
                foreach (var other in group.Object.FindAll<Toggle>())
                    if (other != this && other.Group == group)
                        other.IsOn = false;
            foreach (var call in run)
                call.Make(Object, value);
            Changed?.Invoke(value);
        }
    }

    protected override Art? Shown => isOn ? on ?? base.Shown : base.Shown;

    private ToggleGroup? Group => Object.Parent.Above<ToggleGroup>();

    // Alone, it would be as it was after a double click.
    private bool TakesTap() => -tappedAt + (tappedAt = Run.Clock.RealTime) >= DoubleClick;

    protected override void OnTap()
    {
        var group = Group;
        if ((!isOn || group is null or { mayAllBeOff: true }) && (group?.TakesTap() ?? TakesTap()))
            IsOn = !isOn;
    }
}

/// <summary>Of the toggles below its object one alone is on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>Tapping the one that is on switches it off.</summary>
    public bool mayAllBeOff;

    /// <summary>Real seconds from one tap to the next that counts. Where each toggle shows a page of its own, two thumbs on two of them would make the picture flash: there it is a sixth of a second.</summary>
    public double rest;

    private double tappedAt = double.NegativeInfinity;

    /// <summary>Whether a tap on one of them counts.</summary>
    internal bool TakesTap()
    {
        if (Run.Clock.RealTime < tappedAt + rest)
            return false;

        tappedAt = Run.Clock.RealTime;
        return true;
    }
}
