namespace ScreenMgr;

/// <summary>Tells what the Escape key does while the control on its object has the focus.</summary>
public sealed class CancelTrigger : Component
{
    public bool disableCancelHandler;

    private Action? cancel;

    public void SetCancelAction(Action action)
    {
        cancel = action;
        Object.Get<Widget>()?.Cancelled = Cancel;
    }

    private void Cancel()
    {
        if (!disableCancelHandler)
            cancel?.Invoke();
    }
}
