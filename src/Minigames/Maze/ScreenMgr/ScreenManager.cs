/*
 * Collects wishes to show or hide screens and carries them out in a loop that looks about every
 * tenth of a second. Showing changes screenQueue and marks it dirty, hiding names the screen to
 * take off. The loop then takes that one off, lets the popup queue add its next, and makes the
 * last entry of screenQueue the Current one. A screen that is replaced holds back the next until
 * its animation has ended; one that is hidden does not. Screens must be initialized before they
 * are shown, as OnCreated, AddScreen and ShowPopup do.
 */
using Microsoft.Xna.Framework.Input;

namespace ScreenMgr;

/// <summary>Shows the screens below its object one on top of the other. The one with the highest priority is in front, of equal ones the newest.</summary>
public sealed partial class ScreenManager : Component
{
    private const double RoundTime = 0.1; // real seconds
    private const double PauseAfterAll = 0.5;

    /// <summary>Shown when nothing else is.</summary>
    public BaseScreen? defaultScreen;

    /// <summary>With keys there is always something that has the focus.</summary>
    public bool alwaysOnSelection;

    /// <summary>The cancel key presses the cancel button at once, and not only leads to it.</summary>
    public bool instantCancelButton;

    /// <summary>
    /// Sorted by rising priority, with each screen in it once; Push keeps both rules.
    /// </summary>
    private readonly List<BaseScreen> screenQueue = [];
    private readonly Dictionary<string, BaseScreen> screensList = [];
    private Widget? lastSelection;
    /// <summary>
    /// A change waits for the loop. It stays set over several rounds while the old screen is still
    /// going.
    /// </summary>
    private bool screenQueueDirty;
    private BaseScreen? screenToKeepOnTop;
    /// <summary>
    /// Taken off only if it is still Current when the loop gets to it.
    /// </summary>
    private BaseScreen? screenToKill;
    private BaseScreen? screenToShowInTheEnd;

    public event Action<BaseScreen>? onScreenShow;
    public event Action<BaseScreen>? onScreenHide;

    public enum LayerPriority { Low = -100, Normal = 0, Popup = 100, High = 200, Alert = 300 }

    /// <summary>The screen on top.</summary>
    public BaseScreen? Current { get; private set; }

    /// <summary>All that are shown or covered, the one on top last.</summary>
    public IEnumerable<BaseScreen> Breadcrumbs => screenQueue;

    /// <summary>The player's last act was a key, not a touch.</summary>
    internal bool UsesKeys { get; private set; }

    [Callable]
    public void Show(string name) => ShowScreen(name, force: false);

    public void Show(BaseScreen? screen) => ShowScreen(screen, force: false);

    public void ShowScreen(string name, bool force) => ShowScreen(FindToShow(name), force);

    /// <param name="force">Also while another change is under way, and anew if it is on top.</param>
    public void ShowScreen(BaseScreen? screen, bool force)
    {
        if (!screen.Exists())
        {
            PrintCurrentScreens();
            throw new ArgumentNullException(nameof(screen), "ScreenManager: Show(BaseScreen) failed, screen is Null.");
        }

        if (!force && (screenQueueDirty || screen == Current))
            return;

        Push(screen);
        // Under a top screen of higher priority the new one only waits in the queue: a Popup (100)
        // under an Alert (300) comes when the Alert is taken off. With equal priority it goes on.
        if (Current?.CompareTo(screen) > 0)
            return;

        RememberSelection();
        // The old screen starts to go now, but stays Current until the loop finds that it has
        // gone.
        Current?.OnDeactivated(screen.hideCurrent, destroy: false);
        screenQueueDirty = true;
    }

    /// <summary>Shows a copy of this screen, which ends when it is hidden.</summary>
    public T? ShowPopup<T>(string name) where T : BaseScreen
    {
        var original = FindToShow(name);
        var copy = original.Object.Copy(Object).Get<BaseScreen>()!;
        // This must come before the naming, since it gives out the ID. The copy isn't entered in
        // screensList, so the name still finds the original.
        copy.Initialize(this, isCopy: true);
        copy.Object.Name = $"{name} ({copy.ID})";
        ShowScreen(copy, force: true);
        // Null if the screen is of another type than T, though the copy is shown all the same.
        return copy as T;
    }

