namespace Lumenwise.Game.SpellLearning.Pages;

/// <summary>How far a word is explained.</summary>
public enum InformationState { Introduction, Explanation, Example, WizardsChamberInstruction, WizardsChamberReveal }

/// <summary>A spoken line with its text.</summary>
public sealed class WizardsWordsOfEncouragement
{
    public string wizardsWords = "";
    public Clip? audioClip;
}
