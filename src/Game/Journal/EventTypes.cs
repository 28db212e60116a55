/*
 * Sorts log records: the member's name becomes the record's eventType.
 */
namespace Lumenwise.Game.Journal;

public enum EventTypes { Activity, Metrics, ParentReport }
