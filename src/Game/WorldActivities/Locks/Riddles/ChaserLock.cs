namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>The lamps stay where they are.</summary>
public sealed class ChaserLock : SpinAndChaseLock;
