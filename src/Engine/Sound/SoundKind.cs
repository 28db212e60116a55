namespace Lumenwise.Engine.Sound;

/// <summary>Each kind has its own volume. Music gives way to whoever speaks.</summary>
public enum SoundKind
{
    Effect,
    Music,

    /// <summary>A spoken sentence: music sinks.</summary>
    Speech,

    /// <summary>A single word: music is silent, so that every letter is heard.</summary>
    Word,
}
