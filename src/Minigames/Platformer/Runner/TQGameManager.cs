using Microsoft.Xna.Framework.Input;

namespace Lumenwise.Platformer.Runner;

/// <summary>Where somebody stands who tries again, and which way he looks.</summary>
public readonly record struct TQCheckpointData(TQDirection direction, Vector3 position);

/// <summary>Hears the taps of a run, lets it rest, and brings the runner back.</summary>
public sealed class TQGameManager : Component
{
    public required GameObject player;

    /// <summary>The game's page in a store; none if it isn't sold there.</summary>
    public string storePage = "";

    private bool isPaused;

    public static TQGameManager instance => Run.Current.Newest<TQGameManager>()!;

    /// <summary>Taps count.</summary>
    public bool touchEnabled { get; set; }

    public TQCheckpointData checkpoint { get; set; }

    public bool pause { get => isPaused; set => SetPause(value); }

    public bool IsTap => touchEnabled && IsPressed;

    /// <summary>A finger has just come down beside all buttons, or a key that no button takes. It may be the second finger: small hands rest on the screen.</summary>
    public bool IsPressed
    {
        get
        {
            if (Run.Clock.IsHeld) // something else is asked
                return false;

            foreach (var touch in Run.Input.Touches)
                if (touch.Phase == TouchPhase.Began && !Run.Pointing.IsTaken(touch.Finger))
                    return true;

            var isForButton = Run.Focus.Widget is { } button && Run.Focus.IsShownOn(button);
            return Run.Input.IsKeyPressed(Keys.Up) || Run.Input.IsKeyPressed(Keys.Space) && !isForButton;
        }
    }

    public void SetPause(bool value)
    {
        if (value == isPaused)
            return;

        isPaused = value;
        if (value)
            Run.Clock.Hold(this);
        else
            Run.Clock.LetGo(this);
        touchEnabled = !value;
    }

    /// <summary>A new runner, where the last checkpoint is. False in a scene that has no place for one.</summary>
    public bool Revive()
    {
        if (Run.Root.Find("Players") is not { } players)
            return false;

        players.Get<TQLevelMap>()?.MendPlanks();
        var last = checkpoint; // whoever is new begins with one of his own
        player.Copy(players, last.position).Get<TQPlayer>()!.Direction = last.direction;
        checkpoint = last;
        return true;
    }

    public void RateApp() => Run.OpenPage(storePage);

    protected override void OnDisabled() => Run.Clock.LetGo(this);
}
