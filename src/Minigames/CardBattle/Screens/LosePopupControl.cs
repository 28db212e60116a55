/*
 * Plays the sound of defeat and opens its panel each time it is enabled.
 */
namespace Brightfold.Lumenwise.Minigames.Deckvale.Screens;

public sealed class LosePopupControl : Component
{
    public required DropPanel panel;

    protected override void OnEnabled()
    {
        AudioManager.instance.PlaySound(AudioClipType.level_lose);
        panel.Open();
    }
}
