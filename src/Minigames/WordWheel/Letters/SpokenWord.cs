namespace Lumenwise.Minigames.WordWheel.Letters;

/// <summary>Says a word that was found, so that a child hears what it has spelled.</summary>
internal static class SpokenWord
{
    public static void Say(string word)
    {
        if (SoundManager.soundOn == 0)
            return;

        // All words of the boards are recorded. What else the wheel can spell is said by the voice that reads aloud.
        if (Run.Current.Content.Find<Clip>(SpokenLine.NameOf(null, word)) is { } recorded)
            Run.Current.Sound.Play(recorded, SoundKind.Word);
        else
            TextToSpeechManager.Instance.ReadAloud(word);
    }
}
