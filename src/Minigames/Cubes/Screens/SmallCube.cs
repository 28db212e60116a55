/*
 * Shows a value with the board's own art; values count from 1, the list from 0.
 */
namespace Lumenwise.Minigames.Cubes.Screens;

/// <summary>A cube on a card.</summary>
public sealed class SmallCube : Component
{
    public required Image cube;
    public required Label number;

    public void Show(int value) => (cube.art, number.text) = (Merging.Instance.NumberColor[value - 1], $"{value}");
}
