using Mirewold.CryptPaint;
using Mirewold.CryptPaint.Level;
using Mirewold.CryptPaint.Tiles;
using Mirewold.CryptPaint.UI;

namespace Lumenwise.Tests.Minigames;

/// <summary>The maze as it is shipped, with somebody who swipes.</summary>
internal sealed class MazeGame : PlayedGame
{
    private const float StrokeLength = 60; // view points

    /// <summary>Begins with this stage. More files take the place of those that are shipped.</summary>
    public MazeGame(string stage = "level_1_0", double framesASecond = 60, MinigamesVersion version = MinigamesVersion.Version1, params (string, string)[] files)
        : base("maze", "GamePlay", framesASecond, version, () => Prepare(stage), files)
    {
    }

    public GameManager Game => Run.Newest<GameManager>()!;
    public LevelLoader Level => Game.levelLoader;
    public Point Hero => Level.TileMapHandler.CellAt(new Vector2(Game.player.Object.Position.X, Game.player.Object.Position.Y));

    /// <summary>The cells that wait for paint, as "x:y".</summary>
    public IEnumerable<string> Unpainted => Run.Root.FindAll<FillableTile>().Where(floor => !floor.hasFilled).Select(floor => floor.Object.Name);

    /// <summary>What is remembered of the player's progress.</summary>
    public int Stored(string key)
    {
        var stored = 0;
        Run.Do(() => stored = PrefsUtils.GetInt(key, 0));
        return stored;
    }

    public void Store(string key, int value) => Run.Do(() => PrefsUtils.SetInt(key, value));

    public MazeGame Begin()
    {
        Until(() => Game.State == GameState.Playing);
        return this;
    }

    /// <summary>A quick stroke: R, U, L or D.</summary>
    public void Swipe(char way) =>
        Stroke(StrokeLength * way switch { 'R' => new Vector2(1, 0), 'U' => new(0, -1), 'L' => new(-1, 0), _ => new(0, 1) });

    public void Stroke(Vector2 stroke)
    {
        var from = new Vector2(360, 900);
        var to = from + stroke;
        Run.Take(new PressEvent(0, from));
        Run.Take(new MoveEvent(0, to));
        Run.Take(new ReleaseEvent(0, to));
    }

    /// <summary>Swipes, and waits until he stands still again.</summary>
    public void Slide(string ways)
    {
        foreach (var way in ways)
        {
            Swipe(way);
            Wait(0.5);
        }
    }

    private static void Prepare(string stage)
    {
        GUIHelp.Known.UnionWith(Enumerable.Range(1, 12)); // nothing is new to him
        PrefsUtils.SetInt(Consts.PREFS_CURRENT_LEVEL, int.Parse(stage.Split('_')[1]));
        PrefsUtils.SetInt(Consts.PREFS_CURRENT_LEVEL_SUFFIX, int.Parse(stage.Split('_')[2]));
    }
}
