/*
 * Runs a lock whose letters must be turned upright and then confirmed. OnEnabled takes its data by
 * Run.Story.LockIndex, builds the rows of FlipButton tiles and wires the buttons; the tiles then
 * turn themselves when tapped. Check asks each tile whether it is right and starts Open or Refuse.
 * All steps share data and flipbuttons, which are set anew at every opening, and Complete is
 * handed to Wire for the end.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>Letters fell over: the child puts them up, and says when it is done.</summary>
public sealed class FlipperLock : ActivityLock
{
    private const double TimeToLook = 1; // game seconds
    private const double ColourTime = 0.25;

    public required Image flipperLockBorderBG;
    public required GameObject flipperLocksPanel;
    public required Button checkButton;

    /// <summary>A row: its picture, and room for letters.</summary>
    public required GameObject flipperLockPrefab;

    public required GameObject flipButtonPrefab;
    public Clip? confirmButtonSFX;
    public Clip? correctAnswerSFX;
    public Clip? wrongAnswerSFX;
    public List<FlipperLockData> flipperLockData = [];

    private readonly List<FlipButton> flipbuttons = [];

    // The one it began with, whatever the story says meanwhile: somebody may go back to an older game.
    private FlipperLockData data = null!;

    protected override void OnEnabled()
    {
        data = flipperLockData[Run.Story.LockIndex];
        flipperLockBorderBG.Object.Shown = true;
        (flipperLockBorderBG.art, flipperLockBorderBG.colour) = (Run.Piece("plate", data.flipperBorderColor), Color.White);
        flipbuttons.Clear();
        flipperLocksPanel.Fill(flipperLockPrefab, data.flipperLockProperties, (row, props) =>
        {
            // Taken before any tile is copied into the row, because the tiles bring labels of
            // their own.
            var label = row.FindAll<Label>()[0];
            (label.text, label.Object.Shown) = (props.lockText, props.lockText.Length > 0);
            foreach (var one in props.buttonProperties)
            {
                var tile = flipButtonPrefab.Copy(row).FindAll<FlipButton>()[0];
                tile.SetButtonProps(one);
                // A tapped tile passes on its sound, which the stage says as the tile begins to
                // turn.
                tile.Turned = Stage.Say;
                flipbuttons.Add(tile);
            }
        });

        Stage.Show(data.lockScreenText, directionText);
        Stage.Show(data.activitySpriteData);
        Stage.ReadCard();
        Stage.Hand.Watch(NextMove, atOnce: Run.Story.LockIndex == 0);
        checkButton.isInteractive = true;
        checkButton.Clicked = Check;
        Wire(Reset, Complete);
        Manager.BeginAttempt();
        Manager.StartTime();
    }

    protected override void OnDisabled()
    {
        checkButton.Clicked = null;
        Unwire();
    }

    /// <summary>
    /// Points to the first tile that is not right, in the order of the rows, then to checkButton.
    /// An "s" on its head counts as right and is passed over.
    /// </summary>
    private (GameObject From, GameObject? To)? NextMove() =>
        (flipbuttons.Find(tile => !tile.IsRight)?.Object ?? checkButton.Object, null);

    private void Check()
    {
        Play(confirmButtonSFX);
        checkButton.isInteractive = Stage.resetButton.isInteractive = false; // one press, one answer
        // Every tile must be right at this moment; a lock without tiles would open at once.
        Start(flipbuttons.TrueForAll(tile => tile.IsRight) ? Open() : Refuse());
    }

    /// <summary>
    /// Serves the reset button and Refuse alike, so a wrong answer with multipleAttempt counts as a
    /// repeat, too. The tiles turn on from where they stand, by two quarters at most.
    /// </summary>
    private void Reset()
    {
        Manager.CountRepeat(testObjPropsIndex);
        Play(resetButtonSFX);
        foreach (var tile in flipbuttons)
            tile.SetRandomAngle();
    }

    private IEnumerator<Wait> Refuse()
    {
        Tell(EventLocks.IncorrectAnswer);
        Play(wrongAnswerSFX);
        Stage.padlock.ShakeHead();
        Beat(flipperLockBorderBG.Object);
        flipperLockBorderBG.TweenColour(failureColor, ColourTime).Yoyo(2);
        yield return Wait.Seconds(TimeToLook);
        // The buttons work again before the lock goes on, whichever way it goes. With a single
        // attempt the letters stay as the child left them.
        checkButton.isInteractive = Stage.resetButton.isInteractive = true;
        if (data.multipleAttempt)
            Reset();
        else
            data.actionListOnSingleAttempt?.Play();
    }

    private IEnumerator<Wait> Open()
    {
        Manager.SetMetrics(LockType.FlipperLock, testObjPropsIndex);
        // With spellLock there is one event for each spell, and none if the list is empty.
        if (!data.spellLock)
            Tell(EventLocks.CorrectAnswer);
        else
            foreach (var spell in data.spell)
                Tell(EventLocks.CorrectAnswer, $"{spell}");
        Play(correctAnswerSFX);
        Stage.Hand.Rest();
        // Nobody can leave between the right answer and the celebration.
        Stage.closeButton.isInteractive = false;
        Stage.padlock.Open();
        foreach (var tile in flipbuttons)
        {
            tile.DisableButton();
            tile.mark.Shown = true;
        }

        Beat(flipperLockBorderBG.Object);
        flipperLockBorderBG.TweenColour(successColor, ColourTime).Yoyo(2);
        // Each row becomes one word: tiles "c", "a" and "t" are read as "cat". The result is kept
        // and waited for below, so the plate stays for at least a second and until the reading is
        // over.
        var reading = Stage.Read(data.flipperLockProperties.Select(row => string.Concat(row.buttonProperties.Select(tile => tile.text))));
        yield return Wait.Seconds(TimeToLook);
        yield return reading;
        flipperLockBorderBG.Object.Shown = false;
        Stage.Celebrate(data.sucessScreenText, unlockPanelSFX, data.removeUnlockPanel);
    }

    /// <summary>
    /// Counts the lock once, however many spells it has and whether or not spellLock is set.
    /// </summary>
    private void Complete()
    {
        WordSkills.Count(LockType.FlipperLock);
        Manager.CompleteActionList(false, data.actionListOnComplete);
    }
}
