using Lumenwise.Cloud;

namespace Lumenwise.App;

/// <summary>Checks all content, the settings beside the program, and whatever the command line lays over it. The exit code is 1 if there are mistakes.</summary>
internal static class CheckCommand
{
    public static int Run(Options options, ContentFolders folders, ComponentTypes components)
    {
        using var check = new ContentCheck(folders.Own, components);
        check.CheckContent();
        if (folders.First is not null)
            check.CheckAbove($"{options.Content!.TrimEnd('/')}/", folders.First);
        List<string> mistakes = [.. check.Mistakes, .. FindMistakesInSettings()];
        if (mistakes.Count == 0) // what has others may not be drawn at all
            mistakes.AddRange([.. CutPieces.FindMistakes(folders.Own), .. OldRecordings.FindMistakes(folders.Own.Path)]);
        foreach (var mistake in mistakes)
            Console.WriteLine(mistake);

        if (check.NewNumbers.Count > 0)
        {
            File.WriteAllText(Path.Combine(folders.Own.Path, ContentCheck.NumbersFile), check.AllNumbers);
            Console.WriteLine($"New in {ContentCheck.NumbersFile}: {string.Join(", ", check.NewNumbers)}");
        }

        Console.WriteLine($"{mistakes.Count} mistakes");
        return mistakes.Count == 0 ? 0 : 1;
    }

    // A release has some for its cloud. Families would play without it.
    private static IEnumerable<string> FindMistakesInSettings()
    {
        var file = Path.Combine(AppContext.BaseDirectory, "cloud.json");
        try
        {
            CloudSettings.Read(file);
            return [];
        }
        catch (InvalidDataException e)
        {
            return [$"{file}: {e.Message}"];
        }
    }
}
