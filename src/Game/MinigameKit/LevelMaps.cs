namespace Lumenwise.Game.MinigameKit;

/// <summary>Levels that are drawn with letters: a file of the folder "levels".</summary>
[Folder("levels")]
public sealed class LevelMaps : Asset, IChecked
{
    /// <summary>A template with a TileMap: its tiles are what the legend lacks.</summary>
    public required GameObject ground;

    /// <summary>What stands in a cell of this letter: a template, which comes to the middle of it.</summary>
    public required Dictionary<string, GameObject> legend;

    public required List<LevelMap> levels;

    /// <summary>Builds a level below this object, its upper left corner there.</summary>
    /// <param name="number">0 for the first one.</param>
    public GameObject Build(int number, GameObject holder)
    {
        var (rows, built) = (levels[number].map, ground.Copy(holder));
        var map = built.Get<TileMap>()!;
        for (var y = 0; y < rows.Count; y++)
            for (var x = 0; x < rows[y].Length; x++)
                if (legend.TryGetValue($"{rows[y][x]}", out var template))
                    template.Copy(built, new Vector3(x + 0.5f, -y - 0.5f, 0));
                else
                    map[x, -y - 1] = map.tiles.Find(tile => tile.letter == $"{rows[y][x]}");
        return built;
    }

    public IEnumerable<string> FindMistakes() =>
        from level in levels
        from letter in string.Concat(level.map).Distinct()
        where letter != '.' && !legend.ContainsKey($"{letter}") && ground.Get<TileMap>()!.tiles is { Count: > 0 } tiles && !tiles.Exists(tile => tile.letter == $"{letter}")
        select $"\"{level.name}\" has a \"{letter}\" that nobody knows";
}

public sealed class LevelMap
{
    public string name = "";
    public required List<string> map;
}
