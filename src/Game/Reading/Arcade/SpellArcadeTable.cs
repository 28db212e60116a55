using Lumenwise.Game.Reading.Casters;

namespace Lumenwise.Game.Reading.Arcade;

/// <summary>All games of the little theatre. Their places in the list are written where the theatres stand.</summary>
[Folder("arcade")]
public sealed class SpellArcadeTable : Asset, IChecked
{
    public required List<SpellArcadeData> spellArcadeData;

    public IEnumerable<string> FindMistakes() =>
        from game in spellArcadeData
        from level in game.arcadeLevelData
        from mistake in FindMistakes(level)
        select $"{game.spellArcadeName}, {level.levelName}: {mistake}";

    private static IEnumerable<string> FindMistakes(ArcadeLevelData level)
    {
        if (level.questionsData.Count == 0)
            yield return "it asks nothing";
        foreach (var question in level.questionsData)
            if (question.answers.Count(answer => answer.correctAnswer == question.answerText) != 1)
                yield return $"\"{question.Sentence.WithGap}\" needs one right answer";
    }
}

/// <summary>A game: levels that are played one after the other.</summary>
public sealed class SpellArcadeData
{
    /// <summary>As the journal calls it.</summary>
    public string spellArcadeName = "";

    /// <summary>In game seconds: from the first word to the first thorn.</summary>
    public double castSpellTimer;

    /// <summary>In game seconds: how long the big spell lasts.</summary>
    public double castSpellAnimationTimer;

    /// <summary>In game seconds: from a victory to the next level.</summary>
    public double levelDataResetTimer;

    public Color incorrectAnswerColor = Color.White;

    /// <summary>Closes the theatre; the theatre's own list if there is none.</summary>
    public ActionList? exitActionList;

    public required ArcadeLevelElements enemy_1;
    public required ArcadeLevelElements enemy_2;
    public List<ArcadeLevelData> arcadeLevelData = [];
}

/// <summary>Somebody on the stage, and where.</summary>
public sealed class ArcadeLevelElements
{
    public required GameObject arcadeObject;
    public Vector2 position;
}

public sealed class ArcadeLevelData
{
    public string levelName = "";
    public string instructionScreenText = "";
    public Art? levelIntroImage;
    public string successMessage = "";

    /// <summary>Where the bar begins.</summary>
    public float targetHealthInitialValue;

    /// <summary>What a thorn takes from it.</summary>
    public float targetHealthLossValue;

    /// <summary>In game seconds: how long thorns fly in each turn.</summary>
    public double sentenceChoiceDuration;

    public float incorrectAnswerPenaltyValue;

    /// <summary>In game seconds.</summary>
    public double shieldDuration;

    public BaddyData baddy1Data = new();
    public BaddyData baddy2Data = new();
    public required ArcadeLevelElements target;
    public List<ArcadeQuestionData> questionsData = [];
}

/// <summary>How an enemy throws.</summary>
public sealed class BaddyData
{
    /// <summary>Game seconds from thorn to thorn.</summary>
    public float rateOfFire;

    public float speedOfSpike;

    // From 0 to 100: straight up, or one radian from it.
    public float minimumAccuracy;
    public float maximumAccuracy;
}

public sealed class ArcadeQuestionData
{
    public string questionPart1 = "";
    public string questionPart2 = "";

    /// <summary>The key of the right answer.</summary>
    public string answerText = "";

    public List<SpellCasterAnswersData> answers = [];

    public SpellCasterQuestionsData Sentence => new() { questionPart1 = questionPart1, questionPart2 = questionPart2 };
}
