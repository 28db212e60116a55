namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>A box over the game. The one that came last is the current one.</summary>
public abstract class BaseBox : Component
{
    private static readonly PerVisit<BaseBox?> current = new();

    public static ref BaseBox? currentBaseBox => ref current.Value;

    /// <summary>Told when it is gone for good.</summary>
    public Action? OnCloseBox { get; set; }

    /// <summary>False if there is no box.</summary>
    public static bool CloseCurrentBox()
    {
        if (!currentBaseBox.Exists())
            return false;

        currentBaseBox.OnClickCloseButton();
        return true;
    }

    [Callable]
    public virtual void OnClickCloseButton() => OnHide();

    protected virtual void OnStart() { }

    [Callable]
    public virtual void Show() => Object.Shown = true;

    public virtual void OnShow()
    {
        Object.Scale = Vector3.One;
        Object.Shown = true;
    }

    public virtual void OnDestroyBox()
    {
        currentBaseBox = null;
        OnCloseBox?.Invoke();
        Object.Destroy();
    }

    public virtual void OnHide() => Object.Shown = false;

    protected override void OnFirstFrame()
    {
        currentBaseBox = this;
        OnStart();
    }

    /// <summary>A box from this template, over the whole canvas of the scene.</summary>
    protected static GameObject Make(string template)
    {
        var run = Run.Current;
        var made = run.Content.Template(template)!.Copy(run.Scenes.Current.Find("Canvas")!);
        made.Scale = Vector3.One;
        made.Frame!.Anchor(Vector2.Zero, Vector2.One);
        (made.Frame.Size, made.Frame.At) = (Vector2.Zero, Vector2.Zero);
        return made;
    }
}
