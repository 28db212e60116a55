namespace Lumenwise.Game.Journal;

/// <summary>Switches for the game's makers. They count from a second after the start.</summary>
public sealed class CheatController : Component
{
    private static readonly PerRun<Action?> onDecided = new();

    public int buildNumber = Edition.Number;

    /// <summary>All of them at once.</summary>
    public bool enableAll;

    /// <summary>Shows the way to the cheats.</summary>
    public bool cheatButton;

    /// <summary>What the start-up list is told: whether the makers' values lie over the picture.</summary>
    public bool reporter;

    /// <summary>An older game can be played on.</summary>
    public bool canSkipInAppUpdate;

    /// <summary>Keeps everything that was ever measured.</summary>
    public bool canEnableMetricsDebugger;

    /// <summary>Played once. Its first parameter is <see cref="reporter"/>.</summary>
    public ActionList? startUp;

    /// <summary>The switches count from now on.</summary>
    public static ref Action? OnDecided => ref onDecided.Value;

    public static int BuildNumber => CheatController.Instance.buildNumber;
    public static bool CanEnableMetricsDebugger => Run.Current.Newest<CheatController>() is { canEnableMetricsDebugger: true };

    public bool ShowsCheatButton { get; private set; }
    public bool CanSkipUpdate { get; private set; }

    protected override void OnEnabled() => Start(Decide());

    private IEnumerator<Wait> Decide()
    {
        yield return Wait.Seconds(1);
        if (!enableAll)
            ActionRunner.Instance.showsLists = false;
        (ShowsCheatButton, CanSkipUpdate) = (enableAll || cheatButton, enableAll || canSkipInAppUpdate);
        OnDecided?.Invoke();
        startUp?.Play([enableAll || reporter]);
        Run.Log.Write($"{(enableAll ? "Enabled all" : "Enabled selected")} cheat components - cheatButton:{cheatButton} reporter:{reporter} canSkipInAppUpdate:{canSkipInAppUpdate}");
    }
}
