namespace Lumenwise.Tests;

/// <summary>Content that stands in the test itself, with its names in full.</summary>
internal sealed class TestFiles(params (string Name, string Text)[] files) : ContentSource
{
    public override IEnumerable<string> Names => files.Select(file => file.Name);

    public override byte[]? Read(string name) => TestRun.Files(files)(name);
}
