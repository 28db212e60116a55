using Brightfold.Lumenwise.Minigames.ZaviFlies;
using Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;
using Tallpine;

namespace Lumenwise.Tests.Minigames;

/// <summary>The plane that fools its missiles, as it is shipped.</summary>
internal sealed class PlaneGame(Action? prepare = null, MinigamesVersion version = MinigamesVersion.Version1, double framesASecond = 60, string dataFolder = "", string scene = "Gameplay")
    : PlayedGame("plane", scene, framesASecond, version, prepare ?? (() => { }), [], dataFolder)
{
    public ZaviFliesGameManager Game => Run.Newest<ZaviFliesGameManager>()!;
    public PlayerController Plane => Run.Newest<PlayerController>()!;
    public ServicesManager Services => Run.Newest<ServicesManager>()!;
    public bool IsFlying => Game.GameState == GameState.Playing;

    /// <summary>Opens the sky, and flies at once.</summary>
    public void Begin()
    {
        Run.Do(() => ZaviFliesGameManager.isRestart = true);
        Run.Open("Gameplay");
        Run.Frame(0);
    }

    /// <summary>Things of this kind that are in the sky now.</summary>
    public List<T> InSky<T>() where T : Component => Run.Root.Find("Air")!.FindAll<T>();
}
