namespace Lumenwise.Minigames.Bounce.Shell.MoreGames;

/// <summary>What else is on this device.</summary>
public static class PackageUtils
{
    private static readonly PerRun<Func<string, bool>> canStart = new(static () => static _ => false);

    /// <summary>Set by whoever owns the device: whether it could start such a package. A computer doesn't know.</summary>
    public static ref Func<string, bool> CanStart => ref canStart.Value;

    public static bool CheckInstalled(string package) => CanStart(package);
}
