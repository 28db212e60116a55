/*
 * Plays the intro list each time the component is enabled, and leaves every later step to a
 * separate call from outside. No order is kept here between the weeding steps, the talk and the
 * exit, so the caller has to keep it.
 */
namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>The gardener weeds his garden, bed by bed, and in the end goes home.</summary>
public sealed class Marcella : Component
{
    public required ActionList rureridIntroWeeding;
    public ActionList? rureridWeeding1;
    public ActionList? rureridWeeding2;
    public ActionList? rureridWeeding3;
    public ActionList? rureridConversation3;

    /// <summary>Parameters: 0 who goes, 1 where to.</summary>
    public ActionList? exitAnimationList;

    public GameObject? marcellaNPC;
    public Marker? wizardsHouseMarker;

    [Callable] public void RureridStartsWeeding1() => rureridWeeding1?.Play();
    [Callable] public void RureridStartsWeeding2() => rureridWeeding2?.Play();
    [Callable] public void RureridStartsWeeding3() => rureridWeeding3?.Play();
    [Callable] public void RureridConversation3() => rureridConversation3?.Play();

    [Callable]
    public void RunExitAnimation()
    {
        Run.Log.Write("Running In Exit Animation");
        if (exitAnimationList is null)
            return;

        // Both slots are filled before Play, so the list starts with this walker and this goal.
        // Without a marker, slot 1 is set to null.
        exitAnimationList.parameters.Set(0, marcellaNPC);
        exitAnimationList.parameters.Set(1, wizardsHouseMarker?.Object);
        exitAnimationList.Play();
    }

    protected override void OnEnabled() => rureridIntroWeeding.Play();
}
