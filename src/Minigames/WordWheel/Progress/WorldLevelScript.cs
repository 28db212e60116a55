/*
 * Stores the indices LevelsParser gave this entry in the shared selection, locked or not, then
 * goes on only if that place isn't past the newest open one.
 */
namespace Lumenwise.Minigames.WordWheel.Progress;

/// <summary>Opens a dish or a level, if the child has come so far.</summary>
public sealed class WorldLevelScript : Component
{
    private const float Shaking = 3; // degrees

    public int packIndex;
    public int worldIndex;
    public int levelIndex;

    /// <summary>Heard if it is still locked.</summary>
    public Clip? locked;

    [Callable]
    public void WorldSelected()
    {
        var levels = LevelsParser.levelParser;
        (LevelsParser.selectedPack, LevelsParser.selectedWorld) = (packIndex, worldIndex);
        // The kitchen counts first: with (1, 0) newest, (0, 5) opens and (1, 1) doesn't.
        if ((packIndex, worldIndex).CompareTo((levels.lastUnlockedPack, levels.lastUnlockedWorld)) <= 0)
            levels.WorldSelected();
        else
            ShakeHead();
    }

    [Callable]
    public void LevelSelected()
    {
        var levels = LevelsParser.levelParser;
        // Kitchen and dish must be selected already: a level's entry is given only its levelIndex.
        LevelsParser.selectedLevel = levelIndex;
        if (LevelsParser.Selected.CompareTo(levels.Frontier) <= 0)
            levels.LevelSelected();
        else
            ShakeHead();
    }

    private void ShakeHead()
    {
        Run.Sound.Play(locked);
        // The script sits on the entry's child, so its parent is turned.
        Object.Parent!.ShakeTurn(Shaking, 0.3);
    }
}
