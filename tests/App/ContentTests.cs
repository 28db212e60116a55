using System.Text.RegularExpressions;

namespace Lumenwise.Tests;

/// <summary>The same as the program's command "check".</summary>
public sealed class ContentTests
{
    [Fact]
    public void All_content_names_only_what_there_is()
    {
        using var check = new ContentCheck(new ContentFolder(TestRun.ContentFolder()), TestRun.Components);

        check.CheckContent();
        check.CheckAbove("tests/gallery/", new ContentFolder(Path.Combine(TestRun.ContentFolder(), "../tests/gallery")));

        check.CheckAbove("docs/", new TestFiles([.. Examples()]));

        Assert.Empty(check.Mistakes);
        Assert.True(check.NewNumbers.Count == 0, $"Run the program's command \"check\": it adds to {ContentCheck.NumbersFile} what is new.");
    }

    /// <summary>Whole files that stand in the guide, each with its name in the first line.</summary>
    private static IEnumerable<(string Name, string Text)> Examples() =>
        Regex.Matches(File.ReadAllText(Path.Combine(TestRun.ContentFolder(), "../docs/adventure.md")), @"```jsonc\n(// (\S+\.json).*?)```", RegexOptions.Singleline)
            .Select(example => (example.Groups[2].Value, example.Groups[1].Value));
}
