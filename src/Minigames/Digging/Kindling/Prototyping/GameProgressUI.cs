namespace Corvane.Kindling.Prototyping;

/// <summary>How much of the level is done, of a hundred.</summary>
public sealed class GameProgressUI : NumberUI
{
    public GameProgressUI() => suffix = "%";

    protected override void OnFrame()
    {
        var all = PlayerData.enemyCount;
        if (all != 0)
            Show(all < 0 ? 0 : 100 * (all - PlayerData.progress) / all);
    }
}
