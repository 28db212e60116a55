/*
 * Chooses one deed at a time for a child in front of a lesson screen. Next tries its possibilities
 * in a fixed order, and the first that gives a deed wins, so repairs and questions come before the
 * buttons that merely lead on. Answer and Build share one count of wrong answers still to give,
 * which Judge keeps. Next and its helpers take Screen to be there, so they are to be asked only
 * while IsNeeded holds.
 */
using System.Collections.Immutable;
using Lumenwise.Game.Media;
using Lumenwise.Game.SpellLearning;
using Lumenwise.Game.SpellLearning.Fracture;
using Lumenwise.Game.SpellLearning.Quiz;

namespace Lumenwise.Game.Playing;

/// <summary>A child in a lesson: it taps whatever leads on, rubs what can be rubbed, mends, builds, and knows the answers, or doesn't.</summary>
public sealed class Lessons(Run run) : Skill(run)
{
    private const double TimeToFocus = 5.5;

    // What leads on, the most inviting first.
    private static readonly ImmutableArray<string> wayOn =
    [
        "HelpNo", "WizardsWordsBack", "LessonDone", "EnergyPickup", "FocusNext", "ToDoors", "BackToDoors", "PageForward", "PageNext", "WizardNext", "StoneNext", "MotionStart", "MoveDevice", "StoneButton", "WizardDoor",
    ];

    private static readonly ImmutableArray<string> mending = ["FlipAcross", "FlipDown", "TurnLeft", "TurnRight"];

    /// <summary>
    /// A fixed seed, so that the same lesson brings the same row of random turns.
    /// </summary>
    private readonly Random chance = new(1);

    private int mistakesLeft;

    /// <summary>It gives so many wrong answers before each right one.</summary>
    public int Mistakes { get; init => field = mistakesLeft = value; }

    /// <summary>It wants to hear once more of a word that it knows.</summary>
    public bool LearnsAgain { get; init; }

    public override GameObject? Screen => Run.Newest<SpellLearningTemplateUI>()?.Object;

    /// <summary>
    /// None while a hint runs, which keeps both Mend and Build from acting on it.
    /// </summary>
    private FractureSpell? Puzzle => Run.Newest<FractureSpell>() is { Object.IsActive: true, IsHintRunning: false } puzzle ? puzzle : null;

    public override Deed? Next()
    {
        if (TapOneOf("StayHere") is { } stay)
            return stay;
        if (Screen!.FindBelow<ScratchCardManager>() is { CanScratch: true, Object.IsActive: true } stone)
            return Hand.Rub(stone.Object);
        if (Screen!.FindBelow<DivivFocusPanel>() is { IsInstructionFinished: true, Object.IsActive: true } panel)
            return Hand.Hold(panel.Object.Find("MindEye")!, TimeToFocus);
        if ((Mend() ?? Build()) is { } repair)
            return repair;
        if (Find("LessonOption") is { Count: > 1 } options)
            return Answer(options);

        return TapOneOf(LearnsAgain ? "LearnAgainYes" : "LearnAgainNo") ?? TapOneOf(wayOn.Where(name => name != "ToDoors" || Puzzle is not { FractureWord: true }));
    }

    private Deed? Answer(List<Button> options)
    {
        var wanted = mistakesLeft > 0 ? ResponseType.InCorrect : ResponseType.Correct;
        if (options.Find(option => option.Object.Get<OptionsObjectData>()!.Response == wanted) is not { } answer)
            return null;

        // Counted as soon as the deed is made, before the finger comes down; without a fitting
        // option the count stays as it is.
        Judge();
        return Hand.Tap(answer.Object);
    }

    /// <summary>
    /// With Mistakes at 2 the count goes 2, 1, 0 and back to 2: two wrong answers, then a right
    /// one.
    /// </summary>
    private void Judge() => mistakesLeft = mistakesLeft > 0 ? mistakesLeft - 1 : Mistakes;

    // It tries out what the buttons do, until the letter looks right.
    private Deed? Mend()
    {
        var fallen = from piece in Puzzle is null ? [] : Screen!.FindAll<ButtonPositionAdjuster>()
                     where piece.HasFallen
                     from letter in piece.Object.FindAll<FractureLetter>()
                     where !letter.IsUpright
                     select letter;
        if (fallen.FirstOrDefault() is not { } first)
            return null;
        // A fallen letter is tapped first, and turned only once it is the puzzle's WordObject.
        if (Puzzle!.WordObject != first)
            return Hand.Tap(first.Object);

        // One turn per call, picked blindly; the next call looks again whether the letter is
        // upright.
        var buttons = mending.SelectMany(Find).ToArray();
        return buttons.Length > 0 ? Hand.Tap(buttons[chance.Next(buttons.Length)].Object) : null;
    }

    // It puts each piece where it belongs, or elsewhere.
    private Deed? Build()
    {
        if (Puzzle is not { FractureSentance: true } puzzle)
            return null;
        if (Find("SentenceDone") is [var done, ..])
        {
            // The whole sentence counts as one answer, however many pieces it has.
            Judge();
            return Hand.Tap(done.Object);
        }

        var flying = puzzle.Spawner_obj.FindAll<ButtonPositionAdjuster>();
        // Nothing is dragged until all pieces still outside the grid are back to normal.
        if (flying.Count == 0 || flying.Exists(piece => !piece.IsNormal))
            return null;

        var piece = flying[^1];
        var free = puzzle.GridForWord.Children.Where(slot => slot.FindAll<ButtonPositionAdjuster>().Count == 0).ToList();
        // With mistakes left, the first free slot that isn't its own; if only its own is free, it
        // goes there after all.
        return Hand.Drag(piece.Object, mistakesLeft > 0 ? free.Find(other => other != piece.SlotHolder) ?? free[0] : piece.SlotHolder!);
    }
}
