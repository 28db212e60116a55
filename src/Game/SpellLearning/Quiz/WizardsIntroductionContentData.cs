namespace Lumenwise.Game.SpellLearning.Quiz;

/// <summary>How the wizard greets.</summary>
public sealed class WizardsIntroductionContentData
{
    public string displayText = "";
    public Clip? audioClip;

    /// <summary>What Dozu adds to it.</summary>
    public Clip? dozuTheSealSFX;
}
