/*
 * Each frame does two jobs: Monitor looks for an outcome until it has found one, and GoOn plays
 * the texts that are queued. The handler of an outcome queues its texts through _Message, together
 * with an action that GoOn runs once the last text is over, such as loading the next level. Only a
 * game over skips the queue and goes straight to the shell. Subclasses may override both the
 * conditions and the handlers.
 */
using System.Globalization;

namespace Corvane.SimpleGameUI;

/// <summary>Greets the player in a level of enemies, watches how it ends, and tells him so before it leads on. A level without enemies must not have one: it would be over at once.</summary>
public class StateManager : Component
{
    private const string LevelMark = "%LEVEL%";

    public GameOverSettings gameOverSettings = new();
    public Sequence gameCompletedSettings = new() { text = "CONGRATULATIONS!,GAME COMPLETED!" };
    public Sequence introSettings = new() { text = "GET READY FOR\nLEVEL %LEVEL%" };
    public Sequence levelCompletedSettings = new() { text = "LEVEL %LEVEL%\nCOMPLETED" };
    public Sequence replaySettings = new() { text = "FAIL!,TRY AGAIN!" };

    private int _index;
    private Base? _mode;
    /// <summary>
    /// Stays true once an outcome is found, so one instance reports a single outcome.
    /// </summary>
    private bool _monitoringSuspended;
    private Action? _onMessageDone;
    private string[] _sequence = [];
    private double _timer;
    private bool isLastTextShown;

    /// <summary>Nobody is left, and no life either.</summary>
    protected virtual bool isGameOver =>
        PlayersGroup.list.Count == 0 && PlayerData.CountAllLives() == 0
        && Shell is { screenSettings: { gameOver.Object.Shown: false, inGame.Object.Shown: true } };

    /// <summary>Nobody is left, but there are lives.</summary>
    protected virtual bool isKilled => PlayersGroup.list.Count == 0 && PlayerData.CountAllLives() > 0;

    protected virtual bool isLastLevel => Shell is { isLastLevel: true };
    protected virtual bool isLevelCompleted => Shell is { isLevelCompleted: true };

    private static SimpleGameUI? Shell => SimpleGameUI.instance;

    protected virtual void OnGameCompleted() => Win(gameCompletedSettings);

    protected virtual void OnGameOver() => Shell?.GameOver(gameOverSettings.delay);

    protected virtual void OnOneDown() => Begin(replaySettings, static () => Shell?.Reload());

    protected virtual void OnLevelCompleted() => Win(levelCompletedSettings);

    protected override void OnFirstFrame()
    {
        if (Shell is not { } shell)
            return;

        // Must come before Begin, which splits the text at once. The settings themselves are
        // changed, so the mark is gone afterwards; replaySettings is left out and would show it
        // literally.
        foreach (var sequence in new[] { gameCompletedSettings, introSettings, levelCompletedSettings })
            sequence.text = sequence.text.Replace(LevelMark, shell.GetCurrentLevel().ToString(CultureInfo.InvariantCulture));
        // If the messenger is busy now, the greeting is dropped, not put off.
        if (!shell.isMessengerBusy)
            Begin(introSettings, null);
    }

    protected override void OnFrame()
    {
        if (!_monitoringSuspended)
            Monitor();
        if (Shell is { isMessengerBusy: false } shell)
            GoOn(shell);
    }

    /// <summary>What was being told gives way.</summary>
    protected void _Message(Base mode, double delay, string message, Action? onDone)
    {
        // The action of an interrupted sequence is dropped without being run. An empty message
        // still splits into one empty text, so index 0 exists.
        Shell?.screenSettings.effects?.HideMessage();
        (_mode, _timer, _sequence, _index, _onMessageDone, isLastTextShown) = (mode, delay, message.Split(','), 0, onDone, false);
    }

    private void Win(Sequence sequence)
    {
        Shell?.KeepWin();
        Begin(sequence, static () => Shell?.LevelUp());
    }

    private void Begin(Sequence sequence, Action? then)
    {
        if (Shell is not null)
            _Message(sequence, sequence.delay, sequence.text, then);
    }

    private void Monitor()
    {
        // Set before the handlers run; only the branch without an outcome takes it back. Losing is
        // tested before winning, so if the last player goes in the frame that completes the level,
        // with lives left, it counts as a loss.
        _monitoringSuspended = true;
        if (isGameOver)
            OnGameOver();
        else if (isKilled)
            OnOneDown();
        else if (!isLevelCompleted)
            _monitoringSuspended = false;
        else if (isLastLevel)
            OnGameCompleted();
        else
            OnLevelCompleted();
    }

    private void GoOn(SimpleGameUI shell)
    {
        if (isLastTextShown)
        {
            // Taken out and cleared before the call, so that an action which queues a new message
            // doesn't have its own state wiped.
            var then = _onMessageDone;
            (isLastTextShown, _onMessageDone) = (false, null);
            then?.Invoke();
            return;
        }

        if (_mode is not { } mode)
            return;

        if (_timer > 0)
        {
            // Runs only in frames when the messenger is free, and is not set again between texts:
            // the delay comes before the first one only.
            _timer -= Run.Clock.FrameTime;
            return;
        }

        shell.screenSettings.effects?.Message(mode.fontSize, mode.color, _sequence[_index], mode.sustain, mode.scaleStep);
        _index++;
        // With "FAIL!,TRY AGAIN!" the index is 1 after the first text and 2 after the second,
        // which ends the sequence. The action still waits until the messenger is free again.
        if (_index == _sequence.Length)
            (_mode, isLastTextShown) = (null, true);
    }

    /// <summary>How a text is shown.</summary>
    public abstract class Base
    {
        public Color color = Color.White;

        /// <summary>Game seconds until the first one.</summary>
        public float delay = 0.5f;

        public float fontSize = 48;

        /// <summary>How much it grows in a second.</summary>
        public float scaleStep = 0.025f;

        /// <summary>Game seconds that each stays.</summary>
        public float sustain = 0.75f;
    }

    /// <summary>Texts one after the other, with commas between them.</summary>
    public sealed class Sequence : Base
    {
        public string text = "";
    }

    public sealed class GameOverSettings
    {
        public float delay = 1.5f;
    }
}