    public void ShowDefault(bool force)
    {
        if (defaultScreen is not null)
            ShowScreen(defaultScreen, force);
    }

    /// <summary>Hides the screen on top, unless it is just coming or going.</summary>
    [Callable]
    public void Hide()
    {
        // While a change is already waiting, the wish is taken even if the top screen is just
        // coming or going.
        if (Current is null || !screenQueueDirty && Current.IsTransitioning)
            return;

        screenToKill = Current;
        screenQueueDirty = true;
    }

    [Callable]
    public void HideAll()
    {
        foreach (var screen in screenQueue)
            if (screen != Current)
            {
                screen.selectedObject = null;
                screen.OnDeactivated(hide: true, destroy: true);
            }

        screenQueue.Clear();
        // Takes the callbacks off the popups, so that the end of one doesn't bring in the next.
        ForgetPopups();
        screenToKill = Current;
        screenQueueDirty = true;
    }

    [Callable]
    public void HideAllAndShow(string name) =>
        HideAllAndShow(screensList.GetValueOrDefault(name) ?? throw Missing("HideAllAndShow", name));

    public void HideAllAndShow(BaseScreen screen)
    {
        HideAll();
        // With nothing on top there is nothing to take off, so the screen goes straight into the
        // queue that HideAll has marked dirty. Otherwise it is kept until the loop has removed
        // Current.
        if (Current is null)
            Push(screen);
        else
            screenToShowInTheEnd = screen;
    }

    public BaseScreen GetScreenByName(string name)
    {
        if (screensList.TryGetValue(name, out var screen))
            return screen;

        Run.Log.Write($"Screen Name: {name}");
        PrintCurrentScreens();
        throw Missing("Get", name);
    }

    public bool IsScreenAvailable(string name) => screensList.GetValueOrDefault(name).Exists();

    public void AddScreen(BaseScreen screen)
    {
        // If the name is already taken nothing happens, and the new screen isn't initialized
        // either.
        if (screensList.TryAdd(screen.Object.Name, screen))
            screen.Initialize(this, isCopy: false);
    }

    public void RemoveScreen(string name) => screensList.Remove(name);

    public void Clean()
    {
        screenQueue.Clear();
        screensList.Clear();
        ForgetPopups();
        (screenToKill, screenToKeepOnTop, screenToShowInTheEnd, screenQueueDirty) = (null, null, null, false);
    }

    public void PrintCurrentScreens() => Run.Log.Write($"All Current Screens: \n{string.Join('\n', screensList.Keys)}");

    public void Debug(string s) => Run.Log.Write($"ScreenManager: <b>{s}</b>");

    protected override void OnCreated()
    {
        ServiceLocator.Instance.Register(this, overwrite: true);
        foreach (var screen in Object.Branch().SelectMany(member => member.Components.OfType<BaseScreen>()))
        {
            screen.Initialize(this, isCopy: false);
            screensList[screen.Object.Name] = screen;
        }

        ShowDefault(force: false);
    }

    protected override void OnEnabled() => Start(Update());

    protected override void OnFrame()
    {
        // The last key or press decides. Other events, and a key event with Keys.None, leave the
        // value as it was.
        foreach (var happened in Run.Input.Events)
            UsesKeys = happened is KeyEvent { Key: not Keys.None } || happened is not PressEvent && UsesKeys;
    }

    private static KeyNotFoundException Missing(string what, string name) =>
        new($"ScreenManager: {what} failed. Screen with name '{name}' does not exist.");

    private BaseScreen FindToShow(string name) => screensList.GetValueOrDefault(name) ?? throw Missing("Show", name);

