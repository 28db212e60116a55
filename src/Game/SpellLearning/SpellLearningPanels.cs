namespace Lumenwise.Game.SpellLearning;

/// <summary>The steps of a lesson, in order; the last one asks whether a learned word is to be learned again.</summary>
public enum SpellLearningPanels { ScrapePanel, InteractionPanel, QuizPanel, SealOfApprovalPanel, RedoSpellPanel }
