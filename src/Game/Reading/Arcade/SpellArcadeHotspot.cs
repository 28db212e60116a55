namespace Lumenwise.Game.Reading.Arcade;

/// <summary>A little theatre in the world.</summary>
public sealed class SpellArcadeHotspot : Component
{
    /// <summary>Its place in <see cref="SpellArcadeTable"/>.</summary>
    public int spellArcadeIndex;

    /// <summary>Opens the theatre.</summary>
    public required ActionList actionListOnClick;

    private bool wasAwake = true;

    [Callable]
    public void EnableArcadeMechanic()
    {
        Run.Story.SpellArcadeIndex = spellArcadeIndex;
        actionListOnClick.Play();
    }

    protected override void OnEnabled() => SpellArcadeManager.OnArcadeStateChanged += HangBell;
    protected override void OnDisabled() => SpellArcadeManager.OnArcadeStateChanged -= HangBell;

    // Choko sleeps until his words are known: what opens the theatre waits for that.
    protected override void OnFrame()
    {
        var isAwake = Object.Get<Hotspot>()!.use[0].CanBePressed;
        if (isAwake == wasAwake)
            return;

        wasAwake = isAwake;
        Object.Find("TheatreChoko")!.Get<Animator>()!.Play(isAwake ? "idle" : "Death");
    }

    // Choko's bells are seen on the theatre from then on.
    private void HangBell(int state)
    {
        if ((SpellArcadeState)state == SpellArcadeState.Victory && Run.Story.SpellArcadeIndex == spellArcadeIndex)
            Object.Get<Keepsake>()?.Reach(SpellArcadeManager.Instance.SpellArcadeLevelIndex + 1);
    }
}
