namespace ScreenMgr;

/// <summary>Counts things of one kind: 1 for the first.</summary>
public static class UniqueID<T>
{
    private static readonly PerRun<int> last = new();

    public static int NextUID => ++last.Value;
}
