namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>The knight asleep and awake, hidden and shown. A sign over his head tells that he can't walk now.</summary>
public sealed class PlayerWakeUp : Component
{
    private const string RestartedKey = "GameRestarted";
    private const double HideDelay = 0.5;

    /// <summary>All that is seen of him.</summary>
    public GameObject? littleKnight;

    public GameObject? movementDisabledIcon;

    /// <summary>What he carries for mini-games.</summary>
    public List<GameObject> props = [];

    public List<Picture> knightSprites = [];

    [Callable]
    public void PutPlayerToSleep() => Run.Newest<PlayerInput>()?.PutToSleep();

    /// <summary>Counts as a touch: he has just done something.</summary>
    [Callable]
    public void WakeUp() => Run.Newest<PlayerInput>()?.CurrentInactiveTimer = Run.Clock.GameTime;

    [Callable]
    public void EnablePlayerVisibility(bool visibility)
    {
        props.ForEach(prop => prop.Shown = visibility);
        ToggleKnightSprites(true);
    }

    [Callable]
    public void ToggleKnightSprites(bool state) => knightSprites.ForEach(sprite => sprite.Enabled = state);

    /// <summary>1 shows him, 0 hides him.</summary>
    [Callable]
    public void TogglePlayerSprite(int state)
    {
        if (state is 0 or 1)
            littleKnight?.Shown = state == 1;
    }

    [Callable]
    public void ToggleMovementDisableIcon(bool state) => movementDisabledIcon?.Shown = state;

    [Callable]
    public void ResetPlayerPrefsValue(int value)
    {
        Run.Preferences.Set(RestartedKey, value);
        Run.Log.Write($"Game Restarted Value{Run.Preferences.GetInt(RestartedKey)}");
    }

    protected override void OnFirstFrame() => PutPlayerToSleep();

    protected override void OnEnabled()
    {
        Object.Get<Player>()?.LockChanged += ToggleMovementDisableIcon;
        Run.Scenes.Loaded += HideAgain;
    }

    protected override void OnDisabled()
    {
        Object.Get<Player>()?.LockChanged -= ToggleMovementDisableIcon;
        Run.Scenes.Loaded -= HideAgain;
    }

    private void HideAgain() => Start(Hide(), anew: true);

    private IEnumerator<Wait> Hide()
    {
        yield return Wait.Seconds(HideDelay);
        if (Run.Story.IsPlayerHidden)
            EnablePlayerVisibility(false);
    }
}
