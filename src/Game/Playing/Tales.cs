using System.Collections.Immutable;
using Lumenwise.Game.Reading.Tales;
using Lumenwise.Game.SpellLearning.Quiz;

namespace Lumenwise.Game.Playing;

/// <summary>A child with a wizard's tale: it rubs, turns pages and answers, rightly or not.</summary>
public sealed class Tales(Run run) : Skill(run)
{
    // What leads on, the most inviting first.
    private static readonly ImmutableArray<string> wayOn = ["CloseWords", "TakeGift", "NextQuestion", "ShowOptions", "TryAgain", "MatchNext", "MatchDone", "TaleQuiz", "TaleEnd", "TaleNext", "StartTale", "WordsDone", "WordsBack"];

    // Then the wind takes the rest of the mist.
    private const float Enough = 0.5f;

    /// <summary>It gives so many wrong answers before the next right one.</summary>
    public int Mistakes { get; set; }

    /// <summary>It wipes the mist off the pictures.</summary>
    public bool Rubs { get; set; } = true;

    public override GameObject? Screen => Run.Newest<WizardsTaleManager>()?.Object;

    public override Deed? Next() => Rub() ?? Match() ?? Answer() ?? TapOneOf(wayOn);

    private Deed? Rub() => Rubs && Run.Newest<PanelData>() is { unrevealedImage: { Object.IsActive: true, Rubbed: < Enough } mist } ? Hand.Rub(mist.Object) : null;

    private Deed? Answer()
    {
        var wanted = Mistakes > 0 ? ResponseType.InCorrect : ResponseType.Correct;
        if (Find("TaleOption").Find(button => button.Object.Get<OptionsObjectData>()!.Response == wanted) is not { } answer)
            return null;

        Mistakes = Math.Max(0, Mistakes - 1);
        return Hand.Tap(answer.Object) with { Name = $"{wanted}" };
    }

    // One half, then the other.
    private Deed? Match()
    {
        var answers = Find("TaleAnswer").ConvertAll(button => button.Object.Get<WizardsTaleVariation_V2Button>()!);
        if (answers.Count == 0 || Screen!.Find("Questions")!.FindAll<WizardsTaleVariation_V2Button>().Find(half => !half.IsConnected) is not { } question)
            return null;
        if (!question.IsSelected)
            return Hand.Tap(question.Object);

        var options = Run.Newest<WizardsTaleManager>()!.Screen.optionsInfo;
        var fitting = answers.Find(half => options[half.DataIndex] is { isCorrectOption: true } option && option.questionIndex == question.DataIndex)!;
        var chosen = Mistakes > 0 || fitting.IsConnected ? answers.Find(half => half != fitting && !half.IsConnected)! : fitting;
        Mistakes = Math.Max(0, Mistakes - 1);
        return Hand.Tap(chosen.Object) with { Name = chosen == fitting ? "match" : "mismatch" };
    }
}
