namespace Lumenwise.Game.WorldState.Timers;

internal static class Moments
{
    /// <summary>A stored moment of game time. One that still lies ahead, from a save with another clock, counts as now: nothing rests for hours.</summary>
    public static double NotLater(double gameTime) => Math.Min(gameTime, Run.Current.Clock.GameTime);
}
