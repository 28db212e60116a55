/*
 * Answers the buttons of a panel and taps beside its card, and leaves showing and hiding to the
 * TQPanelAction on the same object.
 */
namespace Lumenwise.Platformer.Screens;

/// <summary>The runner has fallen: again, on from the checkpoint, or another level. Further panels build on it.</summary>
public class TQGameOver : Component
{
    protected TQPanelAction Panel => Object.Get<TQPanelAction>()!;

    public void OnGameOver() => Panel.Appear(null);

    [Callable]
    public void OnContinue()
    {
        // Hides this panel but keeps the pause, since another takes its place.
        Panel.DissappearWithoutResume(null);
        Run.Root.Find("Continue")?.Get<TQContinue>()?.Appear();
    }

    [Callable]
    public void OnResume() => Panel.Disappear(null);

    [Callable]
    public void OnRestart() => TQSceneManager.instance.Restart();

    [Callable]
    public void OnLevelSelect() => TQSceneManager.instance.LoadScene(TQSceneManager.Map);

    protected virtual void PointerIsOutSide() => Panel.Disappear(null);

    protected override void OnEnabled() => Panel.callbackPointerOutSide += PointerIsOutSide;
    /// <summary>
    /// Otherwise enabling it again would answer one tap twice.
    /// </summary>
    protected override void OnDisabled() => Panel.callbackPointerOutSide -= PointerIsOutSide;
}
