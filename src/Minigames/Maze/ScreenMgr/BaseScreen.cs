namespace ScreenMgr;

/// <summary>A screen that a <see cref="ScreenManager"/> shows and hides.</summary>
public class BaseScreen : Component, IComparable<BaseScreen>
{
    /// <summary>What the cancel key leads to, and then presses.</summary>
    public Widget? cancelSelection;

    /// <summary>Has the focus when the screen has come.</summary>
    public Widget? defaultSelection;

    /// <summary>The screen below goes when this one comes. Otherwise it can still be seen, but not used.</summary>
    public bool hideCurrent = true;

    /// <summary>While it goes, it stays in front of the one that comes.</summary>
    public bool keepOnTopWhenHiding = true;

    public ScreenManager.LayerPriority layerPriority;

    private bool canBeDestroyed;
    private Group? canvasGroup;
    private bool isDuplicate;
    private bool isInit;
    private bool isTransitioningIn;
    private bool isTransitioningOut;
    private Action? onAnimationOutEnd;
    private ScreenManager screenManager = null!;

    /// <summary>Told when it starts to show.</summary>
    public event Action<BaseScreen>? onShow;

    /// <summary>Told when it has gone.</summary>
    public event Action<BaseScreen>? onHide;

    /// <summary>1 for the first screen of all.</summary>
    public int ID { get; private set; }

    public bool isVisible { get; private set; }

    /// <summary>What had the focus when another screen came.</summary>
    public Widget? selectedObject { get; set; }

    /// <summary>In the middle of coming or going.</summary>
    public bool IsTransitioning => Object.IsActive && (isTransitioningIn || isTransitioningOut);

    public int CompareTo(BaseScreen? other) => other is null ? 1 : layerPriority.CompareTo(other.layerPriority);

    public void Initialize(ScreenManager scrnMgr, bool isCopy)
    {
        (screenManager, isDuplicate) = (scrnMgr, isCopy);
        ID = UniqueID<BaseScreen>.NextUID;
        canvasGroup = Object.Branch().Select(member => member.Get<Group>()).FirstOrDefault(group => group is not null);
        canvasGroup?.takesTouches = false;
        Object.Shown = isVisible = false;
        if (cancelSelection is null)
            return;

        foreach (var trigger in Object.Branch().SelectMany(member => member.Components.OfType<CancelTrigger>()))
            trigger.SetCancelAction(Cancel);
    }

    /// <summary>It is the one on top now.</summary>
    public void OnActivated()
    {
        Object.Shown = true;
        Object.Index = int.MaxValue;
        if (isVisible)
        {
            if (!IsTransitioning)
                InteractionsEnabled(true);
            return;
        }

        (isInit, isVisible, isTransitioningIn, isTransitioningOut) = (true, true, true, false);
        OnAnimationIn();
        OnShow();
        onShow?.Invoke(this);
    }

    /// <summary>Another one is on top now, or none.</summary>
    /// <param name="destroy">If it is a copy, it ends when it has gone.</param>
    public void OnDeactivated(bool hide, bool destroy)
    {
        if (!isInit)
            return;

        if (!hide)
        {
            if (isVisible && !IsTransitioning)
                InteractionsEnabled(false);
            return;
        }

        canBeDestroyed |= destroy && isDuplicate;
        if (isVisible)
        {
            (isVisible, isTransitioningIn, isTransitioningOut) = (false, false, true);
            InteractionsEnabled(false);
            OnAnimationOut();
            OnHide();
        }
        else if (canBeDestroyed && !IsTransitioning)
            Object.Destroy();
    }

    public void InteractionsEnabled(bool enabled)
    {
        canvasGroup?.takesTouches = enabled;
        if (enabled)
            Start(Select());
    }

    /// <summary>What follows when it has gone the next time.</summary>
    public void ConfigureEnd(Action action) => onAnimationOutEnd = action;

    public void RemoveEvents() => onAnimationOutEnd = null;

    public void Debug(string s) => Run.Log.Write($"BaseScreen: <b>{s}</b>");

    protected virtual void OnShow() { }

    protected virtual void OnHide() { }

    /// <summary>Shows it coming, then calls <see cref="OnAnimationInEnd"/>.</summary>
    protected virtual void OnAnimationIn() => OnAnimationInEnd();

    /// <summary>Shows it going, then calls <see cref="OnAnimationOutEnd"/>.</summary>
    protected virtual void OnAnimationOut() => OnAnimationOutEnd();

    protected virtual void OnAnimationInEnd()
    {
        isTransitioningIn = false;
        InteractionsEnabled(true);
    }

    protected virtual void OnAnimationOutEnd()
    {
        Object.Shown = isTransitioningOut = false;
        if (canBeDestroyed)
            Object.Destroy();
        onHide?.Invoke(this);
        onAnimationOutEnd?.Invoke();
    }

    // Whoever plays by touch needs no focus, and shall see none.
    private IEnumerator<Wait> Select()
    {
        yield return Wait.FrameEnd;

        if (isVisible)
            Run.Focus.MoveTo(screenManager.UsesKeys ? selectedObject ?? defaultSelection ?? Object.FindAll<Widget>().Find(widget => widget.CanBeUsed) : null);
    }

    private void Cancel()
    {
        if (screenManager.instantCancelButton || Run.Focus.Widget == cancelSelection)
            (cancelSelection as Button)?.Click();
        else
            Run.Focus.MoveTo(cancelSelection);
    }
}
