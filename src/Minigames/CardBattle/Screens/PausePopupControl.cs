namespace Brightfold.Lumenwise.Minigames.Deckvale.Screens;

public sealed class PausePopupControl : Component
{
    public required Sign bSound;
    public required DropPanel panel;

    [Callable]
    public void Continue()
    {
        if (!panel.TryClose(() => Object.Shown = false))
            return;
        if (gameState == GameState.PAUSING)
            gameState = GameState.PLAYING;
    }

    [Callable]
    public void Replay() => LoadSceneFading.LoadScene(LoadSceneFading.Battle);

    [Callable]
    public void Menu() => LoadSceneFading.LoadScene(LoadSceneFading.Levels);

    [Callable]
    public void ChangeSoundStatus() => bSound.art = AudioManager.instance.ChangeSoundStatus();

    protected override void OnEnabled()
    {
        gameState = GameState.PAUSING;
        bSound.art = AudioManager.instance.GetSoundStatus();
        panel.Open();
    }
}
