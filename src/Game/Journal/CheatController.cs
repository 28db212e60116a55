namespace Lumenwise.Game.Journal;

/// <summary>Switches for the game's makers.</summary>
public sealed class CheatController : Component
{
    public int buildNumber = 1;

    /// <summary>Keeps everything that was ever measured.</summary>
    public bool canEnableMetricsDebugger;

    public static int BuildNumber => CheatController.Instance.buildNumber;
    public static bool CanEnableMetricsDebugger => Run.Current.Newest<CheatController>() is { canEnableMetricsDebugger: true };
}
