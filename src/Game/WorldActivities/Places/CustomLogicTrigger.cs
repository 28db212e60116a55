/*
 * The flag is read at the moment of the call, and an unset list on the chosen side plays nothing.
 */
namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>Plays one of two lists.</summary>
public sealed class CustomLogicTrigger : Component
{
    public bool interaction;
    public ActionList? interactionToRun;
    public ActionList? actionListToRun;

    [Callable]
    public void TriggerCustomLogic() => (interaction ? interactionToRun : actionListToRun)?.Play();
}
