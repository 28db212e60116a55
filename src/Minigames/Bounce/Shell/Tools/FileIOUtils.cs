namespace Lumenwise.Minigames.Bounce.Shell.Tools;

public static class FileIOUtils
{
    /// <summary>The whole text. The name may lack its ".txt". None if it can't be read: the log says why.</summary>
    public static string? ReadTextFile(string sFileName)
    {
        var file = File.Exists(sFileName) ? sFileName : $"{sFileName}.txt";
        if (!File.Exists(file))
        {
            Run.Current.Log.Write($"Could not find file '{sFileName}'.");
            return null;
        }

        try
        {
            return File.ReadAllText(file);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Run.Current.Log.Write($"Something went wrong with read.  {failure.Message}", LogType.Warning);
            return null;
        }
    }

    /// <summary>In place of whatever the file held.</summary>
    public static void WriteTextFile(string sFilePathAndName, string sTextContents) => File.WriteAllText(sFilePathAndName, $"{sTextContents}\n");
}

/// <summary>The time as a server counts it, in milliseconds since 1970.</summary>
public static class DateUtils
{
    private static readonly PerRun<long> delta = new();

    public static ref long DELTA_TIME => ref delta.Value;

    public static long CurrentTime => DELTA_TIME + Now;

    private static long Now => new DateTimeOffset(Run.Current.Clock.UtcNow).ToUnixTimeMilliseconds();

    public static void SetDeltaTime(long serverCurrentTime) => DELTA_TIME = serverCurrentTime - Now;
}

/// <summary>Two things that are still to come, until they are set false.</summary>
public static class DataManagers
{
    public static bool FirstJump { get => Get("FirstJump"); set => Set("FirstJump", value); }
    public static bool HaveNewBall { get => Get("HaveNewBall"); set => Set("HaveNewBall", value); }

    private static bool Get(string key) => Run.Current.Preferences.GetInt(key) == 0;

    private static void Set(string key, bool value) => Run.Current.Preferences.Set(key, value ? 0 : 1);
}
