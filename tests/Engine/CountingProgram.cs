namespace Lumenwise.Tests;

/// <summary>"dotnet Tests.dll FOLDER" counts in the preferences, and tells each number that is on disk.</summary>
internal static class CountingProgram
{
    private static void Main(string[] arguments)
    {
        using var run = new Run(TestRun.Files(), TestRun.Components) { DataFolder = arguments[0] };
        run.Preferences.Set("long", new string('a', 300_000));
        for (var number = 1; ; number++)
        {
            run.Preferences.Set("number", number);
            run.Preferences.Save();
            run.Disk.Finish();
            Console.WriteLine(number);
        }
    }
}
