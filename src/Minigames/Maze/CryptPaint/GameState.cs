namespace Mirewold.CryptPaint;

public enum GameState { StartUp, Playing, Lose, Win }

/// <summary>Whether what a state does has begun.</summary>
public enum TaskState { Idle, Running }

/// <summary>Why the scene was opened last.</summary>
public enum GameAction { NONE, NEXT, RESTART }

public static class GlobalData
{
    private static readonly PerRun<GameAction> currentGameAction = new();

    public static ref GameAction CurrentGameAction => ref currentGameAction.Value;
}
