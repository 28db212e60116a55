namespace Lumenwise.Engine.Interface;

/// <summary>Acts when a finger that came down on it is lifted there.</summary>
public class Button : Widget
{
    /// <summary>What it does first.</summary>
    public List<MethodCall> run = [];

    /// <summary>The way out of its panel: the Escape key presses it too.</summary>
    public bool isWayBack;

    private bool isClicked;

    /// <summary>In real seconds.</summary>
    internal double ShownSince { get; private set; }

    /// <summary>What code has it do then, in the order added. None removes them all.</summary>
    public Action? Clicked { get; set; }

    /// <summary>As if it had been tapped, even if it can't be used now. Whatever it does can't click it once more meanwhile.</summary>
    [Callable]
    public void Click()
    {
        if (isClicked)
            return;

        isClicked = true;
        try
        {
            foreach (var call in run)
                call.Make(Object);
            Clicked?.Invoke();
        }
        finally
        {
            isClicked = false;
        }
    }

    protected override void OnTap() => Click();
    protected override void OnEnabled() => ShownSince = Run.Clock.RealTime;
}
