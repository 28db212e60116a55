/*
 * Offers three buttons: one shows the solution, one says what to do, one reads the sentence.
 * HintEvent raises IsHintRunning, which locks the pieces, and starts HintStart; that dims the
 * screen, shows everything upright, waits, and then lets the word fall again or has the flow open
 * the sentence. ShowHelp and HideControls decide which buttons can be pressed, and OnEnabled ties
 * the buttons of the whole class to their methods.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.SpellLearning.Fracture;

// Help for whoever asks for it: the solution for a moment, what to do, and the sentence read aloud.
public sealed partial class FractureSpell
{
    // In game seconds.
    private const double DimTime = 0.375;
    private const int DimWays = 8;
    private const float Dim = 0.5f;
    private const double HopTime = 0.5;
    private const float HopScale = 1.2f;

    private const int RestsWithoutLamp = 2;

    public required Button HintButton;
    public required Button VoButton;
    public required Button VoreadOutButton;

    /// <summary>Dims all before a hint.</summary>
    public required Group faderStuff;

    /// <summary>What a piece looks like that is right.</summary>
    public Art? right;

    /// <summary>
    /// Set to zero by TryFractureLetter, not by the fall after a hint, so the lamp stays away until
    /// the next word.
    /// </summary>
    private int hintCount;

    /// <summary>
    /// Clear lowers it as well, because it stops HintStart, which then can't reach the line that
    /// does so.
    /// </summary>
    public bool IsHintRunning { get; private set; }

    public void HintEvent()
    {
        IsHintRunning = true;
        hintCount++;
        if (FractureSentance)
            Lesson.Test?.IsHelped = true;
        // All three help buttons raise this one counter.
        Metrics.HintButtonUsage.timesButtonIsClicked++;
        Chronicle.Tell($"{MetricsActivities.SpellLearning}", $"{Lesson.Spell.spell}", "HintButtonClicked", "none", "none");
        Flow.stopPLay();
        Start(HintStart());
    }

    /// <summary>Says what is to be done.</summary>
    public void VoHint()
    {
        Metrics.HintButtonUsage.timesButtonIsClicked++;
        var isMending = FractureWord || Slots.Any(slot => PieceIn(slot) is { IsNormal: false });
        Lesson.Voice.Remark(isMending ? Details.SentanceFactureVO : Details.SentanceInstructions);
    }

    /// <summary>Reads the sentence that is to be built.</summary>
    public void VoSentanceReadOut()
    {
        Metrics.HintButtonUsage.timesButtonIsClicked++;
        Lesson.Voice.Remark(SentanceReadOutVo);
    }

    protected override void OnEnabled()
    {
        (HorizontalButton.Clicked, VerticalButton.Clicked) = (flipHorizontal, flipVertical);
        (RotationClockButton.Clicked, RotationAntiClockButton.Clicked) = (RotateClockWise, RotateAntiClockWise);
        (NavigationButtonNext.Clicked, NavigationButtonBack.Clicked) = (MoveForward, MoveBackward);
        (HintButton.Clicked, VoButton.Clicked, VoreadOutButton.Clicked, WinButton.Clicked) = (HintEvent, VoHint, VoSentanceReadOut, ButtonTOSuccessCondition);
        faderStuff.Object.Shown = SuccessScreen.Shown = false;
        if (Sentance.Length > 0)
            SpellLearningTemplateUI.Count(Sentance.Replace("<br>", " "));
    }

    private IEnumerator<Wait> HintStart()
    {
        HideControls();
        Play(Details.Manipulated ?? Manipulated);
        faderStuff.Object.Shown = true;
        faderStuff.opacity = 0;
        yield return faderStuff.TweenOpacity(Dim, DimTime).Yoyo(DimWays);
        faderStuff.Object.Shown = false;

        Play(Details.Hint ?? Hint);
        var isWord = FractureWord;
        // Comes before the letters get their done look: it redraws the chosen letter as not done.
        // With none chosen, the mirror and turn buttons do nothing, too.
        Select(null);
        if (isWord)
            foreach (var word in GridForLetter.Children.Select(child => child.Get<ButtonPositionAdjuster>()).OfType<ButtonPositionAdjuster>())
            {
                word.Object.Name = ButtonPositionAdjuster.ShownUpright;
                foreach (var letter in word.Letters)
                {
                    // This doesn't count as mending: only Change looks whether all letters stand,
                    // so no success follows.
                    letter.StandUp();
                    letter.Look(isPicked: false, isDone: true);
                }
            }
        else
        {
            foreach (var piece in wordObjHint)
            {
                // Only for a fallen piece, as PutBack takes off the width that LiftOut added; any
                // other would become too narrow.
                if (piece.HasFallen)
                    PutBack(piece);
                piece.EnableHint();
            }

            FitSlots();
            Lesson.Voice.Remark(SentanceReadOutVo);
        }

        yield return Wait.Seconds(Details.HintWaitTime);
        // Lowered before the word falls again, as ButtonClick chooses no letter while the pieces
        // are locked.
        IsHintRunning = false;
        if (isWord)
            TryFissure();
        else
            Flow.OpenSentance();
    }

    // A word is shown once; a sentence as often as it is built.
    private void ShowHelp(bool isShown)
    {
        Show(HintButton, Details.TextHintEnable && (FractureSentance || hintCount == 0));
        Show(VoButton, Details.TutorialVoEnable);
        Show(VoreadOutButton, Details.VoHintEnable && FractureSentance);

        void Show(Button button, bool isOffered)
        {
            // With isShown false all three go, whatever Details allows. TestForSentanceBox uses
            // that: once the tray is full and nothing lies, help makes way for the done button.
            if (isShown && isOffered)
                button.Offer();
            else
                button.Withdraw();
        }
    }

    // Whoever is still wrong after so many rests may not know what the lamp is for.
    private void LetLampHop()
    {
        // If the player can be stuck 3 times, the lamp hops from 6 repeats on. Without a test the
        // comparison with null is false, and it stays still.
        if (Lesson.Test?.numberOfRepeats >= RestsWithoutLamp * Lesson.numberOfTimesPlayerCanBeStuck)
            HintButton.Object.TweenScale(new Vector3(HopScale, HopScale, 1), HopTime).After(TimeToLook).Yoyo();
    }

    private void HideControls()
    {
        // Whoever wants help shown afterwards has to call ShowHelp again, as SpawnWords does after
        // Clear.
        ShowHelp(false);
        WinButton.Withdraw();
        InteractionUI.Shown = false;
    }
}
