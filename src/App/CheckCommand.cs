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
        foreach (var mistake in check.Mistakes)
            Console.WriteLine(mistake);

        if (check.NewNumbers.Count > 0)
        {
            File.WriteAllText(Path.Combine(folders.Own.Path, ContentCheck.NumbersFile), check.AllNumbers);
            Console.WriteLine($"New in {ContentCheck.NumbersFile}: {string.Join(", ", check.NewNumbers)}");
        }

        Console.WriteLine($"{check.Mistakes.Count} mistakes");
        return check.Mistakes.Count == 0 ? 0 : 1;
    }
}
