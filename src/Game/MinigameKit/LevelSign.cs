/*
 * Fills one entry of a level list: its number, padlock, button and stars.
 */
namespace Lumenwise.Game.MinigameKit;

/// <summary>A level in a list of levels.</summary>
public sealed class LevelSign : Component
{
    public required Button button;
    public required Label number;
    public required GameObject padlock;
    public List<GameObject> stars = [];

    /// <summary>
    /// With null for `won` the level is locked; 0 opens it without stars. `i &lt; null` is false,
    /// so a locked one shows none.
    /// </summary>
    internal void Show(int level, int? won, Action choose)
    {
        number.text = $"{level}";
        (padlock.Shown, number.Object.Shown) = (won is null, won is not null);
        (button.isInteractive, button.Clicked) = (won is not null, won is null ? null : choose);
        for (var i = 0; i < stars.Count; i++)
            stars[i].Shown = i < won;
    }
}
