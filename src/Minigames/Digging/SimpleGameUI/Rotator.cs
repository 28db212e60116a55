namespace Corvane.SimpleGameUI;

/// <summary>A button with several states, each with a picture: a tap leads to the next one.</summary>
public class Rotator : Component
{
    public int state;
    public List<Art> states = [];
    public Image? targetGraphic;

    [Callable]
    public void OnPointerClick()
    {
        state = state + 1 < states.Count ? state + 1 : 0;
        ShowState();
        OnClick(state);
    }

    protected virtual void OnClick(int state) => Run.Log.Write($"{state}");

    protected override void OnCreated()
    {
        targetGraphic ??= Object.Get<Sign>() ?? Object.Get<Image>();
        Object.Get<Button>()?.Clicked += OnPointerClick;
        ShowState();
    }

    protected void ShowState()
    {
        if (targetGraphic is null || states.ElementAtOrDefault(state) is not { } art)
            return;

        targetGraphic.art = art;
        if (targetGraphic is not Sign) // that one has its place on a button
            targetGraphic.TakeOwnSize();
    }
}

/// <summary>Switches the music off and on.</summary>
public sealed class MusicButton : Rotator
{
    protected override void OnEnabled()
    {
        state = Run.Preferences.GetInt(SimpleGameUI.MusicKey);
        ShowState();
    }

    protected override void OnClick(int state)
    {
        if (SimpleGameUI.instance is not { } shell)
            return;

        Run.Preferences.Set(SimpleGameUI.MusicKey, state);
        shell.musicSettings.SetPause(state != 0);
    }
}

/// <summary>Switches the other sounds off and on, until the game is closed.</summary>
public sealed class SoundEffectsButton : Rotator
{
    protected override void OnEnabled()
    {
        state = AudioProperties.mute ? 1 : 0;
        ShowState();
    }

    protected override void OnClick(int state) => AudioProperties.mute = state != 0;
}
