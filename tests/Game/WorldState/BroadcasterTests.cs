/*
 * Checks the delivery of text messages that name a place, an object, whether its hotspot is
 * enabled, and an action, parted by "/n". A message for the place on screen acts at once; one for
 * another place waits in that place's queue in GlobalBroadcaster until the player has stayed there
 * a moment.
 */
namespace Lumenwise.Tests.Game;

public sealed class BroadcasterTests
{
    [Fact]
    public void A_message_waits_for_the_player_to_come_and_is_delivered_once()
    {
        using var run = World.Start();
        Send(run, "QEV_Basement/nBroiler/nFalse/nWarm");
        Send(run, "QEV_Basement/nBroiler/nFalse/nWarm"); // the basement takes equal ones once
        Send(run, "QEV_Basement/nBroiler/nTrue/nCool");
        Send(run, "QEV_Nowhere/nBroiler/nTrue/nCool");

        run.Open("QEV_Basement");
        // Arriving is not enough: delivery needs some frames, so nothing has been heard yet.
        Assert.Equal("", run.Get<Oven>("Broiler").heard);

        // Gone again before anything was delivered: it still waits.
        run.Open("QEV_KnightsYard");
        run.Advance(0.2);
        run.Open("QEV_Basement");
        run.Advance(0.2);

        // Messages arrive in the order they were sent: False with Warm, then True with Cool, which
        // leaves the hotspot enabled.
        Assert.Equal(("warm cool ", true), (run.Get<Oven>("Broiler").heard, run.Get<Hotspot>("Broiler").Enabled));
        Assert.Empty(GlobalBroadcaster.BasementBroadcastMessages);

        run.Open("QEV_PlayerHome");
        run.Open("QEV_Basement");
        run.Advance(0.2);
        Assert.Equal("", run.Get<Oven>("Broiler").heard);
    }

    /// <summary>
    /// Spaces and case do not matter in the flag, so " false " switches the orbs off. A flag that
    /// is no boolean, a missing field, an unknown object or an empty text leaves them on, and
    /// nothing is queued.
    /// </summary>
    [Theory]
    [InlineData("QEV_PlayerHome/nOrbs/n false /nEmpty", false)]
    [InlineData("QEV_PlayerHome/nOrbs/nno/nEmpty", true)]
    [InlineData("QEV_PlayerHome/nOrbs/nFalse", true)]
    [InlineData("QEV_PlayerHome/nOrb/nFalse/nEmpty", true)]
    [InlineData("", true)]
    public void A_message_for_the_place_on_screen_counts_at_once(string message, bool isStillOn)
    {
        using var run = World.Start();

        Send(run, message);

        Assert.Equal(isStillOn, run.Get<Hotspot>("Orbs").Enabled);
        Assert.Empty(GlobalBroadcaster.PlayerHomeMessages);
    }

    [Fact]
    public void All_thirty_places_have_their_own_queue()
    {
        using var run = World.Start();
        var queues = GlobalBroadcaster.Instance.Queues;

        Assert.Equal(Enumerable.Range((int)FirestoreData.PlayerHomeData, 30), queues.Select(queue => (int)queue.Kind).Order());
        Assert.Equal(30, queues.Select(queue => queue.SceneName).Distinct().Count());
    }

    private static void Send(Run run, string message) => run.Call("Orbs.ObjectBroadcaster.RecieveMessageFromActionList", message);
}
