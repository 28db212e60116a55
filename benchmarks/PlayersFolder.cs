namespace Lumenwise.Benchmarks;

/// <summary>For what a new player leaves behind. It goes when nobody needs it any more.</summary>
internal sealed class PlayersFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("lumenwise-").FullName;

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
