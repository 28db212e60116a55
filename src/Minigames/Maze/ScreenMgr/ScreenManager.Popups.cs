namespace ScreenMgr;

/// <summary>Popups that come one after the other. The first of their queue is the one that is shown.</summary>
public sealed partial class ScreenManager
{
    private readonly List<BaseScreen> m_screenQueue = [];
    private BaseScreen? m_backupScreen;
    private BaseScreen? m_currentScreen;

    // It has to go for another, but was just coming.
    private BaseScreen? interrupted;

    // It covers the one that was set aside.
    private BaseScreen? overBackup;

    /// <summary>How a popup comes when another is shown.</summary>
    public enum PopupAction
    {
        /// <summary>Now; the other one comes back after it.</summary>
        FORCE,

        /// <summary>Now, over the other one.</summary>
        FORCE_WITHOUT_CLOSE_PREV_POPUP,

        /// <summary>After all others.</summary>
        NORMAL,

        /// <summary>Right after the one that is shown.</summary>
        RIGHT_NEXT,
    }

    public IReadOnlyList<BaseScreen> ScreenQueue => m_screenQueue;
    public int ScreenQueueCount => m_screenQueue.Count;

    // What is covered comes back by itself as soon as the one over it has gone.
    private bool IsRestoring => m_backupScreen is not null && Current is null && screenQueue.TrueForAll(screen => screen != overBackup);

    /// <param name="keepDuplicate">It may wait several times.</param>
    public void AddPopup(string name, PopupAction action, bool keepDuplicate)
    {
        var popup = FindToShow(name);
        if (!keepDuplicate)
            m_screenQueue.Remove(popup);
        switch (action)
        {
            case PopupAction.FORCE_WITHOUT_CLOSE_PREV_POPUP when m_currentScreen is not null:
                ShowOverCurrent(popup);
                return;
            case PopupAction.FORCE when m_currentScreen is not null && m_screenQueue.Count > 0:
                m_screenQueue.InsertRange(1, [popup, m_currentScreen]);
                interrupted = m_currentScreen;
                break;
            case PopupAction.RIGHT_NEXT when m_screenQueue.Count > 1:
                m_screenQueue.Insert(1, popup);
                break;
            default:
                m_screenQueue.Add(popup);
                break;
        }

        ShowWaitingPopup();
    }

    /// <summary>Shows the first popup of the queue as soon as no other is there.</summary>
    private void ShowWaitingPopup()
    {
        if (interrupted is not null && interrupted == Current && !interrupted.IsTransitioning)
        {
            interrupted = null;
            Hide();
        }
        else if (m_currentScreen is null && m_backupScreen is null && m_screenQueue is [var first, ..])
        {
            m_currentScreen = first;
            first.ConfigureEnd(HandleOnPopupHided);
            ShowScreen(first, force: true);
        }
    }

    private void HandleOnPopupHided()
    {
        m_currentScreen!.RemoveEvents();
        m_screenQueue.Remove(m_currentScreen);
        m_currentScreen = null;
        ShowWaitingPopup();
    }

    private void ShowOverCurrent(BaseScreen popup)
    {
        m_backupScreen = m_currentScreen!;
        m_screenQueue.Remove(m_backupScreen);
        screenQueue.Remove(m_backupScreen);
        Current = null;
        overBackup = popup;
        popup.ConfigureEnd(Restore);
        ShowScreen(popup, force: true);
    }

    private void Restore()
    {
        overBackup!.RemoveEvents();
        Push(m_backupScreen!);
        m_screenQueue.Insert(0, m_backupScreen!);
        Current = m_currentScreen = m_backupScreen;
        overBackup = m_backupScreen = null;
        Current!.OnActivated();
    }

    private void ForgetPopups()
    {
        m_screenQueue.Clear();
        m_currentScreen?.RemoveEvents();
        overBackup?.RemoveEvents();
        m_backupScreen?.OnDeactivated(hide: true, destroy: true);
        m_currentScreen = m_backupScreen = overBackup = interrupted = null;
    }
}
