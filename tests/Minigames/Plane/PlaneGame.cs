using Brightfold.Lumenwise.Minigames.ZaviFlies;
using Brightfold.Lumenwise.Minigames.ZaviFlies.Flight;
using Tallpine;

namespace Lumenwise.Tests.Minigames;

/// <summary>The plane that fools its missiles, as it is shipped.</summary>
internal sealed class PlaneGame(string dataFolder = "", Action? prepare = null, string scene = "Gameplay")
    : PlayedGame("plane", scene, 60, MinigamesVersion.Version1, () => Prepare(prepare), [], dataFolder)
{
    public ZaviFliesGameManager Game => Run.Newest<ZaviFliesGameManager>()!;
    public PlayerController Plane => Run.Newest<PlayerController>()!;
    public ServicesManager Services => Run.Newest<ServicesManager>()!;
    public bool IsFlying => Game.GameState == GameState.Playing;
    public int Coins => Run.Preferences.GetInt("Coin__0");

    /// <summary>Opens the sky, and flies at once.</summary>
    public PlaneGame Begin()
    {
        Run.Do(() => ZaviFliesGameManager.isRestart = true);
        Run.Open("Gameplay");
        Run.Frame(0);
        return this;
    }

    /// <summary>Leaves the plane alone in the sky.</summary>
    public PlaneGame Calm()
    {
        Game.maxActiveMissile = Game.maxActiveCoins = Game.maxActiveShields = 0;
        foreach (var item in InSky<ItemController>())
            item.Object.Shown = false;
        return this;
    }

    /// <summary>Puts one of these so far from the plane.</summary>
    public GameObject Send(GameObject template, Vector2 from)
    {
        GameObject thing = null!;
        Run.Do(() => thing = Game.pool.Take(template, Plane.Object.Position + new Vector3(from, 0)));
        return thing;
    }

    /// <summary>Things of this kind that are in the sky now.</summary>
    public List<T> InSky<T>() where T : Component => Run.Root.Find("Air")!.FindAll<T>();

    private static void Prepare(Action? more)
    {
        Run.Current.Story.ProfileName = "Ann";
        more?.Invoke();
    }
}
