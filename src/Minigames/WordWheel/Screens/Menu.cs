namespace Lumenwise.Minigames.WordWheel.Screens;

/// <summary>A screen or a panel over it, with an animation for coming and going.</summary>
public sealed class Menu : Component
{
    public required Animator animator;

    private Step? hiding;

    public bool IsOpen
    {
        get => animator.Get("IsOpen") != 0;
        set => animator.Set("IsOpen", value);
    }

    public void ResetObject() => Object.Shown = false;

    /// <summary>Hides an object of the scene.</summary>
    [Callable]
    public void DisableObject(string name)
    {
        if (Run.Root.Find(name) is { Shown: true } found)
            found.Shown = false;
    }

    internal void Open()
    {
        hiding?.Stop(); // or it would vanish soon
        Object.Shown = true;
        IsOpen = true;
    }

    /// <summary>It goes, and is away after so many game seconds.</summary>
    internal void Close(double seconds, Action? then = null)
    {
        IsOpen = false;
        hiding?.Stop();
        hiding = Start(Hide(seconds, then));
    }

    protected override void OnCreated()
    {
        Object.Frame!.Anchor(Vector2.Zero, Vector2.One);
        (Object.Frame.size, Object.Frame.At) = (Vector2.Zero, Vector2.Zero);
    }

    private IEnumerator<Wait> Hide(double seconds, Action? then)
    {
        yield return Wait.Seconds(seconds);
        then?.Invoke();
        ResetObject();
    }
}
