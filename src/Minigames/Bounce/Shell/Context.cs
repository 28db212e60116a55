namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>What all scenes of both ball games ask for.</summary>
public static class Context
{
    public delegate void OnDeletegateObject(object? data);

    private const double FrameRate = 60;

    private static readonly PerRun<bool> online = new();
    private static readonly PerRun<bool> facebook = new();

    /// <summary>A life for watching a film is offered.</summary>
    public static ref bool isEnableOnline => ref online.Value;

    /// <summary>A life for telling others is offered.</summary>
    public static ref bool isFacebook => ref facebook.Value;

    public static ConfirmBox Confirm => ConfirmBox.Setup();

    public static WaitingBox Waiting => WaitingBox.Setup();

    public static void Init() => Run.Current.Clock.FrameRate = FrameRate;

    /// <param name="showLoading">Scenes are there at once: there is nothing to show.</param>
    public static void LoadLevelAsyn(string scene, bool showLoading)
    {
        Run.Current.Log.Write($"LoadLevelAsyn {scene}");
        Run.Current.Scenes.Open(scene.Trim());
    }

    /// <summary>There is nobody to compare with.</summary>
    public static void ShowLeaderBoard() { }

    /// <summary>There is nobody to tell.</summary>
    public static void PostHighScore(int value, int p) { }
}
