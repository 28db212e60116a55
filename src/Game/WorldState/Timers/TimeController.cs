/*
 * Runs a coroutine that adds one to timerCount each second until it reaches countDownTime, then
 * plays the action list. StartTimer sets the goal and clears the count before the coroutine
 * starts, because its first pass already compares the two. StopTimer only lowers timerState, which
 * the loop reads after its current wait.
 */
namespace Lumenwise.Game.WorldState.Timers;

/// <summary>Counts seconds up to a number, and shows them on a slider.</summary>
public sealed class TimeController : Component
{
    public bool displayTimer = true;
    public Slider? timerSlider;
    public ActionList? runActionListOnTimerComplete;

    private int countDownTime;
    /// <summary>
    /// May exceed countDownTime, since AddTime sets no limit.
    /// </summary>
    private int timerCount;
    private bool timerState;

    [Callable]
    public void StartTimer(int countDown)
    {
        countDownTime = countDown;
        ResetTimer();
        if (timerSlider.Exists())
            timerSlider.max = countDown;
        ResumeTimer();
    }

    /// <summary>Counts on. One that counts already is not hurried.</summary>
    [Callable]
    public void ResumeTimer() => Start(RunTimer(), anew: true);

    /// <summary>Seconds that have not really passed count too.</summary>
    [Callable]
    public void AddTime(int time)
    {
        timerCount += time;
        SetTimerSliderValue(timerCount);
    }

    [Callable]
    public void StopTimer() => timerState = false;

    [Callable]
    public void ResetTimer()
    {
        timerCount = 0;
        SetTimerSliderValue(0);
    }

    public void SetTimerSliderValue(int value)
    {
        if (displayTimer && timerSlider.Exists())
            timerSlider.Value = value;
    }

    /// <summary>Shows the slider with 1.</summary>
    [Callable]
    public void ToggleCountdownTimer(int state)
    {
        if (timerSlider.Exists())
            timerSlider.Object.Shown = state == 1;
    }

    private IEnumerator<Wait> RunTimer()
    {
        timerState = true;
        while (timerState)
        {
            // With 8 of 10 counted, AddTime(5) makes 13; this pass shows 10 and the timer
            // completes.
            SetTimerSliderValue(Math.Min(timerCount, countDownTime));
            // Tested before the wait, so a countdown of 0 completes at once, and one of 3 after
            // three waits.
            if (timerCount >= countDownTime)
            {
                // Lowered before the list plays, so a list that starts the timer again is not
                // stopped by this line.
                timerState = false;
                runActionListOnTimerComplete?.Play();
                yield break;
            }

            yield return Wait.Seconds(1);
            timerCount++;
        }
    }
}
