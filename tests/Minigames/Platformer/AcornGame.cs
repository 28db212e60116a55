using Lumenwise.Platformer.Progress;
using Lumenwise.Platformer.Runner;
using Lumenwise.Platformer.Screens;

namespace Lumenwise.Tests.Minigames;

/// <summary>The acorn child as it is shipped, with somebody who taps.</summary>
internal sealed class AcornGame : PlayedGame
{
    private readonly string folder;

    /// <param name="level">Begins with this one; without it with the title.</param>
    public AcornGame(string? level = null, double framesASecond = 60, params (string, string)[] files)
        : this(Directory.CreateTempSubdirectory().FullName, level, framesASecond, files)
    {
    }

    private AcornGame(string folder, string? level, double framesASecond, (string, string)[] files)
        : base("platformer", "Title", framesASecond, MinigamesVersion.Version1, () => Run.Current.Story.ProfileName = "Ann", files, folder)
    {
        this.folder = folder;
        if (level is not null)
            Open(level);
    }

    public string Scene => Run.Scenes.Current.Name;
    public TQGameSettings Settings => Run.Newest<TQGameSettings>()!;
    public TQGameManager Rules => Run.Newest<TQGameManager>()!;
    public TQPlayer? Player => Run.Newest<TQPlayer>();

    /// <summary>The leaves before a new scene are gone.</summary>
    public bool IsReady => Run.Newest<TQSceneManager>() is { state: TQSceneState.In } && !Run.Root.Find("Leaves")!.IsActive;

    /// <summary>As if the child had chosen it on the map.</summary>
    public void Open(string level)
    {
        var numbers = level.Split('_');
        Run.Do(() => Run.Newest<TQSceneManager>()!.LoadLevel(new TQAddress(int.Parse(numbers[1]), int.Parse(numbers[2]))));
        Until(() => Scene == level && IsReady);
    }

    /// <summary>A finger on the bare level. The next frame knows of it.</summary>
    public void Tap()
    {
        var besideAllCards = new Vector2(60, 260);
        Run.Take(new PressEvent(0, besideAllCards));
        Run.Take(new ReleaseEvent(0, besideAllCards));
    }

    public bool IsOpen(string panel) => Run.Get<TQPanelAction>(panel).IsShown;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
