/*
 * Numbers the kinds of lock from 0, in the order written.
 */
namespace Lumenwise.Game;

public enum LockType { BoltLock, ChaserLock, FlipperLock, SpinnerLock, DyslexicLock, ClickerLock }
