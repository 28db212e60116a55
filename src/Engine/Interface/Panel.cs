namespace Lumenwise.Engine.Interface;

/// <summary>Something that buttons open and close: { "on": "Options", "call": "Open" }.</summary>
public sealed class Panel : Component
{
    /// <summary>Heard when it opens.</summary>
    public Clip? opening;

    /// <summary>Heard when it closes.</summary>
    public Clip? closing;

    [Callable]
    public void Open() => Turn(true, opening);

    [Callable]
    public void Close() => Turn(false, closing);

    private void Turn(bool isOpen, Clip? sound)
    {
        if (Object.Shown == isOpen)
            return;

        Object.Shown = isOpen;
        if (sound is not null)
            Run.Sound.Play(sound);
    }
}
