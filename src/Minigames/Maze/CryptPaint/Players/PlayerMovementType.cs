namespace Mirewold.CryptPaint.Players;

public enum PlayerMovementType { NONE, UP, DOWN, LEFT, RIGHT }

/// <summary>A swipe that waits for its turn.</summary>
/// <param name="time">When it was made, in game seconds.</param>
public readonly record struct MovementTypeWithTime(PlayerMovementType type, double time);
