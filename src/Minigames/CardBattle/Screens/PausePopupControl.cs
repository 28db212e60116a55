/*
 * Holds the game in PAUSING from the moment it is enabled until Continue closes the panel; Replay
 * and Menu change the scene instead and leave the state alone.
 */
namespace Brightfold.Lumenwise.Minigames.Deckvale.Screens;

public sealed class PausePopupControl : Component
{
    public required Button bSound;
    public required DropPanel panel;

    [Callable]
    public void Continue()
    {
        if (!panel.TryClose(() => Object.Shown = false))
            return;
        // Only a pause is lifted: if the state has become WIN or LOSE, it stays.
        if (gameState == GameState.PAUSING)
            gameState = GameState.PLAYING;
    }

    [Callable]
    public void Replay() => LoadSceneFading.LoadScene(LoadSceneFading.Battle);

    [Callable]
    public void Menu() => LoadSceneFading.LoadScene(LoadSceneFading.Levels);

    /// <summary>
    /// This switches the music too, but the icon shows how the effects stand.
    /// </summary>
    public void ChangeSoundStatus() => Show(AudioManager.instance.ChangeSoundStatus());

    protected override void OnFirstFrame() => bSound.Clicked += ChangeSoundStatus;

    protected override void OnEnabled()
    {
        gameState = GameState.PAUSING;
        Show(AudioManager.instance.GetSoundStatus());
        panel.Open();
    }

    private void Show(Art icon) => bSound.Object.Get<Sign>()!.art = icon;
}
