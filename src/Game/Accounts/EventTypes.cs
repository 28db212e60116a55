/*
 * Tells three kinds of event apart.
 */
namespace Lumenwise.Game.Accounts;

/// <summary>
/// A value never set is Activity, which is zero.
/// </summary>
public enum EventTypes { Activity, Metrics, ParentReport }
