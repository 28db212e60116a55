namespace Lumenwise.Game.SpellLearning.Reveal;

/// <summary>A line beside the stone.</summary>
public sealed class IntroductionDetails
{
    public string text = "";
    public Clip? audio;

    /// <summary>Heard when the child goes on.</summary>
    public Clip? introSoundEffect;
}
