namespace Lumenwise.Adventure.Actions;

/// <summary>What an action does to something that can be locked.</summary>
public enum LockChange { NoChange, Disabled, Enabled }
