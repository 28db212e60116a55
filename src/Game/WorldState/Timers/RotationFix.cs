namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Stays upright, however its parent turns.</summary>
public sealed class RotationFix : Component
{
    protected override void OnLateFrame() => Object.Turn -= Object.WorldPlace.Turn;
}
