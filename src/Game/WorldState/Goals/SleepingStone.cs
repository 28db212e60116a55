namespace Lumenwise.Game.WorldState.Goals;

/// <summary>A stone that sleeps until the story wakes it. From then on it waits for the child, until its work is done.</summary>
public abstract class SleepingStone : Component
{
    /// <summary>It is awake, and what it has to give was not taken yet.</summary>
    public abstract bool IsWaiting { get; }

    /// <summary>Lets the lamp for its kind glow.</summary>
    public abstract void TellThatItWaits();

    /// <summary>From now on it can be used.</summary>
    [Callable]
    public void EnableHotspot()
    {
        if (Object.Get<Hotspot>() is { } hotspot)
            hotspot.Enabled = true;
        SaveSystem.SaveAutoSave();
    }

    /// <summary>Shows the picture for "awake" or "done".</summary>
    protected void Look(string state) => Object.Get<Guise>()?.Become(state);
}
