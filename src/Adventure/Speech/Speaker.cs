namespace Lumenwise.Adventure.Speech;

/// <summary>Somebody who can talk. Whoever has none is called like his hotspot.</summary>
public sealed class Speaker : Component
{
    public string label = "";
    public Art? portrait;

    /// <summary>What is heard with his next line, and only with that one.</summary>
    public Clip? voice;

    internal Clip? TakeVoice()
    {
        var taken = voice;
        voice = null;
        return taken;
    }
}
