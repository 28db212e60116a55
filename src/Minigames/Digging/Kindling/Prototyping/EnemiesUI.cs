namespace Corvane.Kindling.Prototyping;

/// <summary>How many enemies are still to go.</summary>
public sealed class EnemiesUI : NumberUI
{
    protected override void OnFrame() => Show(PlayerData.progress);
}
