namespace Corvane.Kindling.Prototyping;

/// <summary>It stays where it is, and what is scattered keeps away from it.</summary>
public sealed class LevelGeneratorMarker : Component;