    private void Push(BaseScreen screen)
    {
        screenQueue.Remove(screen);
        // Goes behind the last one of equal or lower priority. With 0, 100, 200 in the queue, a
        // new 100 finds index 1 and is put at 2, before the 200. If none is found, -1 + 1 puts it
        // first.
        var place = screenQueue.FindLastIndex(other => other.CompareTo(screen) <= 0) + 1;
        screenQueue.Insert(place, screen);
    }

    private IEnumerator<Wait> Update()
    {
        while (true)
        {
            if (screenQueueDirty && screenToKill is not null && screenToKill == Current)
            {
                TakeOffTop(Current);
                if (screenToShowInTheEnd is { } last)
                {
                    Push(last);
                    screenToShowInTheEnd = null;
                    yield return Wait.Seconds(PauseAfterAll);
                }
            }

            // Comes before BringInTop, so that a popup pushed here can come in the same round.
            ShowWaitingPopup();
            if (screenQueueDirty)
                BringInTop();
            if (alwaysOnSelection && UsesKeys && Current is { IsTransitioning: false })
                KeepSelection(Current);
            yield return Wait.RealSeconds(RoundTime);
        }
    }

    private void TakeOffTop(BaseScreen top)
    {
        onScreenHide?.Invoke(top);
        screenQueue.Remove(top);
        Run.Focus.MoveTo(null);
        top.selectedObject = null;
        screenToKeepOnTop = top.keepOnTopWhenHiding ? top : null;
        (screenToKill, Current) = (null, null);
        // Has to be last: a screen without an animation ends within this call, and its callback
        // may already push a screen or set Current anew.
        top.OnDeactivated(hide: true, destroy: true);
    }

    private void BringInTop()
    {
        // Keeps the default screen from coming in for a moment before Restore puts the covered
        // popup back. The dirty mark stays, so the next round looks again.
        if (IsRestoring)
            return;

        var next = screenQueue.Count > 0 ? screenQueue[^1] : defaultScreen;
        if (next != Current)
        {
            RememberSelection();
            // Leaves the queue dirty, so each round tries again until the old screen has gone.
            if (Current is { IsTransitioning: true })
                return;

            var before = Current;
            Current = next;
            if (next is not null)
                BringIn(next, before);
        }
        else
            next?.OnActivated();

        screenQueueDirty = false;
    }

    private void BringIn(BaseScreen next, BaseScreen? before)
    {
        onScreenShow?.Invoke(next);
        next.OnActivated();
        // Without a screen before it, the last one was taken off and others below may still be
        // seen. If [A, B] is left and B comes in, i starts at 0 and A is hidden.
        if (before is not null)
            before.OnDeactivated(next.hideCurrent, destroy: false);
        else if (next.hideCurrent)
            for (var i = screenQueue.Count - 2; i >= 0; i--)
                screenQueue[i].OnDeactivated(hide: true, destroy: false);

        // OnActivated has just put the new screen in front, so the going one is raised again after
        // it. It may have been destroyed by now.
        if (screenToKeepOnTop.Exists() && screenToKeepOnTop.Object.IsActive && screenToKeepOnTop.Enabled)
            screenToKeepOnTop.Object.Index = int.MaxValue;
        screenToKeepOnTop = null;
    }

    private void RememberSelection()
    {
        // Without a focus, what the screen remembered before is kept. This matters because one
        // change can pass here twice, and the first pass clears the focus.
        if (Run.Focus.Widget is { } selected)
            Current?.selectedObject = selected;
        Run.Focus.MoveTo(null);
    }

    private void KeepSelection(BaseScreen current)
    {
        // A lost focus goes back to the last widget only if that belongs to this screen, or else
        // to the screen's default.
        if (Run.Focus.Widget is { } selected)
            lastSelection = selected;
        else if (lastSelection.Exists() && lastSelection.Object.IsActive && lastSelection.Object.IsPartOf(current.Object))
            Run.Focus.MoveTo(lastSelection);
        else if (current.defaultSelection is { Object.IsActive: true } first)
            Run.Focus.MoveTo(lastSelection = first);
    }
}
