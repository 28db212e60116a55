namespace Lumenwise.Game.WorldState.Goals;

/// <summary>A stone that sleeps until the story wakes it. From then on it waits for the child, until its work is done.</summary>
public abstract class SleepingStone : Component
{
    // In game seconds: it stirs in its sleep, opens its eyes, and looks around.
    private const double TimeToStir = 0.6;
    private const double TimeToLook = 0.7;

    /// <summary>Where sparks fly off when it opens its eyes, within the object.</summary>
    public Vector2 heart = new(0, 0.9f);

    /// <summary>It is awake, and what it has to give was not taken yet.</summary>
    public abstract bool IsWaiting { get; }

    /// <summary>Lets the lamp for its kind glow.</summary>
    public abstract void TellThatItWaits();

    /// <summary>From now on it can be used.</summary>
    [Callable]
    public void EnableHotspot()
    {
        Object.Get<Hotspot>()?.Enabled = true;
        SaveSystem.SaveAutoSave();
    }

    /// <summary>The child sees it stir and open its eyes. Only then can it be touched.</summary>
    protected void WakeUp()
    {
        Object.Get<Hotspot>()?.Enabled = false;
        Greet();
    }

    /// <summary>The same for whoever comes back: if it could be touched before, it can all the time.</summary>
    protected void Greet() => Start(OpenEyes(), anew: true);

    /// <summary>Shows the picture for "awake" or "done".</summary>
    protected void Look(string state) => Object.Get<Guise>()?.Become(state);

    private IEnumerator<Wait> OpenEyes()
    {
        var lively = Object.Get<Lively>();
        lively?.Play("waken");
        yield return Wait.Seconds(TimeToStir);
        if (!IsWaiting)
            yield break;

        Look("awake");
        Run.Sound.Play(lively?.sound);
        Run.Content.Template("effect/spell")?.FlyOff(Run.Scenes.Current, new Vector3(Object.WorldPlace.Outward(heart), 0));
        yield return Wait.Seconds(TimeToLook);
        if (IsWaiting && Object.Get<Hotspot>() is { Enabled: false })
            EnableHotspot();
    }
}
