namespace Lumenwise.App;

/// <summary>Checks all content, and whatever the command line lays over it. The exit code is 1 if there are mistakes.</summary>
internal static class CheckCommand
{
    public static int Run(Options options, ContentFolders folders, ComponentTypes components)
    {
        using var check = new ContentCheck(folders.Own, components);
        check.CheckContent();
        if (folders.First is not null)
            check.CheckAbove($"{options.Content!.TrimEnd('/')}/", folders.First);
        List<string> mistakes = [.. check.Mistakes];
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
}
