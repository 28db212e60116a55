using Lumenwise.Game.WorldActivities.Locks;
using Lumenwise.Game.WorldActivities.Locks.Riddles;

namespace Lumenwise.Game.Playing;

/// <summary>A child at a lock: it slides, turns and picks until the door looks right. Of lamps it knows which one comes next.</summary>
public sealed class Riddles(Run run) : Skill(run)
{
    public override GameObject? Screen => Run.Root.FindAll<LockStage>().Find(stage => stage.Object.IsActive)?.Object;

    public override Deed? Next()
    {
        if (TapOneOf("OpenDone", "LettersNext") is { } wayOn)
            return wayOn;
        if (Screen!.FindAll<FlipButton>().Find(letter => !letter.IsRight) is { } fallen)
            return TouchIfFree(fallen.Object); // it may still be turning

        return Slide() ?? Repeat() ?? Pick() ?? TapOneOf("FlipperDone", "LettersDone", "LettersTryAgain");
    }

    private Deed? Slide() => Screen!.FindAll<Bolt>().Find(bolt => bolt.CanMove && !bolt.IsAtEnd) is { } bolt ? Hand.Drag(bolt.grip, bolt.goal.Object) : null;

    private Deed? Repeat() => Screen!.FindAll<SpinnerButton>().Find(lamp => lamp.isNextCorrectAns) is { } lamp ? TouchIfFree(lamp.Object) : null;

    private Deed? Pick()
    {
        var next = Screen!.FindAll<FlippedPuzzleLockButton>().Find(word => word.optionButton.CanBeUsed && word.IsSelected != word.IsCorrectAnswer);
        return next is null ? null : Touch(next.optionButton.Object);
    }

    private Deed? TouchIfFree(GameObject button) => button.Get<Button>()!.CanBeUsed ? Hand.Tap(button) : null;
}
