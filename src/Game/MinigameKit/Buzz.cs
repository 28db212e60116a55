namespace Lumenwise.Game.MinigameKit;

/// <summary>What a phone would do: shake in the hand, and remind of the game later. A computer notes it.</summary>
public static class Buzz
{
    public static void Shake(string pattern) => Run.Current.Log.Write($"The device would shake: {pattern}");

    public static void Remind(string text, TimeSpan after) => Run.Current.Log.Write($"The device would say in {after}: {text}");

    /// <summary>What it was to say later is not said.</summary>
    public static void Forget(string what) => Run.Current.Log.Write($"The device would not remind of {what} any more");
}
