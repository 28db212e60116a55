/*
 * Plays the friend's lists on call and opens his hotspot in two ways: CheckSpellActivityCompletion
 * does so only if the global flag is set, EnableHotspotInteraction without asking.
 */
using Lumenwise.Game.WorldState.Messages;

namespace Lumenwise.Game.WorldActivities.Places;

/// <summary>The friend in the quarry, who can be spoken to once the power is back.</summary>
public sealed class QuarryManDuvuz : Component
{
    public ActionList? DuvuzStartSecondConversation;
    public ActionList? checkSpellCount;
    public ActionList? TortoBrokenAnim;
    public List<GameObject> objectToTurnOn = [];

    [Callable]
    public void DuvuzEnableSecondConversation() => DuvuzStartSecondConversation?.Play();

    [Callable]
    public void CheckSpellActivityCompletion()
    {
        // A false flag leaves the hotspot as it was; it isn't turned off. The list below plays
        // either way.
        if (GlobalBroadcaster.IsDuvuzActivated)
            TurnHotspotOn();
        checkSpellCount?.Play();
    }

    [Callable]
    public void EnableHotspotInteraction()
    {
        // Things without a picture are passed over.
        foreach (var thing in objectToTurnOn)
            thing.Get<Picture>()?.Enabled = true;
        TurnHotspotOn();
        TortoBrokenAnim?.Play();
        Run.Log.Write("brokenTorto");
    }

    [Callable]
    public void EnableCheatsForNPC() => EnableHotspotInteraction();

    private void TurnHotspotOn() => Object.Get<Hotspot>()?.Enabled = true;
}
