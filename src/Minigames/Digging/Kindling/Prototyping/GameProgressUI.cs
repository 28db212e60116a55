namespace Corvane.Kindling.Prototyping;

/// <summary>How much of the level is done, of a hundred.</summary>
public sealed class GameProgressUI : NumberUI
{
    public GameProgressUI() => suffix = "%";

    protected override void OnFrame()
    {
        if (PlayerData.enemyCount != 0)
            Show(PlayerData.enemyCount < 0 ? 0 : (int)(100 - (float)PlayerData.progress / PlayerData.enemyCount * 100));
    }
}
