/*
 * Opens the Splash scene when called from the scene.
 */
namespace Lumenwise.Minigames.WordWheel.Splash;

public sealed class IntroLoading : Component
{
    [Callable]
    public void LoadSpashScreen() => Run.Scenes.Open("Splash");
}
