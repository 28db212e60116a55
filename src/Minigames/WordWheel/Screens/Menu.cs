namespace Lumenwise.Minigames.WordWheel.Screens;

/// <summary>A screen or a panel over it, with an animation for coming and going.</summary>
public sealed class Menu : Component
{
    private const double ComingTime = 0.27; // real seconds

    public required Animator animator;

    private Step? coming;
    private Step? hiding;

    public bool IsOpen
    {
        get => animator.Get("IsOpen") != 0;
        set => animator.Set("IsOpen", value);
    }

    // What moves: the card of a panel, or a whole screen.
    private Group Moving
    {
        get
        {
            var card = Object.Children.FirstOrDefault(static child => child.Name == "AnimationHolder") ?? Object;
            return card.Get<Group>() ?? card.Add(new Group());
        }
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
        coming?.Stop();
        coming = Start(Come());
    }

    /// <summary>It goes, and is away after so many game seconds.</summary>
    internal void Close(double seconds, Action? then = null)
    {
        IsOpen = false;
        coming?.Stop();
        Moving.isInteractive = false; // but nothing below it is touched either
        hiding?.Stop();
        hiding = Start(Hide(seconds, then));
    }

    protected override void OnCreated()
    {
        Object.Frame!.Anchor(Vector2.Zero, Vector2.One);
        (Object.Frame.size, Object.Frame.At) = (Vector2.Zero, Vector2.Zero);
    }

    protected override void OnEnabled() => Moving.isInteractive = Moving.takesTouches = true;

    private IEnumerator<Wait> Come()
    {
        (Moving.isInteractive, Moving.takesTouches) = (true, false);
        yield return Wait.RealSeconds(ComingTime);
        Moving.takesTouches = true;
    }

    private IEnumerator<Wait> Hide(double seconds, Action? then)
    {
        yield return Wait.Seconds(seconds);
        then?.Invoke();
        ResetObject();
    }
}
