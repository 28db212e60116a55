/*
 * Builds a row of bolts from the record that the story's LockIndex picks, and dresses the stage
 * around it. Each frame looks at the bolt under currentSlider: once at its end it is held fast and
 * the turn passes on. After the last one the metrics are written and Open leads to the feast. The
 * frame check, Reset and the helping hand share currentSlider, and None brings the first and the
 * last to rest.
 */
using Lumenwise.Game.Journal;

namespace Lumenwise.Game.WorldActivities.Locks.Riddles;

/// <summary>Slide all bolts to their ends, in order.</summary>
public sealed class BoltLock : ActivityLock
{
    /// <summary>Nobody watches a bolt: the door is open.</summary>
    private const int None = -1;

    // In game seconds.
    private const double TimeToFeast = 2;
    private const double ColourTime = 0.5;

    /// <summary>In view points: what the plate has above and below its bolts.</summary>
    private const float Border = 150;

    public required Image boltLockBG;
    public required GameObject sliderPanel;
    public required GameObject sliderPrefab;
    public List<BoltLockData> boltLockData = [];

    private readonly List<Bolt> sliders = [];
    private int currentSlider = None;

    // The one it began with, whatever the story says meanwhile: somebody may go back to an older game.
    private BoltLockData data = null!;

    /// <summary>All bolts slide back.</summary>
    public void Reset()
    {
        Play(resetButtonSFX);
        foreach (var bolt in sliders)
        {
            bolt.GoBack();
            bolt.CanMove = data.boltLockType is BoltLockType.NonSequential;
        }

        sliders[0].CanMove = true;
        currentSlider = 0;
        // Counts only once LockManager has its record, a game second after BeginAttempt.
        Manager.CountRepeat(testObjPropsIndex);
    }

    protected override void OnEnabled()
    {
        data = boltLockData[Run.Story.LockIndex];
        LockManager.OnLockChanged += Leave;
        boltLockBG.Object.Shown = true;
        (boltLockBG.art, boltLockBG.colour, boltLockBG.Object.Scale) = (Run.Piece("plate", data.outerBGColor), Color.White, Vector3.One);
        sliders.Clear();
        sliderPanel.Fill(sliderPrefab, data.sliderProps, (row, props) =>
        {
            var bolt = row.FindAll<Bolt>()[0];
            bolt.Dress(props);
            // The bolt is added afterwards, so the count is 0 for the first row only: in a
            // sequential lock that one alone starts free.
            bolt.CanMove = data.boltLockType is BoltLockType.NonSequential || sliders.Count == 0;
            sliders.Add(bolt);
        });
        var gap = sliderPanel.Get<Layout>()!.spacing.Y;
        // One gap fewer than bolts: three make 3 heights + 2 gaps + 150.
        boltLockBG.Object.Frame!.Size = new Vector2(boltLockBG.Object.Frame.Size.X, sliders.Count * (sliderPrefab.Frame!.Size.Y + gap) - gap + Border);
        currentSlider = 0;

        Stage.Show(data.lockScreenText, directionText);
        Stage.Show(data.activitySpriteData);
        Stage.ReadCard();
        Stage.Hand.Watch(NextMove, atOnce: Run.Story.LockIndex == 0);
        Wire(Reset, () => Complete(data.actionListOnComplete));
        Tell(EventLocks.PanelAppeared);
        Manager.BeginAttempt();
        Manager.StartTime();
    }

    protected override void OnDisabled()
    {
        LockManager.OnLockChanged -= Leave;
        Unwire();
    }

    protected override void OnFrame()
    {
        // In a non-sequential lock a later bolt may already be home; it arrives when its turn
        // comes, one a frame.
        if (currentSlider == None || !sliders[currentSlider].IsAtEnd)
            return;

        sliders[currentSlider].Arrive(Stage);
        if (++currentSlider < sliders.Count)
        {
            sliders[currentSlider].CanMove = true;
            return;
        }

        Manager.SetMetrics(lockType, testObjPropsIndex);
        // The index now equals the number of bolts, so without None the next frame would reach
        // past the list.
        currentSlider = None;
        Start(Open());
    }

    private (GameObject From, GameObject? To)? NextMove() => currentSlider == None ? null : (sliders[currentSlider].grip, sliders[currentSlider].goal.Object);

    private IEnumerator<Wait> Open()
    {
        Tell(EventLocks.CorrectAnswer);
        Stage.Hand.Rest();
        // LockStage.OpenAtOnce takes a dead close button as the sign that the lock is open.
        Stage.resetButton.isInteractive = Stage.closeButton.isInteractive = false;
        Stage.padlock.Open();
        Beat(boltLockBG.Object);
        boltLockBG.TweenColour(successColor, ColourTime);
        yield return Wait.Seconds(TimeToFeast);
        boltLockBG.Object.Shown = false;
        Stage.Celebrate(data.successScreenText, unlockPanelSFX, data.removeUnlockPanel);
    }
}
