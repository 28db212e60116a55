namespace Lumenwise.Cloud.Services;

/// <summary>A voice that can read aloud. Its sample rate is the one that suits it best.</summary>
public sealed record Voice(string Name, IReadOnlyList<string> Languages, string Gender, int SampleRate);
