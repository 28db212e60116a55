namespace Lumenwise.Game.Reading.Casters;

/// <summary>What all spell casters ask. Their places in these lists are written in the places of the world.</summary>
[Folder("casters")]
public sealed class SpellCasterTable : Asset, IChecked
{
    public required List<SingleSpellCasterQuestionsDataManager> singleSpellCasterQuestionsData;
    public required List<MultipleSpellCasterQuestionsDataManager> multipleSpellCasterQuestionsData;

    public IEnumerable<string> FindMistakes() =>
        from caster in singleSpellCasterQuestionsData.Select(single => (single.hotspotName, single.Locks))
            .Concat(multipleSpellCasterQuestionsData.Select(several => (several.hotspotName, Locks: several.AllLocks)))
        from mistake in FindMistakes(caster.Locks)
        select $"{caster.hotspotName}: {mistake}";

    private static IEnumerable<string> FindMistakes(List<CasterLock> locks)
    {
        if (locks.Count == 0)
            yield return "it has no lock";
        foreach (var one in locks)
        {
            if (one.Questions.Count == 0)
                yield return $"{one.Spell} has no question";
            if (one.Options.Count(option => option.correctAnswer == one.Answer) != 1)
                yield return $"{one.Spell} needs one right answer among its options";
        }
    }
}

/// <summary>One lock of a caster: a spell, sentences that miss it, and what can be put into them.</summary>
internal sealed record CasterLock(Spells Spell, SpellCasterLockSpriteData Look, List<SpellCasterQuestionsData> Questions, List<SpellCasterAnswersData> Options, string Answer);

/// <summary>What a single caster asks.</summary>
public sealed class SingleSpellCasterQuestionsDataManager
{
    public string hotspotName = "";

    /// <summary>The spell of each lock.</summary>
    public List<Spells> spell = [];

    /// <summary>Seconds for each question.</summary>
    public int activityTimer;

    public List<Spells> requiredSpells = [];
    public List<SpellCasterLockSpriteData> lockSprites = [];
    public List<SpellCasterQuestionSetData> spellCasterQuestionSetData = [];
    public Clip? spellCastSuccessClip;

    /// <summary>What the bolts do when all locks are open.</summary>
    public string spellCastSucessAnimation = "BoltsSuccess";

    internal List<CasterLock> Locks =>
    [
        .. from entry in lockSprites.Zip(spellCasterQuestionSetData, spell)
           let set = entry.Second
           select new CasterLock(entry.Third, entry.First, set.questionSet.question, [set.correctAnswer, .. set.questionSet.incorrectAnswers], set.correctAnswer.correctAnswer),
    ];
}

/// <summary>What one lock asks.</summary>
public sealed class SpellCasterQuestionSetData
{
    public string setName = "";
    public required SpellCasterAnswersData correctAnswer;
    public required QuestionSetData questionSet;
}

public sealed class QuestionSetData
{
    /// <summary>One of them is asked at a time.</summary>
    public List<SpellCasterQuestionsData> question = [];

    public List<SpellCasterAnswersData> incorrectAnswers = [];
}

public sealed class SpellCasterAnswersData
{
    public string displayAnswer = "";

    /// <summary>Tells answers apart: one is right if it has the key of the right one.</summary>
    public string correctAnswer = "";
}

/// <summary>A sentence, before and after what it misses.</summary>
public sealed class SpellCasterQuestionsData
{
    public string questionPart1 = "";
    public string questionPart2 = "";

    public string WithGap => questionPart1 + questionPart2;

    /// <summary>What was a line to write on is free room beside the word then.</summary>
    public string With(string answer) => With(answer.Trim(), questionPart1, questionPart2);

    /// <summary>The gap or the word in it stands out. A full stop stands right behind its word.</summary>
    internal string Show(string? answer = null) => answer is null
        ? $"{questionPart1.TrimEnd('_')}{Lit("____")}{questionPart2.TrimStart('_')}"
        : With(Lit(answer.Trim()), questionPart1, questionPart2.TrimStart('_') is [not ' ', ..] mark ? mark : questionPart2);

    private static string With(string answer, string before, string after) => $"{before.Replace('_', ' ')}{answer}{after.Replace('_', ' ')}";

    private static string Lit(string text) => $"<color=#d9822f>{text}</color>";
}

public sealed class SpellCasterLockSpriteData
{
    public Art? lockedSprite;
    public Art? unlockedSprite;

    /// <summary>Heard when it opens.</summary>
    public Clip? zapAudioClip;
}

/// <summary>What a caster of several parts asks.</summary>
public sealed class MultipleSpellCasterQuestionsDataManager
{
    public string hotspotName = "";
    public int activityTimer;
    public List<Spells> requiredSpells = [];

    /// <summary>For each part.</summary>
    public List<MultipleSpellCasterQuestionsData> multipleSpellCasterData = [];

    internal List<CasterLock> AllLocks => [.. multipleSpellCasterData.Select(part => part.Lock(new SpellCasterLockSpriteData()))];
}

/// <summary>What one part asks: a single question.</summary>
public sealed class MultipleSpellCasterQuestionsData
{
    public Spells spellname;
    public string correctAnswer = "";
    public List<SpellCasterQuestionsData> questions = [];
    public List<SpellCasterAnswersData> answers = [];

    internal CasterLock Lock(SpellCasterLockSpriteData look) => new(spellname, look, questions, answers, correctAnswer);
}
