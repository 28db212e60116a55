namespace Lumenwise.Platformer.Screens;

/// <summary>A panel over the game, which rests while it is there.</summary>
public sealed class TQPanelAction : Component, IPanelAction
{
    /// <summary>A tap beside its card is heard, too.</summary>
    public bool disappearOnDeactivate;

    private Animator animator = null!;
    private Action? callbackAppear;
    private Action? callbackDisappear;
    private Group canvasGroup = null!;
    private bool hasArrived;
    private bool isEnabled;
    private bool notResume;

    /// <summary>The panel that is there, or on its way. None while the game goes on.</summary>
    public static TQPanelAction? Current => Run.Current.Root.FindAll<TQPanelAction>().Find(static panel => panel.IsShown);

    /// <summary>Told of a tap beside its card.</summary>
    public Action? callbackPointerOutSide { get; set; }

    /// <summary>It is there, or on its way.</summary>
    public bool IsShown { get; private set; }

    public bool interactable { get => canvasGroup.isInteractive; set => canvasGroup.isInteractive = value; }

    public bool enable { get => isEnabled; set => SetEnable(value); }

    public void Appear(Action? callback)
    {
        if (IsShown)
            return;

        Current?.DissappearWithoutResume(null); // somebody has asked for a rest in the moment in which the runner falls
        (IsShown, callbackAppear) = (true, callback);
        animator.Unfire("disappear");
        animator.Fire("appear");
    }

    public void Disappear(Action? callback)
    {
        if (!IsShown)
            return;

        (IsShown, callbackDisappear) = (false, callback);
        animator.Unfire("appear");
        animator.Fire("disappear");
    }

    /// <summary>Another panel takes its place: the game goes on resting.</summary>
    public void DissappearWithoutResume(Action? callback)
    {
        if (!IsShown)
            return;

        notResume = true;
        Disappear(callback);
    }

    public void AppearStarted()
    {
        SetEnable(true);
        Arrive(false);
    }

    public void AppearEnded()
    {
        Arrive(true);
        Take(ref callbackAppear)?.Invoke();
    }

    public void DisappearStarted() => interactable = false;

    public void DisappearEnded()
    {
        SetEnable(false);
        notResume = false;
        Take(ref callbackDisappear)?.Invoke();
    }

    protected override void OnCreated()
    {
        (animator, canvasGroup) = (Object.Get<Animator>()!, Object.Get<Group>()!);
        (canvasGroup.isInteractive, canvasGroup.takesTouches) = (false, false);
        Object.Get<TQAppearStateBehaviour>()!.actions = Object.Get<TQDisappearStateBehaviour>()!.actions = this;
    }

    // The card takes what falls on it.
    protected override void OnRelease(Touch touch)
    {
        if (disappearOnDeactivate && !Run.Input.HasOnlyRested(touch) && IsShown && hasArrived && Run.Pointing.Find(touch.At) == Object)
            callbackPointerOutSide?.Invoke();
    }

    private static Action? Take(ref Action? callback)
    {
        var taken = callback;
        callback = null;
        return taken;
    }

    private void Arrive(bool isThere)
    {
        hasArrived = isThere;
        Object.Find("Card")?.TakeTouches(isThere);
    }

    private void SetEnable(bool value)
    {
        if (value == isEnabled)
            return;

        isEnabled = interactable = canvasGroup.takesTouches = value;
        if (value || !notResume && Current is null)
            TQGameManager.instance.pause = value;
    }
}
