namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>Takes all touches while something is on its way.</summary>
public sealed class WaitingBox : Component
{
    private const float Dimness = 0.5f;

    private static readonly PerVisit<GameObject?> instance = new();

    public required Image icon;
    public required Shade background;

    private Action<Dictionary<string, object>>? action;

    /// <summary>It has a canvas of its own, over all others of the scene.</summary>
    public static WaitingBox Setup()
    {
        if (!instance.Value.Exists())
            instance.Value = Run.Current.Content.Template(PathPrefabs.WAITING_BOX)!.Copy(Run.Current.Scenes.Current);
        return instance.Value!.Get<WaitingBox>()!;
    }

    public void ShowWaiting() => Show(1, Dimness);

    /// <summary>Only keeps touches away.</summary>
    public void ShowWaitingWithoutIcon() => Show(0, 0);

    /// <summary>For so many game seconds at most. Others that run already count on.</summary>
    public void ShowWaiting(double time)
    {
        action = null;
        ShowWaiting();
        Start(TimeOut(time));
    }

    /// <param name="action">Called when that time is over, with an empty table.</param>
    public void ShowWaiting(double time, Action<Dictionary<string, object>> action)
    {
        ShowWaiting();
        this.action = action;
        Start(TimeOut(time), anew: true);
    }

    public void HideWaiting() => Object.Shown = false;

    private void Show(float iconOpacity, float backgroundOpacity)
    {
        Object.Shown = true;
        icon.SetAlpha(iconOpacity);
        background.colour = background.colour.Fade(backgroundOpacity);
    }

    private IEnumerator<Wait> TimeOut(double time)
    {
        yield return Yielders.Get(time);
        Run.Log.Write("TimeOut");
        Object.Shown = false;
        action?.Invoke([]);
    }
}
