namespace Lumenwise.Game.SpellLearning.Reveal;

// Which way the word is uncovered.
public sealed partial class ScrapePanel
{
    private void ChooseReveal() => HideWord();
}
