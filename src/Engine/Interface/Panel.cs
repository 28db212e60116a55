namespace Lumenwise.Engine.Interface;

/// <summary>Something that buttons open and close: { "on": "Options", "call": "Open" }.</summary>
public sealed class Panel : Component
{
    /// <summary>Heard when it opens.</summary>
    public Clip? opening;

    /// <summary>Heard when it closes.</summary>
    public Clip? closing;

    /// <summary>Game time stands still while it is open.</summary>
    public bool holdsTime;

    private double openedAt = double.NegativeInfinity;

    [Callable]
    public void Open() => Turn(true, opening);

    [Callable]
    public void Close() => Turn(false, closing);

    /// <summary>Opens it if it is closed, and the other way round; but not more than twice a second, or it would flicker.</summary>
    [Callable]
    public void Toggle()
    {
        if (Object.Shown)
            Close();
        else if (Run.Clock.RealTime >= openedAt + Focus.Rest)
            Open();
    }

    protected override void OnEnabled()
    {
        if (holdsTime)
            Run.Clock.Hold(this);
    }

    protected override void OnDisabled() => Run.Clock.LetGo(this);

    private void Turn(bool isOpen, Clip? sound)
    {
        if (Object.Shown == isOpen)
            return;

        Object.Shown = isOpen;
        if (isOpen)
            openedAt = Run.Clock.RealTime;
        Run.Sound.Play(sound);
    }
}
