namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Marks the object whose timers go on from place to place. There is one in a run.</summary>
public sealed class GlobalTimer : OneOfItsKind;
