/*
 * LockHotspot passes these on as numbers, so their order matters.
 */
namespace Lumenwise.Game.WorldActivities;

public enum LockType { BoltLock, ChaserLock, FlipperLock, SpinnerLock, DyslexicLock, ClickerLock }
