using Lumenwise.Game.Media;

namespace Lumenwise.Game.Reading.Arcade;

// Choko talks while he waits. Each time it is one of several lines.
public sealed partial class SpellArcadeManager
{
    private const string Speaker = "Choko";
    private const double TimeToChat = 4; // game seconds from the last word of a turn

    /// <summary>When all words are there.</summary>
    public List<string> chooseSpellVoice = [];

    /// <summary>When the chosen word can be cast.</summary>
    public List<string> castSpellVoice = [];

    /// <summary>After a wrong one.</summary>
    public List<string> chooseAnotherSpellVoice = [];

    /// <summary>When he has won a bell.</summary>
    public List<string> victoryVoice = [];

    /// <summary>When a child takes its time.</summary>
    public List<string> happyAudios = [];

    private Voice? voice;
    private string said = "";

    // Whoever has a sentence read aloud hears only that.
    private void Say(List<string> lines)
    {
        if (lines.Count == 0 || TextToSpeechManager.Instance.IsReading)
            return;

        var others = lines.FindAll(line => line != said);
        said = Run.Random.Pick(others.Count > 0 ? others : lines);
        FallSilent();
        voice = Run.Sound.Play(Run.Content.FindLine(said, Speaker), SoundKind.Speech);
    }

    private void FallSilent()
    {
        voice?.Stop();
        voice = null;
    }
}
