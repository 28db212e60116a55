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

    [Callable]
    public void Open() => Turn(true, opening);

    [Callable]
    public void Close() => Turn(false, closing);

    /// <summary>Opens it if it is closed, and the other way round.</summary>
    [Callable]
    public void Toggle() => Turn(!Object.Shown, Object.Shown ? closing : opening);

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
        Run.Sound.Play(sound);
    }
}
