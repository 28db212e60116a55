namespace Lumenwise.Cloud.Local;

/// <summary>Whatever lies in the folder "web" can be loaded from the address "https://cloud.invalid/web/".</summary>
internal sealed class LocalPages(LocalFolder folder)
{
    public HttpContent Answer(LocalCall call) => folder.ReadFile($"web/{LocalFolder.Name(call.Path)}") is { } content
        ? new ByteArrayContent(content)
        : throw CloudException.Missing("There is no such page.");
}
