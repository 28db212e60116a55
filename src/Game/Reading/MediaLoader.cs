namespace Lumenwise.Game.Reading;

/// <summary>Brings pictures and sounds out of a media bundle.</summary>
public sealed class MediaLoader : Component;
