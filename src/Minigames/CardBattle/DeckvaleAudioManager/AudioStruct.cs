namespace Brightfold.Lumenwise.Minigames.Deckvale.DeckvaleAudioManager;

public sealed class AudioStruct
{
    public AudioClipType type;

    /// <summary>That of the first version. Another one can bring its own.</summary>
    public required Clip clip;
}
