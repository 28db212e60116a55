using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>A finger, the mouse or a key lets the ball jump. It lies behind all buttons, as large as the screen.</summary>
public sealed class InputHandler : Component
{
    private static GameController Game => GameController.Instance;

    public void MainActionButtonDown()
    {
        if (Game.gameStarted)
            Game.Character?.MainActionStart();
    }

    public void MainActionButtonPressed()
    {
        if (Game.gameStarted)
            Game.Character?.MainActionOngoing();
    }

    public void MainActionButtonUp()
    {
        if (Game.gameStarted)
            Game.Character?.MainActionEnd();
    }

    public void PauseButtonPressed() { }

    public void PauseButtonUp() { }

    public void PauseButtonDown() { }

    // Told before the ball moves: not even a frame is lost.
    protected override void OnPress(Touch touch) => MainActionButtonDown();

    protected override void OnPhysicsStep()
    {
        if (!Game.canControl)
            return;

        if (Run.Input.IsKeyPressed(Keys.Space) || Run.Input.IsKeyPressed(Keys.Up))
            MainActionButtonDown();
        if (Run.Input.IsHeld && Run.Pointing.HolderOf(Run.Input.Leader!.Finger) == Object || Run.Input.IsKeyHeld(Keys.Space) || Run.Input.IsKeyHeld(Keys.Up))
            MainActionButtonPressed();
    }

    // A key begins a run, too: when it is let go, or the ball would jump at once.
    protected override void OnFrame()
    {
        if (Game is { gameStarted: true, canControl: false } && (Run.Input.IsKeyReleased(Keys.Space) || Run.Input.IsKeyReleased(Keys.Up)))
            Game.OnQuitTut();
    }
}
