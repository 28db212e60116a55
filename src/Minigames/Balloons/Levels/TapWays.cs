namespace Lumenwise.Minigames.Balloons.Levels;

/// <summary>How each level can be won: the cells to tap, one after the other, as soon as all is at rest. Column and row, from 0, the upper left first.</summary>
[Folder("ways")]
public sealed class TapWays : Asset
{
    public required List<List<Vector2>> ways;
}
