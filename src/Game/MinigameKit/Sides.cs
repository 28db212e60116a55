namespace Lumenwise.Game.MinigameKit;

/// <summary>What lies left and right of an upright game: with it a wide window is filled.</summary>
public sealed class Sides : Component
{
    protected override void OnCreated() => Run.Screen.IsWide = true;
}
