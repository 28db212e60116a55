namespace Lumenwise.Adventure.World;

/// <summary>Nobody walks through it while it is enabled.</summary>
public sealed class Wall : Area
{
    private static readonly PerRun<int> changes = new();

    /// <summary>Grows whenever a wall comes or goes: whoever is walking looks for his way anew.</summary>
    internal static int Changes => changes.Value;

    protected override void OnEnabled() => changes.Value++;
    protected override void OnDisabled() => changes.Value++;
}
