/*
 * Hands the story the kind of lock and the number of its riddle, then plays the list that opens
 * the screen. FindMistakes checks that number against the riddles held by the panel template of
 * the same kind.
 */
using Lumenwise.Game.WorldActivities.Locks.Riddles;

namespace Lumenwise.Game.WorldActivities.Locks;

/// <summary>Something that is locked. It tells the story which lock it has, and opens the screen.</summary>
public sealed class LockHotspot : Component, IChecked
{
    public required ActionList openLockUI;
    public LockType lockType;

    /// <summary>The number of its record among the locks of this kind.</summary>
    public int lockIndex;

    public IEnumerable<string> FindMistakes()
    {
        // A kind without a table here, such as ClickerLock, gets the largest count, so no index
        // from 0 up is reported for it.
        var (table, count) = lockType switch
        {
            LockType.BoltLock => CountIn<BoltLock>("lock/bolts", panel => panel.boltLockData.Count),
            LockType.ChaserLock => CountIn<ChaserLock>("lock/chasers", panel => panel.chaseLockData.Count),
            LockType.FlipperLock => CountIn<FlipperLock>("lock/flippers", panel => panel.flipperLockData.Count),
            LockType.SpinnerLock => CountIn<SpinnerLock>("lock/spinners", panel => panel.chaseLockData.Count),
            LockType.DyslexicLock => CountIn<FlippedPuzzleLock>("lock/turned", panel => panel.flippedPuzzleInfo.Count),
            _ => ("", int.MaxValue),
        };
        // With 4 records, 0 to 3 pass and 4 is reported with 3 as the last.
        return lockIndex >= 0 && lockIndex < count ? [] : [$"there is no riddle {lockIndex} in templates/{table}.json: the last is {count - 1}"];
    }

    [Callable]
    public void LockClicked()
    {
        (Run.Story.LockType, Run.Story.LockIndex) = ((int)lockType, lockIndex);
        // Comes after the story values are set, so that what the list starts can read them.
        openLockUI.Play();
    }

    /// <summary>
    /// The template must exist and carry a T, or the check throws instead of reporting.
    /// </summary>
    private static (string Table, int Count) CountIn<T>(string table, Func<T, int> count) where T : Component => (table, count(Run.Current.Content.Template(table)!.Get<T>()!));
}
