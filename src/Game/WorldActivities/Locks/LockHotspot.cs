namespace Lumenwise.Game.WorldActivities.Locks;

/// <summary>Something that is locked. It tells the story which lock it has, and opens the screen.</summary>
public sealed class LockHotspot : Component
{
    public required ActionList openLockUI;
    public LockType lockType;

    /// <summary>The number of its record among the locks of this kind.</summary>
    public int lockIndex;

    [Callable]
    public void LockClicked()
    {
        (Run.Story.LockType, Run.Story.LockIndex) = ((int)lockType, lockIndex);
        openLockUI.Play();
    }
}
