/*
 * Stores the time of an action in the preferences under its name plus "_time", and tells from it
 * whether enough time has passed to do it again.
 */
using System.Globalization;

namespace Lumenwise.Minigames.WordWheel.Splash;

/// <summary>Remembers when something was done.</summary>
public static class CUtils
{
    /// <summary>Seconds since 1970, by the clock on the wall.</summary>
    public static double GetCurrentTime() => (Run.Current.Clock.Now - DateTime.UnixEpoch).TotalSeconds;

    public static void SetActionTime(string action) => Run.Current.Preferences.Set($"{action}_time", DoubleToString(GetCurrentTime()));

    public static double GetActionTime(string action) => StringToDouble(Run.Current.Preferences.GetText($"{action}_time"));

    /// <summary>Whether so many whole seconds have gone by since then.</summary>
    public static bool IsActionAvailable(string action, int time, bool availableFirstTime = true)
    {
        // Fractions are cut off: after 59.9 seconds a wait of 60 isn't over yet.
        if (Run.Current.Preferences.GetText($"{action}_time") != "")
            return (int)(GetCurrentTime() - GetActionTime(action)) >= time;

        // Starts the wait now. When the first time is allowed, nothing is stored, and the caller
        // has to call SetActionTime.
        if (!availableFirstTime)
            SetActionTime(action);
        return availableFirstTime;
    }

    /// <summary>
    /// Written and read independently of the device's language, which might use a decimal comma.
    /// </summary>
    public static string DoubleToString(double value) => value.ToString("R", CultureInfo.InvariantCulture);

    public static double StringToDouble(string text) => text == "" ? 0 : double.Parse(text, CultureInfo.InvariantCulture);
}
