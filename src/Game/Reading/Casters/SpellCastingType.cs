namespace Lumenwise.Game.Reading.Casters;

/// <summary>One thing to charge, or several parts that fill a bar together.</summary>
public enum SpellCastingType { SingleCaster, MultipleCaster }

public enum SpellCasterAnswerType { Correct, Incorrect, NotAnswered }

public enum SpellCasterPanels { RequirementPanel, QuestionPanel }
