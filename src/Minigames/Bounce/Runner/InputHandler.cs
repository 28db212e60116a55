using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Minigames.Bounce.Runner;

/// <summary>A finger, the mouse or a key lets the ball jump. A finger on a button is meant for that one.</summary>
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

    // As the ball does, in steps that are always equal. It may be the second finger: small hands rest on the screen.
    protected override void OnPhysicsStep()
    {
        var (isPressed, isHeld) = (Run.Input.IsKeyPressed(Keys.Space) || Run.Input.IsKeyPressed(Keys.Up), Run.Input.IsKeyHeld(Keys.Space) || Run.Input.IsKeyHeld(Keys.Up));
        foreach (var touch in Run.Input.Touches)
            if (touch.Phase != TouchPhase.Ended && !Run.Pointing.IsTaken(touch.Finger))
                (isPressed, isHeld) = (isPressed || touch.Phase == TouchPhase.Began, true);

        if (isPressed)
            MainActionButtonDown();
        if (isHeld)
            MainActionButtonPressed();
    }
}
