using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Minigames.Bounce.Shell;

/// <summary>What a scene of the ball games does when it is left, entered again, or a key asks for the way out.</summary>
public abstract class BaseScene : Component
{
    // Real seconds from one press of the Escape key to the next that counts: with a finger on what it closes, the picture would flash.
    private const double Rest = 0.4;

    private bool hadFocus = true;
    private bool wasHeld;
    private double wentBack = double.NegativeInfinity;

    /// <summary>The player is called away, and comes back.</summary>
    public abstract void OnPause();

    public abstract void OnResume();

    public abstract void OnPressEscape();

    public virtual void OnPressMenu() { }

    protected override void OnFrame()
    {
        if (hadFocus != Run.Input.HasFocus)
        {
            hadFocus = Run.Input.HasFocus;
            if (hadFocus)
                OnResume();
            else
                OnPause();
        }

        // Whoever holds time asks something, and the key has answered that.
        if (Run.Input.IsKeyPressed(Keys.Escape) && !wasHeld && !Run.Clock.IsHeld && Run.Clock.RealTime >= wentBack + Rest)
        {
            wentBack = Run.Clock.RealTime;
            OnPressEscape();
        }

        wasHeld = Run.Clock.IsHeld;
        if (Run.Input.IsKeyPressed(Keys.Apps))
            OnPressMenu();
    }
}

/// <summary>One in which a game is played.</summary>
public abstract class BaseGameScene : BaseScene
{
    /// <summary>Where its way out leads.</summary>
    protected abstract string BackSceneName { get; }

    protected virtual void OnStart() => StartGame();

    public virtual void OnEndGame(bool isWin)
    {
        if (isWin)
            EndGameWin();
        else
            EndLose();
    }

    protected virtual void EndGameWin() => Run.Log.Write("end game win");

    protected virtual void EndLose() => Run.Log.Write("end game lose");

    protected abstract void StartGame();

    [Callable]
    public void OnClickExit() => Context.LoadLevelAsyn(BackSceneName, false);

    protected override void OnFirstFrame() => OnStart();
}

/// <summary>One that only leads on.</summary>
public abstract class BaseLoadingScene : BaseScene
{
    protected override void OnCreated() => Context.Init();
}

/// <summary>One in which a game is chosen.</summary>
public abstract class BaseMainMenuScene : BaseScene
{
    public abstract void OnLoginSuccess();

    public virtual void OnclickLeaderBoard() { }

    public virtual void OnClickLoginFB() { }
}
