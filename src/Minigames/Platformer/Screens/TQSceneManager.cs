namespace Lumenwise.Platformer.Screens;

/// <summary>In: the next scene is uncovered. Out: leaves cover the old one.</summary>
public enum TQSceneState { None, In, Out }

/// <summary>Leads from scene to scene behind a wipe of leaves.</summary>
public sealed class TQSceneManager : Component
{
    /// <summary>The scene with all levels.</summary>
    public const string Map = "GameLevel";

    private Animator animator = null!;
    private bool isAsked;
    private string sceneName = "";
    private TQSceneState current;

    public static TQSceneManager instance => Run.Current.Newest<TQSceneManager>()!;

    /// <summary>The leaves move.</summary>
    public bool transiting { get; private set; }

    public TQSceneState state { get => current; set => SetState(value); }

    /// <summary>What was found in this run and isn't the child's own yet is lost. The last scene that is asked for comes.</summary>
    [Callable]
    public void LoadScene(string name)
    {
        TQGameSettings.instance.ResetTempSettings();
        (sceneName, isAsked) = (name, true);
        if (!transiting)
            SetState(TQSceneState.Out);
    }

    public void LoadLevel(TQAddress address)
    {
        TQGameSettings.instance.selectedLevel = address;
        LoadScene(address);
    }

    /// <summary>If another scene is on its way already, it stays with that one: its level is the chosen one.</summary>
    public void Restart() => LoadScene(isAsked ? sceneName : Run.Scenes.Current.Name);

    public void SetState(TQSceneState value)
    {
        if (value == current)
            return;

        current = value;
        animator.Fire(value == TQSceneState.In ? "wipe_in" : "wipe_out");
    }

    /// <param name="value">The number of a state.</param>
    [Callable]
    public void TransitionStarted(int value)
    {
        if (transiting)
            return;

        transiting = true;
        if ((TQSceneState)value == TQSceneState.In)
            TQGameManager.instance.pause = false; // a panel may have come in the last moment of the scene before
        TQGameManager.instance.touchEnabled = false;
    }

    /// <param name="value">The number of a state.</param>
    [Callable]
    public void TransitionEnded(int value)
    {
        if (!transiting)
            return;

        transiting = false;
        if ((TQSceneState)value == TQSceneState.Out)
        {
            TQGameManager.instance.pause = false;
            isAsked = false;
            Run.Scenes.Open(sceneName);
            return;
        }

        TQGameManager.instance.touchEnabled = true;
        if (isAsked) // while the leaves were still going
            SetState(TQSceneState.Out);
    }

    public void NextLevelForAddress(TQAddress address) { }

    protected override void OnCreated()
    {
        (animator, current) = (Object.Get<Animator>()!, TQSceneState.In);
        TQGameManager.instance.touchEnabled = true;
    }
}

/// <summary>What lies over a scene has come: the leaves can go.</summary>
public sealed class TQHudEvents : Component, IPanelAction
{
    [Callable]
    public void AppearStarted() => TQSceneManager.instance.state = TQSceneState.In;

    public void Appear(Action? callback) { }
    public void Disappear(Action? callback) { }
    public void AppearEnded() { }
    public void DisappearStarted() { }
    public void DisappearEnded() { }
}
