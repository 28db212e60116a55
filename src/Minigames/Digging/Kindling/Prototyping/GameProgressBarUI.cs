namespace Corvane.Kindling.Prototyping;

/// <summary>How many enemies are still to go.</summary>
public sealed class GameProgressBarUI : BarUI
{
    protected override float? Fill => PlayerData.enemyCount == 0 ? null : (float)PlayerData.progress / PlayerData.enemyCount;
}
