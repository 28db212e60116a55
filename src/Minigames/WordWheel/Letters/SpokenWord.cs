namespace Lumenwise.Minigames.WordWheel.Letters;

/// <summary>Says a word that was found, so that a child hears what it has spelled. All words that a wheel can spell are recorded.</summary>
internal static class SpokenWord
{
    public static void Say(string word)
    {
        if (SoundManager.soundOn == 1)
            Run.Current.Sound.Play(Run.Current.Content.FindLine(word), SoundKind.Word);
    }
}
