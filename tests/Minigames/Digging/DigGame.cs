using Corvane.SimpleGameUI;
using Delvework;

namespace Lumenwise.Tests.Minigames;

/// <summary>The digging game as it is shipped, with somebody who presses the two big buttons.</summary>
internal sealed class DigGame : PlayedGame
{
    /// <summary>Begins with the first screen.</summary>
    /// <param name="level">Up to where this child has come.</param>
    public DigGame(int level = 1, double framesASecond = 60, MinigamesVersion version = MinigamesVersion.Version1, params (string, string)[] files)
        : base("digging", "Start", framesASecond, version, () => Run.Current.Preferences.Set(SimpleGameUI.LevelKey, level - 1), files) =>
        Until(() => IsShown("HomeScreen") && !Shell.isLoading);

    public SimpleGameUI Shell => Run.Newest<SimpleGameUI>()!;
    public Delvework.Player? Digger => Run.Newest<Delvework.Player>();
    public Mole? Mole => Run.Newest<Mole>();
    public Delvework.Settings Level => Run.Newest<Delvework.Settings>()!;
    public string Scene => Run.Scenes.Current.Name;
    public int Score => int.Parse(Run.Get<Label>("ScoreboardText").text!);

    public bool IsShown(string screen) => Run.Root.Find(screen) is { IsActive: true };

    /// <summary>From the first screen into the level that is due.</summary>
    public DigGame Play()
    {
        Tap("Play");
        Until(() => Scene != "DigHome" && !Shell.isLoading);
        return this;
    }

    /// <summary>What lies in a cell: the first column is 0, the middle row 0. None for nothing, and for the digger himself.</summary>
    public string? At(int column, int row) => Level.layer!.GetTile(column, row) is { } tile and not Delvework.Player ? tile.Object.Name : null;

    /// <summary>One frame more.</summary>
    public void Frame() => Wait(1e-3);
}
