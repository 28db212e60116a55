namespace Mirewold.CryptPaint.Players;

public enum PlayerMovementType { NONE, UP, DOWN, LEFT, RIGHT }

/// <summary>A swipe that waits for its turn.</summary>
/// <param name="time">When it was made, in game seconds.</param>
public readonly record struct MovementTypeWithTime(PlayerMovementType type, double time);

public static class PlayerMovements
{
    /// <summary>The same move in a maze that lies on its side.</summary>
    public static PlayerMovementType OnItsSide(this PlayerMovementType move) => move switch
    {
        PlayerMovementType.UP => PlayerMovementType.LEFT,
        PlayerMovementType.LEFT => PlayerMovementType.UP,
        PlayerMovementType.DOWN => PlayerMovementType.RIGHT,
        PlayerMovementType.RIGHT => PlayerMovementType.DOWN,
        _ => move,
    };
}
