namespace Lumenwise.Engine.Content.Checks;

/// <summary>A text that names a file, or nothing; or a list of such texts.</summary>
/// <param name="ending">Of the file's name, where the text leaves it out.</param>
public sealed class FileNameAttribute(string ending = "") : CheckAttribute
{
    protected internal override string? FindMistake(Authored field) =>
        field.All<string>().FirstOrDefault(name => name != "" && field.Content.Read(name + ending) is null) is { } missing ? $"there is no file \"{missing}{ending}\"" : null;
}
